#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/core/Singleton.h"
#include "game/core/mode/MatchPlan.h"
#include "game/data/heroes/SkinItemConfig.h"

/// Decides which arenas and heroes the player has earned. A condition compares one of the player's numbers with a
/// threshold. Also counts the kills of the current match.
class ConditionManager : public Singleton<ConditionManager> {
public:
    // Kills by the player's own hero in this match
    int offNSBeatNum = 0;  ///< offline kills of the first five minutes
    int onLineBeatNum = 0, offLineBeatNum = 0;
    int onLineAboveMeBeatNum = 0, offLineAboveMeBeatNum = 0;  ///< heroes of a higher level
    void clearBeatNum();

    /// Called once at the start: the last run may have ended before its result could unlock an arena.
    void init() const { openArenas(); }

    /// The player's progress towards an arena, all of it made in the one before: the best score, or beaten heroes.
    struct Way {
        int reached, needed;
    };
    static Way wayTo(EArenaType arena);
    /// Whether the player meets an arena's rule, even if the profile has it locked.
    bool checkUnlockTheArena(EArenaType arenaType) const;
    /// Unlocks every arena that the player has earned.
    void openArenas() const;
    /// Whether a hero's conditions are met. Each is written as "condition:arena:value"; only the first one counts.
    bool checkUnlockTheSkin(const std::vector<std::string_view>& conditions) const;
    /// Unlocks every hero that the player has earned, and returns the last of them, or 0.
    int checkSkinIsUnlock();

    // Heroes, in table order
    const std::vector<SkinItemConfig>& getSkinConfigItem() const;
    const SkinItemConfig* getSkinItemConfig(int skinID) const;  ///< null for an unknown one

    // Kept for others: the game itself calls none of these
    /// The best value over all arenas for that condition; 0 if it does not depend on an arena.
    int getAllArenaOneParMaxValue(int condition) const;
    const std::vector<int>& getSkinsIdsList();
    int getSkinCount() const { return static_cast<int>(getSkinConfigItem().size()); }

private:
    std::vector<int> skinIdsList_;
};

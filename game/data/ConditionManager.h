#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/core/Singleton.h"
#include "game/data/UserArenaData.h"
#include "game/data/heroes/SkinItemConfig.h"

/// Decides what the player has earned: arenas, and heroes with conditions. A condition is a number of the player's that
/// must reach a threshold. Also counts the kills of the match that is being played.
class ConditionManager : public Singleton<ConditionManager> {
public:
    // Of this match, by the player's own hero
    int offNSBeatNum = 0;  ///< offline kills of the first five minutes
    int onLineBeatNum = 0, offLineBeatNum = 0;
    int onLineAboveMeBeatNum = 0, offLineAboveMeBeatNum = 0;  ///< heroes of a higher level
    void clearBeatNum();

    /// A step of the start: the last run may have ended before its result could open an arena.
    void init() const { openArenas(); }

    /// Whether the rule of an arena is met, whatever the profile says.
    bool checkUnlockTheArena(EArenaType arenaType) const;
    /// Opens every arena that the player has earned.
    void openArenas() const;
    /// Whether a hero's conditions are met. Each is written "condition:arena:value"; only the first one counts.
    bool checkUnlockTheSkin(const std::vector<std::string_view>& conditions) const;
    /// Unlocks every hero that has earned it.
    void checkSkinIsUnlock();
    /// The best of all arenas in what a condition looks at; 0 when it looks at no arena.
    int getAllArenaOneParMaxValue(int condition) const;

    // Heroes, in the order of their table
    const std::vector<SkinItemConfig>& getSkinConfigItem() const;
    const std::vector<int>& getSkinsIdsList();
    const SkinItemConfig* getSkinItemConfig(int skinID) const;
    int getSkinCount() const { return static_cast<int>(getSkinConfigItem().size()); }

private:
    std::vector<int> skinIdsList_;
};

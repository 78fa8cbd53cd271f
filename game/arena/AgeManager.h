#pragma once
#include "engine/base/Colour.h"
#include "game/core/Singleton.h"
#include "game/core/mode/MatchPlan.h"

/// The current or selected arena, and the name, look and balance of each arena.
class AgeManager : public Singleton<AgeManager> {
public:
    const EArenaType& arenaType = MatchPlan::now().arena;  ///< an older name; the profile keeps the lobby's choice
    static constexpr int onNetTimes = 2;                   ///< factor for the scores of online matches

    /// Called at the start; there is nothing to prepare.
    void OnStart() {}

    // Of the current arena
    int getArenaTimes() const;  ///< factor for its scores
    /// The skills that its heroes are offered. Offline, one test group gets the high arena's skills in the low one.
    std::string getSkillWeightPath() const;
    /// The template with its ground, light and plants, and a `TileSet` for its maps.
    TemplateName getArenaLook() const;

    // Of any arena
    TextId getArenaTidByType(EArenaType type) const;  ///< text id of its name
    bool getArenaUnlock(EArenaType type) const;

    // Kept for others: the game itself calls none of these
    TextId getArenaTID() const { return getArenaTidByType(arenaType); }
    std::string getSkillMaskPath() const;
    std::string getArenaUnlockContent(EArenaType type) const;
    Colour getArenaColor(EArenaType type) const;
    std::string getSkillListPath(EArenaType type) const;
    std::string getSkillContentPath(EArenaType type) const;
};

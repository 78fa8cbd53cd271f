#pragma once
#include "engine/base/Colour.h"
#include "game/core/Singleton.h"
#include "game/data/UserArenaData.h"

/// The arena that is being played or set up, and what each arena is called, looks like and is balanced by.
class AgeManager : public Singleton<AgeManager> {
public:
    EArenaType arenaType = eLow;          ///< of this run only; the profile keeps the lobby's choice
    static constexpr int onNetTimes = 2;  ///< factor of the scores of online matches

    /// A step of the start; there is nothing to prepare.
    void OnStart() {}

    // Of the current arena
    TextId getArenaTID() const { return getArenaTidByType(arenaType); }
    int getArenaTimes() const;  ///< factor of its scores
    /// What its heroes are offered to learn. Offline, one test group has the high arena's offers in the low one.
    std::string getSkillWeightPath() const;
    std::string getSkillMaskPath() const;
    /// The template of its ground, light and plants, with a `TileSet` for its maps.
    TemplateName getArenaLook() const;

    // Of any arena
    TextId getArenaTidByType(EArenaType type) const;  ///< text id of its name
    std::string getArenaUnlockContent(EArenaType type) const;
    Colour getArenaColor(EArenaType type) const;
    std::string getSkillListPath(EArenaType type) const;
    std::string getSkillContentPath(EArenaType type) const;
    bool getArenaUnlock(EArenaType type) const;
};

#pragma once
#include "game/core/text/Json.h"
#include "game/net/battle/EscapeConfig.h"
#include "game/net/battle/HerosList.h"

/// Reads the room as the reply to a pair request describes it: who and what is there before the first frame comes.
class NetClassData {
public:
    /// None when something that the match needs is missing or unreadable.
    static std::shared_ptr<const HerosList> getHerosList(const Json& data);
    /// The phases of its gas; empty when it says none, or some that cannot be read.
    static std::vector<ToxicSmogInfo> getToxicSmogInfos(const Json& data);
};

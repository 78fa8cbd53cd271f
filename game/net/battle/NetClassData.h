#pragma once
#include "game/core/text/Json.h"
#include "game/net/battle/EscapeConfig.h"
#include "game/net/battle/HerosList.h"

/// Parses the description of the room in a pair reply: its content before the first frame arrives.
class NetClassData {
public:
    /// Null if something that the match needs is missing or unreadable.
    static std::shared_ptr<const HerosList> getHerosList(const Json& data);
    /// The phases of the gas; empty if they are missing or unreadable.
    static std::vector<ToxicSmogInfo> getToxicSmogInfos(const Json& data);
};

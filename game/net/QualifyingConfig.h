#pragma once
#include "game/core/Singleton.h"

/// The tiers of the ranked mode.
enum class Segment { NONE, BRONZE, SILVER, GOLD, PLATINUM, DIAMOND, GRANDMASTER, LEGEND };

/// Numbers of the ranked mode, which the server sets, and the names of its tiers.
class QualifyingConfig : public Shared<QualifyingConfig> {
public:
    int TeamNumber = 0;                ///< players in a team
    int ShowCloseButtonCountDown = 0;  ///< seconds until a player may leave the choice of heroes

    /// How reports name a tier.
    static std::string_view getSegmentChinese(Segment segment) {
        constexpr std::array names{"无", "青铜", "白银", "黄金", "白金", "钻石", "大师", "传奇"};
        const auto number = static_cast<std::size_t>(segment);
        return names[number < names.size() ? number : 1];
    }
};

#pragma once
#include "engine/base/Colour.h"
#include "engine/object/Name.h"
#include "game/core/Singleton.h"

/// The tiers of the ranked mode.
enum class Segment { NONE, BRONZE, SILVER, GOLD, PLATINUM, DIAMOND, GRANDMASTER, LEGEND };

/// Numbers of the ranked mode, which the server sets, and what its tiers look like.
class QualifyingConfig : public Shared<QualifyingConfig> {
public:
    int TeamNumber = 0;                ///< players in a team
    int ShowCloseButtonCountDown = 0;  ///< seconds until a player may leave the choice of heroes

    static constexpr int QualifyingPollingTimes = 3;       ///< how often a match's result is asked for
    static constexpr float QualifyingSettleIntervals = 1;  ///< seconds between that

    static PictureName GetSegmentIconName(Segment segment);
    static TextId GetSegmentTid(Segment segment);
    static Colour GetSorceProgressBarColor(Segment segment);
    /// How reports name a tier.
    static std::string_view getSegmentChinese(Segment segment);
};

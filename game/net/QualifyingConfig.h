#pragma once
#include "engine/base/Colour.h"
#include "engine/object/Name.h"
#include "game/core/Singleton.h"

/// The tiers of the ranked mode.
enum class Segment { NONE, BRONZE, SILVER, GOLD, PLATINUM, DIAMOND, GRANDMASTER, LEGEND };

/// The settings of the ranked mode, which come from the server, and the appearance of its tiers.
class QualifyingConfig : public Shared<QualifyingConfig> {
public:
    int TeamNumber = 0;                ///< players in a team
    int ShowCloseButtonCountDown = 0;  ///< seconds until a player may leave the choice of heroes

    static constexpr int QualifyingPollingTimes = 3;       ///< how many times a match's result is requested
    static constexpr float QualifyingSettleIntervals = 1;  ///< seconds between these requests

    static PictureName GetSegmentIconName(Segment segment);
    static TextId GetSegmentTid(Segment segment);
    static Colour GetSorceProgressBarColor(Segment segment);
    /// The name of a tier in reports.
    static std::string_view getSegmentChinese(Segment segment);
};

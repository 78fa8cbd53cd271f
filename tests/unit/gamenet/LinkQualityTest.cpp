/*
 * Checks how a link judges itself from round trips, displacement, overstock and the gaps between
 * frames. A test sets the limits from JSON, feeds the link with the note functions and reads the
 * verdicts, which stay good as long as the diagnosis is off.
 */
#include <gtest/gtest.h>

#include "game/core/text/JsonObject.h"
#include "game/net/battle/LinkQuality.h"

namespace {

/// The link as the network worker sees it.
struct Link : LinkQuality {
    using LinkQuality::Clock, LinkQuality::noteFrame, LinkQuality::noteOverstock, LinkQuality::noteRoundTrip,
        LinkQuality::sampleQuality, LinkQuality::watchDownstream;
};

TEST(LinkQualityTest, WithoutDiagnosisNoLinkIsBad) {
    Link link;
    link.noteRoundTrip(2000);
    link.setDisplacement(5);
    // The delay is half the round trip.
    EXPECT_EQ(link.getDelay(), 1000);
    EXPECT_FALSE(link.isNetSlow() || link.isLessStrictNetBad() || link.isStrictNetBad());

    // Limits may come as texts or as numbers. The round trip and the displacement noted before are
    // judged by them at once.
    link.setLimits({{"diagnoseOpen", "1"}, {"framePerMilliseconds", "60"}, {"maxDisplacement", "far"}});
    EXPECT_EQ(link.getUpstreamInterval(), 60);
    EXPECT_TRUE(link.isNetSlow() && link.isDisplacementOverLarge());
    link.setDisplacement(1.3f);  // the limit is unchanged, as "far" is no number
    EXPECT_FALSE(link.isDisplacementOverLarge());
    // Halves are cut toward zero: 701 gives a delay of 350, which still passes, 702 gives 351,
    // which is slow, and -7 gives -3.
    for (const auto& [roundTrip, isSlow] : {std::pair{701, false}, {702, true}, {-7, false}}) {
        link.noteRoundTrip(roundTrip);
        EXPECT_EQ(link.isNetSlow(), isSlow) << roundTrip;
    }
    EXPECT_EQ(link.getDelay(), -3);

    link.setLimits(Json::object());
    EXPECT_FALSE(link.isDiagnoseOpen());
    EXPECT_EQ(link.getUpstreamInterval(), 60);
}

TEST(LinkQualityTest, ALinkThatStaysBadIsGivenUp) {
    Link link;
    link.setLimits({{"diagnoseOpen", 1}, {"maxDiagnoseCapacity", 10}});
    link.noteOverstock(true);
    // The first ten samples only fill the window, so there is no bad average yet.
    for (int i = 0; i < 10; ++i) EXPECT_FALSE(link.sampleQuality() || link.isAverageQualityBad());
    for (int i = 0; i < 200; ++i) EXPECT_FALSE(link.sampleQuality());
    EXPECT_TRUE(link.isAverageQualityBad() && link.isWarningAverageQualityBad());
    link.noteOverstock(false);
    EXPECT_FALSE(link.sampleQuality());  // 9 of 10 is not above the limit, so the count starts over
    EXPECT_FALSE(link.isAverageQualityBad());
    link.noteOverstock(true);
    int looks = 0;
    while (!link.sampleQuality()) ASSERT_LT(++looks, 400);
    // Nine looks pass while the good sample is among the ten, then 251 with a bad average, and the
    // look after them gives the link up.
    EXPECT_EQ(looks, 9 + 251);  // the good sample has to leave first
    EXPECT_FALSE(link.sampleQuality());

    link.clearDiagnoseFlags();
    EXPECT_FALSE(link.isStrictNetBad() || link.isAverageQualityBad());
}

TEST(LinkQualityTest, AGapBetweenFramesIsReportedForAMoment) {
    using namespace std::chrono_literals;
    Link link;
    link.setLimits({{"diagnoseOpen", 1}, {"maxDownstreamShakeInterval", 20}});
    const auto began = Link::Clock::now();
    link.clearDiagnoseFlags();
    link.noteFrame();
    // The time is passed in, so nothing has to sleep. A gap of exactly 20 ms is within the limit.
    // The gap is told at 25 ms and not again at 26.
    for (const auto& [later, isShaky] : {std::pair{0ms, false}, {20ms, false}, {25ms, true}, {26ms, false}}) {
        link.watchDownstream(began + later);
        EXPECT_EQ(link.isDownstreamShake(), isShaky) << later.count();
    }
}

}  // namespace

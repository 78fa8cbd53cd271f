/*
 * Checks how a score in ranked play becomes a tier, a section and a progress rate, and how the
 * countdown to the opening runs. The tiers come from a nested list with one inner list per tier,
 * which holds the lowest score of each section. The clock is set by hand, so time passes only when
 * a test says so.
 */
#include <gtest/gtest.h>

#include "engine/object/World.h"
#include "game/data/live/QualifyingDataManager.h"

namespace {

/// The tiers of a season, each with the lowest scores of its sections.
struct TierTest : testing::Test {
    Game game{std::make_unique<SetClock>(2026, 3, 1)};
    QualifyingDataManager& ranked = *QualifyingDataManager::Instance();
};

TEST_F(TierTest, AScoreFallsIntoATierAndASection) {
    ranked.ParseQualifyingRankData("[[0,100,200],[300,400],[500],[600],[700],[800],[900,1000]]");
    constexpr struct {
        int score;
        Segment segment;
        // Sections count up from 1, index counts down to 1: the three sections of BRONZE have
        // index 3, 2 and 1.
        int section, index;
        // This is the way to the next limit, even if that belongs to the next tier: 575 lies
        // between 500 and 600, which gives 0.75. Above the last limit it is 0.
        float rate;
    } rows[]{{-5, Segment::NONE, 0, 0, 0},        {0, Segment::BRONZE, 1, 3, 0},   {150, Segment::BRONZE, 2, 2, 0.5f},
             {299, Segment::BRONZE, 3, 1, 0.99f}, {300, Segment::SILVER, 1, 2, 0}, {575, Segment::GOLD, 1, 1, 0.75f},
             {950, Segment::LEGEND, 1, 2, 0.5f},  {5000, Segment::LEGEND, 2, 1, 0}};
    for (const auto& row : rows) {
        SCOPED_TRACE(row.score);
        const QualifyingRankData rank = ranked.GetSegment(row.score);
        EXPECT_EQ(rank.segment, row.segment);
        EXPECT_EQ(rank.section, row.section);
        EXPECT_EQ(rank.index, row.index);
        EXPECT_FLOAT_EQ(ranked.GetScoreRate(rank), row.rate);
    }
    ranked.ParseQualifyingRankData("[[7],[]]");
    EXPECT_EQ(ranked.GetSegment(150).segment, Segment::BRONZE) << "a list that makes no sense changes nothing";
}

TEST_F(TierTest, TheCountdownRunsOnWhileTheAppIsPaused) {
    ranked.OpenTime = 3;
    // The five extra steps make sure that the second full second is over, which takes the
    // countdown from 3 to 1.
    for (int i = 0; i < 2 * Game::stepsPerSecond + 5; ++i) game.step();
    EXPECT_EQ(ranked.OpenTime, 1);
    game.world().pause(true);
    // Far more time passes than is left, and the countdown stops at 0 instead of going below.
    static_cast<SetClock&>(game.clock()).step(7200);
    game.world().pause(false);
    EXPECT_EQ(ranked.OpenTime, 0);
}

}  // namespace

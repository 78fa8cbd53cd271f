/*
 * Checks how LevelManager turns experience into levels, score, label and bar. The fixture builds
 * only a plate with its label, a bar and a table of costs, and hands them to the manager before
 * onStart() and reset(). The tests then call addExp(), which also raises the score and brings
 * offers, or updateExp(), which takes the level as given.
 */
#include <gtest/gtest.h>

#include "engine/object/World.h"
#include "engine/widget/Label.h"
#include "engine/widget/controls/Slider.h"
#include "game/hero/LevelManager.h"

namespace {

/// Counts the skill offers that new levels bring.
class Offers : public Component {
public:
    void onLevel() { ++count; }
    int count = 0;
};

class LevelTest : public testing::Test {
protected:
    LevelTest() {
        Object& plate = game_.world().addObject("plate");
        plate.add<Sprite>().setSize({60, 30});
        level_.LabelLevel = plate.addChild("level").add<Label>();
        level_.ExpBar = game_.world().add<Slider>("bar");
        // Level n costs 10 n points, so the last level, 25, is reached after 10 + 20 + ... + 240 =
        // 3000.
        for (int level = 1; level < 25; ++level) level_.m_expList[level] = static_cast<float>(10 * level);
        level_.onStart();
        level_.reset();
        level_.levelGained.add(offers_, &Offers::onLevel);
    }
    const std::string& label() const { return level_.LabelLevel->text(); }
    void steps(int count) {
        while (count-- > 0) game_.step();
    }

    // Declared first, because the two references below are bound to what lives in this game.
    Game game_;
    LevelManager& level_ = *LevelManager::Instance();
    Offers& offers_ = game_.world().add<Offers>("offers");
};

TEST_F(LevelTest, OneGainCanBringSeveralLevelsEachWithItsOffer) {
    // 10 points finish level 1 and 20 finish level 2, which leaves 5 of the 30 for level 3.
    level_.addExp(35);
    EXPECT_EQ(level_.getLevel(), 3);
    EXPECT_EQ(level_.CurrentExp(), 5);
    EXPECT_EQ(level_.totalCount, 350);
    EXPECT_EQ(offers_.count, 2);
    EXPECT_EQ(label(), "LV 3");
    // Worth only half a point of score, so the whole number stays, but the experience is kept.
    level_.addExp(0.05f);
    EXPECT_EQ(level_.totalCount, 350);
    EXPECT_FLOAT_EQ(level_.CurrentExp(), 5.05f);
}

TEST_F(LevelTest, TheLastLevelOnlyAddsToTheScore) {
    level_.addExp(4000);
    EXPECT_EQ(level_.getLevel(), 25);
    EXPECT_EQ(offers_.count, 24);
    EXPECT_EQ(label(), "MAX");
    EXPECT_EQ(level_.ExpBar->value(), 1);
    const int score = level_.totalCount;
    level_.addExp(100);
    EXPECT_EQ(level_.getLevel(), 25);
    EXPECT_EQ(offers_.count, 24);
    EXPECT_EQ(level_.totalCount, score + 1000);
}

TEST_F(LevelTest, TheBarFillsUpAndStartsAgainAfterALevel) {
    level_.addExp(9);
    steps(60 * 6);
    EXPECT_FLOAT_EQ(level_.ExpBar->value(), 0.9f);
    level_.addExp(5);  // 4 of 20
    steps(3);
    // Still above 0.9 after three frames: the bar moves on towards full before it starts again
    // from empty.
    EXPECT_GT(level_.ExpBar->value(), 0.9f);
    steps(60 * 6);
    EXPECT_FLOAT_EQ(level_.ExpBar->value(), 0.2f);
}

TEST_F(LevelTest, ThePlateGrowsForTwoDigitsAndShrinksBackForTheNextMatch) {
    Sprite& plate = *level_.LabelLevel->object().parent()->get<Sprite>();
    for (int match = 0; match < 3; ++match) {
        level_.reset();
        EXPECT_EQ(plate.size().x, 60);
        // Levels 1 to 9 cost 450 together, so 500 is enough for a label with two digits.
        level_.addExp(500);
        EXPECT_GE(level_.getLevel(), 10);
        EXPECT_EQ(plate.size().x, 70);
    }
}

TEST_F(LevelTest, OnlineTheServerSetsTheLevel) {
    level_.updateExp(3, 15);
    EXPECT_EQ(level_.getLevel(), 3);
    EXPECT_EQ(label(), "LV 3");
    // 15 of the 30 points that level 3 costs.
    EXPECT_FLOAT_EQ(level_.ExpBar->value(), 0.5f);
    EXPECT_EQ(offers_.count, 0);
    // The given level may also be lower than the one before.
    level_.updateExp(2, 0);
    EXPECT_EQ(label(), "LV 2");
    level_.updateExp(25, 0);
    EXPECT_EQ(label(), "MAX");
}

}  // namespace

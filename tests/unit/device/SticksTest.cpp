/*
 * Leans and releases sticks and presses a key by hand, then compares what a listener wrote down
 * with the expected text. The fixture connects one listener to the three events of the sticks, and
 * each event adds the name of the stick and a word to one string. Tests read that string between
 * steps of the game, so the order and the number of events count as much as their kind.
 */
#include <gtest/gtest.h>

#include "engine/device/Keys.h"
#include "engine/device/Sticks.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"

namespace {

struct Listener : Component {
    std::string heard;
    void onStart(StickEvent& event) { tell("start ", event); }
    void onMove(StickEvent& event) { tell("move ", event); }
    void onEnd(StickEvent& event) { tell("end ", event); }
    void tell(std::string_view what, const StickEvent& event) {
        heard += std::string(event.name) + "." + std::string(what);
        // The bound holds for a lean of any length: {3, 4} has length 5 and has to arrive as (0.6,
        // 0.8). The small excess allows for rounding.
        EXPECT_LE(glm::length(event.axis), 1.0001f);
    }
};

struct SticksTest : testing::Test {
    Game game;
    Sticks& sticks = game.part<Sticks>();
    Listener& listener = game.world().add<Listener>("listener");
    void SetUp() override {
        sticks.started.add(listener, [this](StickEvent& event) { listener.onStart(event); });
        sticks.moved.add(listener, &Listener::onMove);
        sticks.ended.add(listener, &Listener::onEnd);
    }
    // Empties the record as it returns it, so that a second call tells only what came after the
    // first.
    std::string take() { return std::exchange(listener.heard, {}); }
};

TEST_F(SticksTest, AHeldStickStartsMovesAndEnds) {
    sticks.lean("MoveJoy", {3, 4});
    game.step();
    EXPECT_EQ(listener.heard, "MoveJoy.start MoveJoy.move ") << "whoever leans it does not wait a step";
    game.step();
    EXPECT_NEAR(sticks.axis("MoveJoy").y, 0.8, 1e-5);
    sticks.letGo("MoveJoy");
    game.step();
    EXPECT_EQ(take(), "MoveJoy.start MoveJoy.move MoveJoy.move MoveJoy.end ");
}

TEST_F(SticksTest, AClickBetweenTwoStepsIsReportedInFull) {
    sticks.lean("ArrowJoy", {1, 0});
    sticks.letGo("ArrowJoy");
    game.step();
    EXPECT_EQ(take(), "ArrowJoy.start ArrowJoy.move ArrowJoy.end ");
}

TEST_F(SticksTest, AFlickCountsUpToTheMomentOfLettingGo) {
    vec2 last{0};
    sticks.moved.add(listener, [&last](StickEvent& event) { last = event.axis; });
    sticks.lean("ArrowJoy", {1, 0});
    game.step();
    // No step follows this lean, so the last direction can reach the handler only if letting go
    // reports it first.
    sticks.lean("ArrowJoy", {0, 1});
    sticks.letGo("ArrowJoy");
    EXPECT_EQ(last, vec2(0, 1));
}

TEST_F(SticksTest, SwitchingAHeldStickOffEndsIt) {
    sticks.lean("ArrowJoy", {1, 0});
    game.step();
    sticks.enable("ArrowJoy", false);
    EXPECT_EQ(take(), "ArrowJoy.start ArrowJoy.move ArrowJoy.end ");
    sticks.lean("ArrowJoy", {1, 0});
    game.step();
    EXPECT_EQ(take(), "");
}

TEST_F(SticksTest, AThumbIsNotDisturbedByAKey) {
    sticks.lean("MoveJoy", {1, 0}, Sticks::Hand::thumb);
    sticks.lean("MoveJoy", {0, 1}, Sticks::Hand::keys);
    // The keys let go of a stick that the thumb still holds, so its direction has to stay the
    // thumb's.
    sticks.letGo("MoveJoy", Sticks::Hand::keys);
    EXPECT_EQ(sticks.axis("MoveJoy"), vec2(1, 0));
}

TEST_F(SticksTest, AKeyGoesDownForOneStep) {
    Keys& keys = game.part<Keys>();
    keys.press(Key::escape);
    keys.press(Key::escape);  // the system repeats held keys
    game.step();
    EXPECT_TRUE(keys.wentDown(Key::escape));
    // The key is never released here: going down lasts one step, while being held goes on.
    game.step();
    EXPECT_FALSE(keys.wentDown(Key::escape));
    EXPECT_TRUE(keys.isHeld(Key::escape));
}

}  // namespace

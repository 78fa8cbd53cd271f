/*
 * Checks routines that wait on a Later for an answer from outside. A routine leaves a teller in
 * viewer.tell, and the test body plays the one who answers: it runs a routine, steps the game,
 * calls tell and compares heard. The answer resumes the routine inside that call, while its frame
 * waits need further steps.
 */
#include "engine/object/Later.h"

#include <gtest/gtest.h>

#include "engine/object/World.h"

namespace {

struct Viewer : Component {
    // Each question overwrites this, so only the newest one can still be answered through it.
    std::function<void(std::string)> tell;
    std::string heard;

    Routine watch() {
        Later<std::string> answer;
        tell = answer.teller();
        heard += co_await answer;
        heard += " and";
        co_await nextFrame();
        heard += " on";
    }
    Routine watchBoth() {
        co_await all(watch(), story());
        heard += " both";
    }
    Routine story() {
        co_await watch();
        heard += ", over";
    }
    Routine fail() {
        Later<std::string> answer;
        tell = answer.teller();
        const std::string why = co_await answer;
        throw std::runtime_error(why);
    }
    Routine watchEither() {
        Later<std::string> answer;
        const auto yes = answer.teller(), no = answer.teller();
        tell = yes;
        heard += co_await answer;
        // A second answer to the same question changes nothing.
        no("too late");
    }
    Routine knowsAlready() {
        Later<int> number;
        // The answer comes before the wait, so the routine finishes within run().
        number.teller()(7);
        heard += std::to_string(co_await number);
    }
};

struct LaterTest : testing::Test {
    Game game;
    Viewer& viewer = game.world().add<Viewer>("viewer");

    void steps(int count) {
        for (int i = 0; i < count; ++i) game.step();
    }
};

TEST_F(LaterTest, TheRoutineContinuesInsideTheCall) {
    viewer.run(viewer.story());
    steps(3);
    EXPECT_EQ(viewer.heard, "");
    viewer.tell("yes");
    EXPECT_EQ(viewer.heard, "yes and");
    viewer.tell("again");
    steps(1);
    EXPECT_EQ(viewer.heard, "yes and on, over");

    viewer.heard.clear();
    viewer.run(viewer.knowsAlready());
    EXPECT_EQ(viewer.heard, "7");

    viewer.run(viewer.watchEither());
    viewer.tell(" either");
    EXPECT_EQ(viewer.heard, "7 either");
}

TEST_F(LaterTest, ARoutineThatCanNoLongerBeAnsweredEndsSilently) {
    viewer.run(viewer.story());
    // This drops the last teller, so the wait can never end and story() must not reach ", over".
    viewer.tell = nullptr;
    steps(2);
    EXPECT_EQ(viewer.heard, "");

    viewer.run(viewer.watchBoth());  // the second question replaces the first, which ends both
    steps(2);
    viewer.tell("late");
    steps(3);
    EXPECT_EQ(viewer.heard, "");
}

TEST_F(LaterTest, AnAnswerAfterTheEndIsIgnored) {
    viewer.run(viewer.watch());
    const auto tell = viewer.tell;
    viewer.stopRoutines();
    tell("stopped");
    steps(1);
    tell("gone");
    EXPECT_EQ(viewer.heard, "");

    viewer.run(viewer.watch());
    const auto tellDead = viewer.tell;
    viewer.object().destroy();
    tellDead("dead");
    steps(1);
    // The copied teller outlives the component, which the step has removed, and must not touch it.
    tellDead("buried");
}

TEST_F(LaterTest, ARoutineThatThrowsEnds) {
    viewer.run(viewer.fail());
    // The routine runs inside tell, so its exception comes out there.
    EXPECT_THROW(viewer.tell("broken"), std::runtime_error);
    viewer.tell("again");
    viewer.object().destroy();
    steps(2);
}

}  // namespace

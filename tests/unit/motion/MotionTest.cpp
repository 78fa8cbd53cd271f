/*
 * Checks how tweens and clips move objects, by stepping a real game by hand and comparing
 * transforms after a counted number of steps. The counts rest on a step of a sixtieth of a second:
 * three steps bring a linear tween of 0.1 s to its middle, six to its end. TweenTest animates one
 * object of the game's world. ClipsTest first writes a clip set and a template into a temporary
 * folder and plays the clips on a copy of that template.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "engine/base/Assets.h"
#include "engine/motion/Clips.h"
#include "engine/motion/Tween.h"
#include "engine/object/Game.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"

namespace {

struct Counter : Component {
    int finished = 0;
    void count() { ++finished; }
};

struct TweenTest : testing::Test {
    Game game;
    Counter& counter = game.world().add<Counter>("moved");
    Object& object = counter.object();
    void step(int times) {
        for (int i = 0; i < times; ++i) game.step();
    }
    float x() const { return object.transform().position().x; }
};

TEST_F(TweenTest, GoesThereAndBackAndReportsEachEnd) {
    MoveTween& tween = moveTo(object, {6, 0, 0}, 0.1f);
    tween.ease = Ease::linear;
    tween.finished.add(counter, &Counter::count);
    step(3);
    EXPECT_NEAR(x(), 3, 1e-3);
    step(3);
    EXPECT_EQ(x(), 6);
    EXPECT_EQ(counter.finished, 1);
    EXPECT_FALSE(tween.isPlaying());
    // Playing back ends at the start and reports that end too, so the count goes from 1 to 2.
    tween.playBack();
    step(6);
    EXPECT_EQ(x(), 0);
    EXPECT_EQ(counter.finished, 2);
}

TEST_F(TweenTest, ANewTweenReplacesTheOldOneAndItsListeners) {
    moveTo(object, {6, 0, 0}, 1).finished.add(counter, &Counter::count);
    step(2);
    // The delay of 0.1 s takes six steps and the motion of 0.05 s three more, so the object has
    // hardly moved after six and has arrived after ten.
    moveTo(object, {-1, 0, 0}, 0.05f).delay = 0.1f;
    step(6);
    EXPECT_GT(x(), -0.5);
    step(4);
    EXPECT_EQ(x(), -1);
    EXPECT_EQ(counter.finished, 0);
}

TEST_F(TweenTest, AnglesArePlainNumbersAndHiddenObjectsRest) {
    TurnTween& turn = turnTo(object, {0, 0, 1800}, 1);
    turn.ease = Ease::linear;
    step(6);  // a tenth of the time: half a turn
    EXPECT_NEAR(object.transform().angles().z, 180, 0.1);
    object.hide();
    step(20);
    object.show();
    EXPECT_NEAR(object.transform().angles().z, 180, 0.1);
    turn.jumpTo(1);
    EXPECT_FALSE(turn.isPlaying());
}

TEST_F(TweenTest, TurnsTheShorterWayPlusWholeTurns) {
    struct Case {
        float from, to, travels;
    };
    // Whole turns in the difference are kept and the rest goes the shorter way. From 10 to 350 is
    // 340, less than a turn, so it becomes -20; from 30 to -720 is -750, two turns back plus -30,
    // and stays.
    for (const auto& [from, to, travels] :
         {Case{-10, 10, 20}, Case{10, -10, -20}, Case{10, 350, -20}, Case{200, 210, 10}, Case{0, 360, 360},
          Case{30, -720, -750}, Case{0, 180, 180}}) {
        object.transform().setAngles({0, 0, from});
        const TurnTween& turn = turnTo(object, {0, 0, to}, 1);
        EXPECT_NEAR(turn.to.z - turn.from.z, travels, 0.01) << from << " to " << to;
    }
}

TEST_F(TweenTest, ARoutineWaitsForMotionButNotOfHiddenObjects) {
    struct Storyteller : Component {
        std::string told;
        Routine story(Ref<Object> coin) {
            co_await fadeOut(coin, 0.1f);
            told += "faded ";
            co_await tweenEnd(moveTo(*coin, {6, 0, 0}, 0.1f));
            told += "moved ";
        }
    };
    Storyteller& teller = game.world().add<Storyteller>("teller");
    teller.run(teller.story(object));
    // The fade takes six steps: after five the routine must still be waiting, after seven it has
    // gone on and started the move.
    step(5);
    EXPECT_EQ(teller.told, "");
    step(2);
    EXPECT_EQ(teller.told, "faded ");
    EXPECT_EQ(object.transform().alpha(), 0);
    // The routine lives on another object, so it still runs. A hidden object's tween rests, which
    // would hold the routine up until the object is shown; instead the wait ends at the next step,
    // with the object at its goal.
    object.hide();
    step(1);
    EXPECT_EQ(teller.told, "faded moved ");
    EXPECT_EQ(x(), 6);
}

TEST_F(TweenTest, FliesToAMovingTarget) {
    Object& purse = game.world().addObject("purse");
    flyTo(object, purse, 0.1f).arc = 0.5f;
    step(3);
    // The target moves halfway through the flight. The end must match exactly, so the arc has to
    // come back to zero there.
    purse.transform().setPosition({9, 2, 0});
    step(3);
    EXPECT_EQ(object.transform().position(), vec3(9, 2, 0));
}

TEST_F(TweenTest, AHandlerMayStartTheSameTweenAgain) {
    struct Pusher : Component {
        int rounds = 0;
        void again() {
            // Runs inside the report of the tween that it starts anew. Rounds 1 and 2 move to 1
            // and 2, and the third call starts nothing, so x ends at 2 with rounds at 3.
            if (++rounds < 3)
                moveTo(object(), vec3(static_cast<float>(rounds)), 0.05f).finished.add(*this, &Pusher::again);
        }
    };
    Pusher& pusher = object.add<Pusher>();
    pusher.again();
    step(30);
    EXPECT_EQ(pusher.rounds, 3);
    EXPECT_EQ(x(), 2);
}

TEST(EaseTest, EveryEaseGoesFromBeginningToEndWithoutAJump) {
    for (const char* name : {"linear", "in", "out", "inOut", "back", "bounce", "elastic"}) {
        Ease ease{};
        ASSERT_TRUE(parse(name, ease)) << name;
        EXPECT_NEAR(eased(ease, 0), 0, 1e-5) << name;
        EXPECT_NEAR(eased(ease, 1), 1, 1e-3) << name;
        // A change of 0.02 within a thousandth of the time allows a slope of 20, steep enough for
        // a lively ease but not for a jump.
        for (int i = 0; i < 1000; ++i)
            EXPECT_NEAR(eased(ease, static_cast<float>(i) / 1000), eased(ease, static_cast<float>(i + 1) / 1000), 0.02)
                << name << " " << i;
    }
}

struct ClipsTest : testing::Test {
    ClipsTest() {
        std::filesystem::create_directories(folder / "clips");
        // The figure below has no part named tail, so that track has nothing to move and must not
        // disturb the rest of the jump.
        std::ofstream(folder / "clips/figure.xml") << R"(<clips>
            <clip name="stand" length="1" loops="yes"><part path="body" sy="0:1 1:1"/></clip>
            <clip name="jump" length="0.2"><part path="body" y="0:0 0.1:1 0.2:0" rz="0:0 0.2:90"/>
                <part path="tail" x="0:5"/><event time="0.1" name="top"/><event time="0.2" name="down"/></clip>
        </clips>)";
        std::ofstream(folder / "Figure.xml")
            << R"(<object name="Figure"><clips set="figure" plays="stand"/><object name="body" position="0 2 0"/></object>)";
        game.provide(std::make_unique<Assets>(folder));
        figure = game.part<Templates>().copy("Figure"_template);
        clips = figure->get<Clips>();
        clips->event.add(*clips, [this](std::string_view name) { events += name; });
    }
    ~ClipsTest() override { std::filesystem::remove_all(folder); }
    // The process id keeps test programs that run at the same time out of each other's folders.
    std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("vantra-clips-" + std::to_string(::getpid()));
    Game game;
    Object* figure = nullptr;
    Clips* clips = nullptr;
    std::string events;
};

TEST_F(ClipsTest, APartLeavesItsPlaceAndComesBack) {
    Transform& body = figure->child("body")->transform();
    clips->play("jump"_clip);
    for (int i = 0; i < 6; ++i) game.step();
    // The body's own place is at height 2, and the track adds its 1 to that.
    EXPECT_NEAR(body.position().y, 3, 0.01);
    EXPECT_EQ(events, "");
    game.step();
    EXPECT_EQ(events, "top");
    for (int i = 0; i < 6; ++i) game.step();
    EXPECT_EQ(events, "topdown");
    EXPECT_FALSE(clips->isPlaying());
    EXPECT_NEAR(body.position().y, 2, 0.01);
    EXPECT_NEAR(body.angles().z, 90, 0.1);
    clips->crossFade("stand"_clip, 0.1f);
    for (int i = 0; i < 3; ++i) game.step();
    // The clip stand has no track for the angle, so the fade leads from 90 back to the body's own
    // 0; half of it gives 45.
    EXPECT_NEAR(body.angles().z, 45, 0.1);
    for (int i = 0; i < 4; ++i) game.step();
    EXPECT_NEAR(body.angles().z, 0, 0.1);
    EXPECT_TRUE(clips->isPlaying("stand"_clip));
    clips->play("fly"_clip);  // unknown: nothing changes
    EXPECT_TRUE(clips->isPlaying("stand"_clip));
    EXPECT_NEAR(clips->length("jump"_clip), 0.2, 1e-6);
}

TEST_F(ClipsTest, ARoutineWaitsForTheEndOfAClip) {
    struct Storyteller : Component {
        bool landed = false;
        Routine story(Clips& clips) {
            clips.play("jump"_clip);
            co_await clipEnd(clips);
            landed = true;
        }
    };
    Storyteller& teller = figure->add<Storyteller>();
    teller.run(teller.story(*clips));
    // The clip lasts 0.2 s, or twelve steps, so eleven are too few and thirteen are enough.
    for (int i = 0; i < 11; ++i) game.step();
    EXPECT_FALSE(teller.landed);
    for (int i = 0; i < 2; ++i) game.step();
    EXPECT_TRUE(teller.landed);
}

TEST_F(ClipsTest, EveryFaultNamesItsFileAndLine) {
    const auto file = folder / "clips/bad.xml";
    std::ofstream(file) << "<clips>\n<clip name=\"a\" length=\"0\" loops=\"yes\"/>\n<clip name=\"b\" then=\"c\">\n"
                           "<part path=\"body\" sy=\"tall\"/>\n<event tme=\"1\"/></clip></clips>";
    std::vector<Problem> problems;
    ClipSet::read(file, problems);
    std::string all;
    for (const Problem& problem : problems) all += std::to_string(problem.line) + ": " + problem.message + "\n";
    EXPECT_EQ(all,
              "2: <clip> cannot have length=\"0\"\n4: <part> cannot have sy=\"tall\"\n"
              "5: <event> cannot have tme=\"1\"\n3: there is no clip 'c'\n");
}

}  // namespace

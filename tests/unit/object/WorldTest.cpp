/*
 * Checks the life of objects and components in a World: the order of hooks, visibility,
 * destruction, lookup, delayed calls, routines and poses. Most tests let components append to the
 * shared string told, step the game by hand and compare the text that take() returns, so the
 * expected strings show both the order and the step in which things happen. Creating, showing and
 * starting a routine act at once, while start, fixed, frame and late hooks, delayed calls and
 * waiting routines need game.step(). Destroyed objects vanish from lookups immediately, but their
 * memory lasts until the world clears them in a step.
 */
#include <gtest/gtest.h>

#include "engine/object/Component.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"

namespace {

std::string told;  // what the hooks of the components below reported, in order

struct Teller : Component {
    void onCreate() override { tell("create"); }
    void onEnable() override { tell("enable"); }
    void onBegin() override { tell("start"); }
    void onFixedStep() override { tell("fixed"); }
    void onFrame() override { tell("frame"); }
    void onLateFrame() override { tell("late"); }
    void onDisable() override { tell("disable"); }
    void onDestroy() override { tell("destroy"); }
    void tell(std::string_view what) { told += object().name() + "." + std::string(what) + " "; }
};

// Empties the string as well, so each check sees only what happened since the one before.
std::string take() { return std::exchange(told, {}); }

struct WorldTest : testing::Test {
    Game game{std::make_unique<SetClock>(2026, 1, 1)};
    World& world = game.world();
    // The string outlives each test, so whatever an earlier one left must go first.
    void SetUp() override { told.clear(); }
};

TEST_F(WorldTest, HooksAreCalledInTheOrderOfALife) {
    Teller& a = world.add<Teller>("a");
    // The bar separates what add() calls itself from what waits for the step.
    told += "| ";
    game.step();
    EXPECT_EQ(take(), "a.create a.enable | a.start a.fixed a.frame a.late ");
    a.object().hide();
    // Nothing is called while the object is hidden, and showing it again does not repeat start.
    game.step();
    a.object().show();
    game.step();
    EXPECT_EQ(take(), "a.disable a.enable a.fixed a.frame a.late ");
    a.object().destroy();
    game.step();
    EXPECT_EQ(take(), "a.disable a.destroy ");
}

TEST_F(WorldTest, AHiddenObjectIsCreatedWhenItIsFirstShown) {
    Object& parent = world.addObject("parent");
    parent.hide();
    parent.addChild("a").add<Teller>();
    game.step();
    EXPECT_EQ(take(), "");
    // Create and enable come inside show(), without a step.
    parent.show();
    EXPECT_EQ(take(), "a.create a.enable ");
    parent.destroy();
}

TEST_F(WorldTest, ADestroyedObjectIsGoneAtOnceForEverybody) {
    Object& parent = world.addObject("parent");
    Object& child = parent.addChild("child");
    Ref<Teller> component = child.add<Teller>();
    Ref<Object> ref = child;
    parent.destroy();
    EXPECT_FALSE(ref);
    EXPECT_FALSE(component);
    EXPECT_EQ(world.find("parent"), nullptr);
    EXPECT_EQ(world.find("child"), nullptr);
    // Both objects still count here, although find() and the references no longer give them. The
    // step removes them, hence before - 2.
    const auto before = world.objectCount();
    game.step();
    EXPECT_EQ(world.objectCount(), before - 2);
    EXPECT_FALSE(ref);
}

TEST_F(WorldTest, ADestroyedObjectCannotBeBroughtBack) {
    Object& parent = world.addObject("parent");
    Object& gone = world.addObject("gone");
    gone.destroy();
    // Neither call may put the destroyed object back into a list of children or roots.
    gone.setParent(&parent);
    gone.setSiblingIndex(0);
    EXPECT_EQ(world.find("gone"), nullptr);
    EXPECT_TRUE(parent.children().empty());
    game.step();
    EXPECT_EQ(world.roots().size(), 1u);
}

TEST_F(WorldTest, FindsHiddenObjectsToo) {
    Object& top = world.addObject("top");
    Teller& first = top.add<Teller>();
    Object& low = top.addChild("a").addChild("b");
    Teller& second = low.add<Teller>();
    top.child("a")->hide();
    EXPECT_EQ(top.child("a/b"), &low);
    EXPECT_EQ(world.find("b"), &low);
    EXPECT_EQ(world.find("top/a/b"), &low);
    EXPECT_EQ(low.parent()->getInParents<Teller>(), &first);
    EXPECT_EQ(top.child("a")->getInChildren<Teller>(), &second);
    EXPECT_EQ(world.find<Teller>(), &first);
    EXPECT_EQ(world.findAll<Teller>(), (std::vector{&first, &second}));
    // A path has to name every level from the object down, without empty parts. "b" is a
    // grandchild and so not found here, whereas world.find("b") above searches all depths.
    for (const char* missing : {"", "b", "a/c", "a/b/", "/a"}) EXPECT_EQ(top.child(missing), nullptr) << missing;
    struct Nobody : Component {};
    EXPECT_EQ(world.find<Nobody>(), nullptr);
    EXPECT_EQ(low.getInParents<Nobody>(), nullptr);
}

TEST_F(WorldTest, FindsTheNearestOfAKind) {
    const auto put = [this](const char* name, vec3 place) -> Teller& {
        Teller& one = world.add<Teller>(name);
        one.transform().setPosition(place);
        return one;
    };
    put("far", {4, 0, 0});
    // On the ground it is 2 away, within the radius of 5, though its height of 9 would put it
    // outside. The twin is just as near, and the one added first wins.
    Teller& near = put("near", {0, 9, 2});  // height does not count
    put("twin", {0, 0, -2});
    put("hidden", vec3(0)).object().hide();
    // Components count as running only after their first step.
    EXPECT_EQ(world.nearest<Teller>(vec3(0), 5), nullptr) << "nobody runs yet";
    game.step();
    EXPECT_EQ(world.nearest<Teller>(vec3(0), 5), &near);
    EXPECT_EQ(world.nearest<Teller>(vec3(0), 1.9f), nullptr);
    const auto isFar = [](const Teller& one) { return one.object().name() == "far"; };
    EXPECT_EQ(world.nearest<Teller>(vec3(0), 5, isFar), world.find("far")->get<Teller>());
}

TEST_F(WorldTest, SiblingsHaveAnOrder) {
    Object& parent = world.addObject("parent");
    for (const char* name : {"a", "b", "c"}) parent.addChild(name);
    const auto names = [&parent] {
        std::string all;
        for (const Object* child : parent.children()) all += child->name();
        return all;
    };
    // The child is taken out and put in again at the index, so abc becomes bac.
    parent.child("a")->setSiblingIndex(1);
    EXPECT_EQ(names(), "bac");
    // An index beyond the end means the last place, here 2.
    parent.child("b")->setSiblingIndex(99);
    EXPECT_EQ(names(), "acb");
    EXPECT_EQ(parent.child("b")->siblingIndex(), 2);
    parent.destroyChildren();
    EXPECT_EQ(names(), "");
}

TEST_F(WorldTest, RunningComponentsAreNotifiedOfAPause) {
    struct Sleeper : Component {
        void onPause() override {
            told += object().name() + "… ";
            destroy();  // the next one is notified all the same
        }
        void onResume() override { told += object().name() + "! "; }
    };
    Object& bed = world.addObject("bed");
    bed.add<Sleeper>();
    bed.add<Sleeper>();
    world.add<Sleeper>("hidden").object().hide();
    world.pause(true);
    // Shown during the pause, it missed onPause but is running when the pause ends, so it gets
    // onResume. The two on the bed are destroyed by then and get none.
    world.find("hidden")->show();
    world.pause(false);
    EXPECT_EQ(take(), "bed… bed… hidden! ");
}

struct Ender : Component {  // destroys itself and a neighbour and makes a successor, all within its own hook
    Ref<Object> neighbour;
    void onFrame() override {
        told += "end ";
        if (neighbour) neighbour->destroy();
        object().world().add<Teller>("next");
        object().destroy();
        transform().setPosition(vec3(1));  // its memory is still valid
    }
};

TEST_F(WorldTest, AHookMayDestroyItsOwnAndOtherObjects) {
    Ender& first = world.add<Ender>("first");
    Ender& second = world.add<Ender>("second");
    // The first one destroys the second before its turn, so "end" appears once. The object made in
    // the hook is created and enabled at once, but its start and frame hooks wait for the next
    // step.
    first.neighbour = second.object();
    game.step();
    EXPECT_EQ(take(), "end next.create next.enable ");
    game.step();
    EXPECT_EQ(take(), "next.start next.fixed next.frame next.late ");
}

struct Early : Teller {
    // Lower numbers are called earlier, so b comes before a although it was added second.
    static constexpr int order = -10;
    void onFrame() override { tell("early"); }
};

TEST_F(WorldTest, AnEarlyTypeIsCalledBeforeComponentsAddedFirst) {
    world.add<Teller>("a");
    world.add<Early>("b");
    game.step();
    const std::string all = take();
    EXPECT_LT(all.find("b.early"), all.find("a.frame"));
}

struct Ant : Teller {};
struct Bee : Teller {};

// A replayed match must go the same way alone as after other matches, which may have used the types in another order.
TEST_F(WorldTest, HooksOfEqualOrderAreCalledAlphabetically) {
    const auto addAnt = [](World& to) { to.add<Ant>("ant"); };
    const auto addBee = [](World& to) { to.add<Bee>("bee"); };
    // The plus turns each lambda into a plain function pointer. Without it the two pairs would
    // have different types and could not share a list.
    for (const auto& [one, other] : {std::pair{+addAnt, +addBee}, {+addBee, +addAnt}}) {
        Game match;
        one(match.world());
        other(match.world());
        match.step();
        // Drops the hooks of creation and start, which follow the order of adding. The next step
        // shows the regular hooks alone, each going through both types before the next hook
        // begins.
        take();
        match.step();
        EXPECT_EQ(take(), "ant.fixed bee.fixed ant.frame bee.frame ant.late bee.late ");
    }
}

struct Counter : Component {
    int calls = 0;
    void count() { ++calls; }
    void countAndStop() {
        ++calls;
        // Cancels the repetition from within its own call, so it must count exactly once.
        cancel(&Counter::countAndStop);
    }
};

TEST_F(WorldTest, DelayedCallsComeOnTimeAndCanBeCancelled) {
    Counter& counter = world.add<Counter>("counter");
    counter.object().hide();  // does not stop delayed calls
    counter.after(0.3f, &Counter::count);
    counter.after(0.1f, &Counter::count);
    // A step is a sixtieth of a second: 0.1 s is due at step 6 and 0.3 s at step 18, one step
    // after this loop.
    for (int i = 0; i < 17; ++i) game.step();
    EXPECT_EQ(counter.calls, 1);
    game.step();
    EXPECT_EQ(counter.calls, 2);
    EXPECT_FALSE(counter.isPending(&Counter::count));

    // The first call comes after 0.5 s and the others 0.25 s apart, at steps 30, 45 and 60. That
    // makes three calls for count and one for countAndStop, which ends itself.
    counter.every(0.5f, 0.25f, &Counter::countAndStop);
    counter.every(0.5f, 0.25f, &Counter::count);
    for (int i = 0; i < 60; ++i) game.step();
    EXPECT_EQ(counter.calls, 2 + 1 + 3);
    counter.cancel(&Counter::count);
    for (int i = 0; i < 60; ++i) game.step();
    EXPECT_EQ(counter.calls, 6);
}

TEST_F(WorldTest, CallsDueAtTheSameMomentComeInTheOrderInWhichTheyWereMade) {
    Counter& counter = world.add<Counter>("counter");
    for (int start = 0; start < 200; ++start) {
        counter.after(1, [] { told += "first "; });
        for (int i = 0; i < 30; ++i) game.step();
        // Made 30 steps later with half the delay, it falls due at step 60 like the first.
        // Repeating this at 200 different starting moments shows that rounding of the times never
        // swaps the two.
        counter.after(0.5f, [] { told += "second "; });
        for (int i = 0; i < 31; ++i) game.step();
        ASSERT_EQ(take(), "first second ") << "begun at step " << start * 61;
    }
}

struct Released {  // reports when a routine releases it
    ~Released() { told += "released "; }
};

struct Narrator : Component {
    Routine inner() {
        told += "in ";
        co_await seconds(0.05f);
        told += "out ";
    }
    Routine story() {
        Released released;
        told += "begin ";
        co_await nextFrame();
        told += "frame ";
        co_await inner();
        // Resumes after the late hooks, which is why "end" follows the bar of its step.
        co_await endOfFrame();
        told += "end ";
    }
    Routine say(const char* word, float time) {
        Released released;
        if (time > 0) co_await seconds(time);
        told += word;
    }
    Routine chorus() {
        co_await all(say("late ", 0.05f), say("soon ", 0.02f), say("now ", 0));
        told += "all ";
        // Waiting for an empty list, or for parts that have already finished, goes on without
        // losing a frame.
        co_await all({});
        std::vector<Routine> parts;
        parts.push_back(say("again ", 0));
        co_await all(std::move(parts));
        told += "done ";
        co_await all(endless(), selfEnding());
        told += "never ";
    }
    Routine endless() {
        Released released;
        while (true) {
            told += "tick ";
            co_await nextFrame();
        }
    }
    Routine selfEnding() {
        Released released;
        co_await nextFrame();
        // Ends the routines of this component, this one included, but the running one goes on to
        // its next co_await. So "last" is still told, and nothing after it.
        stopRoutines();
        told += "last ";
        co_await nextFrame();
        told += "never ";
    }
    void onLateFrame() override { told += "| "; }
};

TEST_F(WorldTest, RoutinesRunTopToBottomAndReleaseWhatTheyHold) {
    Narrator& narrator = world.add<Narrator>("narrator");
    narrator.run(narrator.story());
    EXPECT_EQ(take(), "begin ");
    for (int i = 0; i < 6; ++i) game.step();
    // Step 1 tells "frame in" and begins a wait of 0.05 s, which is 3 steps, so "out" comes in
    // step 4.
    EXPECT_EQ(take(), "frame in | | | out | end released | | ");

    const int endless = narrator.run(narrator.endless());
    game.step();
    narrator.stop(endless);
    game.step();
    game.step();
    EXPECT_EQ(take(), "tick tick | released | | ");

    narrator.run(narrator.selfEnding());
    game.step();
    game.step();
    EXPECT_EQ(take(), "last released | | ");

    narrator.run(narrator.endless());
    narrator.object().destroy();
    game.step();
    // No bar appears, because the destroyed component gets no late hook. Its routine is still
    // released.
    EXPECT_EQ(take(), "tick released ");
}

TEST_F(WorldTest, ARoutineWaitsForOthersWhichEndWithIt) {
    Narrator& narrator = world.add<Narrator>("narrator");
    narrator.run(narrator.chorus());
    EXPECT_EQ(take(), "now released ");
    for (int i = 0; i < 5; ++i) game.step();
    // With 0.02 s the second part ends in step 2, with 0.05 s the first in step 3. The rest of the
    // chorus follows in that same step, down to the first tick.
    EXPECT_EQ(take(),
              "| soon released | late released all again released done tick | tick last released released | | ");

    // The part without a delay has already ended. Stopping the chorus releases the two that still
    // wait, hence two more releases.
    narrator.stop(narrator.run(narrator.chorus()));
    for (int i = 0; i < 5; ++i) game.step();
    EXPECT_EQ(take(), "now released released released | | | | | ");
}

TEST_F(WorldTest, AWrongPathIsReportedBeforeTheProgramAborts) {
    Object& post = world.addObject("post");
    post.addChild("board").addChild("text");
    EXPECT_EQ(&post.at("board/text"), post.child("board/text"));
    // The dying statement runs in a process of its own, so this world goes on unharmed.
    EXPECT_DEATH(post.at("board/txet").hide(), "post has no Object at 'board/txet'");
    EXPECT_DEATH(post.at<Teller>("board"), "post has no .*Teller at 'board'");
}

TEST_F(WorldTest, MovingToAnotherParentCanKeepTheWorldPose) {
    Object& parent = world.addObject("parent");
    parent.transform().setPosition({10, 0, 0});
    parent.transform().setAngles({0, 90, 0});
    parent.transform().setScale(2);
    Object& child = world.addObject("child");
    child.transform().setPosition({1, 2, 3});
    // With true the local pose is recalculated: under a parent of scale 2 the child gets scale 0.5
    // and stays where it was in the world.
    child.setParent(&parent, true);
    EXPECT_NEAR(glm::distance(child.transform().worldPosition(), vec3(1, 2, 3)), 0, 1e-4);
    EXPECT_NEAR(child.transform().worldScale().x, 1, 1e-4);
    // Without the flag the local pose is kept, so the child jumps in the world. Back under the
    // parent it stands at (1, 2, 3) again, which the last check relies on.
    child.setParent(nullptr);
    EXPECT_GT(glm::distance(child.transform().worldPosition(), vec3(1, 2, 3)), 1);
    child.setParent(&parent);
    parent.setParent(&child);  // below itself: refused
    EXPECT_EQ(parent.parent(), nullptr);
    parent.transform().setScale(0);
    child.transform().setWorldPosition({4, 0, 0});  // cannot work at scale 0, so nothing changes
    parent.transform().setScale(2);
    EXPECT_NEAR(child.transform().worldPosition().y, 2, 1e-4);
}

TEST(TransformTest, AnglesFollowTheLeftHandedWorld) {
    Game game;
    Transform& t = game.world().addObject("t").transform();
    t.setAngles({0, 90, 0});
    EXPECT_NEAR(glm::distance(t.forward(), vec3(1, 0, 0)), 0, 1e-5);
    const vec3 cases[][2] = {{{0, 0, 0}, {0, 0, 0}},       {{30, 200, 0}, {30, 200, 0}}, {{10, 20, 30}, {10, 20, 30}},
                             {{350, 0, 0}, {350, 0, 0}},   {{90, 40, 0}, {90, 40, 0}},   {{90, 40, 30}, {90, 10, 0}},
                             {{0, -90, 720}, {0, 270, 0}}, {{0, 0, 180}, {0, 0, 180}}};
    // Angles are read back between 0 and 360, so -90 returns as 270 and 720 as 0.
    for (const auto& [given, read] : cases) {
        t.setAngles(given);
        EXPECT_NEAR(glm::distance(t.angles(), read), 0, 0.05) << given.x << " " << given.y << " " << given.z;
    }
    t.setPosition({0, 0, 5});
    t.setAngles({0, 0, 0});
    t.turnAbout(vec3(0), {0, 1, 0}, 90);
    EXPECT_NEAR(glm::distance(t.position(), vec3(5, 0, 0)), 0, 1e-4);
}

TEST_F(WorldTest, ReadersOfAPoseSeeEveryChange) {
    Object& parent = world.addObject("parent");
    Transform& child = parent.addChild("child").transform();
    std::uint32_t seen = 0;
    for (int i = 1; i < 4; ++i) {
        parent.transform().setPosition(vec3(static_cast<float>(i)));
        // Only the parent was moved, yet the child's count has to differ, since its world pose
        // depends on the parent. Starting from 0, it must already have counted the first move.
        EXPECT_NE(child.changes(), seen);
        seen = child.changes();
        EXPECT_EQ(child.worldPosition().x, static_cast<float>(i));
    }
    // Reading a pose is no change.
    child.worldPosition();
    EXPECT_EQ(child.changes(), seen);
}

TEST(GameTest, EndsThoughDestroyedObjectsMakeNewOnes) {
    struct Weed : Component {
        // Each destroyed object leaves a new one, so clearing until nothing is left would never
        // finish. The test has no check of its own: it passes once the game's destructor returns.
        void onDestroy() override { game().world().add<Weed>("weed"); }
    };
    Game game;
    game.world().add<Weed>("weed");
}

TEST(GameTest, ANewGameStartsClean) {
    struct Shared {
        int value = 0;
    };
    for (int i = 0; i < 2; ++i) {
        Game game(std::make_unique<SetClock>(2026, 2, 28, 23, 59, 60), 7);
        // The part begins at 0 and is left at 1, so the second round would fail if games shared
        // their parts.
        EXPECT_EQ(game.part<Shared>().value++, 0);
        EXPECT_EQ(game.clock().dayNumber(), 20260228);
        // 3660 steps are 61 seconds, enough to carry the clock past midnight. 2026 is no leap
        // year, so 1 March follows, while the hour in UTC is 23.
        for (int s = 0; s < 61 * 60; ++s) game.step();
        EXPECT_EQ(game.clock().dayNumber(), 20260301);
        EXPECT_EQ(Clock::utc(game.clock().unixMilliseconds()).hour, 23);
    }
}

}  // namespace

/*
 * Checks the collision space: who is notified of contacts and when, how bodies move against walls
 * and each other, and what searches find. The fixture builds a small game with its own table of
 * which tags meet, and helpers that put triggers, walls and bodies into it. Ears write their
 * notifications into one shared string, which step returns and empties, so a test compares exact
 * texts, order included. Positions follow from sizes and speeds at 60 steps a second.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/space/Body.h"
#include "engine/space/Collider.h"
#include "engine/space/Space.h"

namespace {

std::string heard;  // "a+b a=b a-b": a was notified that b entered, stayed and left

struct Ear : Component {
    std::function<void(Collider&)> then;  // called when something enters

    void onBegin() override { heard += object().name() + "! "; }
    // The note is written before the reaction runs, so it is recorded even if the reaction
    // destroys or hides an object.
    void onEnter(Collider& other) override {
        note('+', other);
        if (then) then(other);
    }
    void onStay(Collider& other) override { note('=', other); }
    void onLeave(Collider& other) override { note('-', other); }
    void note(char what, Collider& other) { heard += object().name() + what + other.object().name() + " "; }
};

struct SpaceTest : testing::Test {
    Game game{std::make_unique<SetClock>(2026, 1, 1)};
    World& world = game.world();
    // A pair meets if either line names the other tag: the line of Shot does not list Hero, yet
    // both sides of such a contact are notified. Walls do not meet walls.
    Space& space =
        game.provide<Space>(std::make_unique<Space>("tag\tmeets\n"
                                                    "Hero\tHero;Shot;Wall\n"
                                                    "Shot\tShot;Wall\n"
                                                    "Wall\t\n"));
    // The string is global and would otherwise carry over from the test before.
    SpaceTest() { heard.clear(); }

    Object& put(std::string_view name, std::string_view tag, vec3 place) {
        Object& object = world.addObject(name);
        object.setTag(tag);
        object.transform().setPosition(place);
        return object;
    }
    /// A trigger of radius 0.5 that records its notifications.
    Ear& ear(std::string_view name, std::string_view tag, vec3 place) {
        Object& object = put(name, tag, place);
        object.add<SphereCollider>().setTrigger(true);
        return object.add<Ear>();
    }
    Object& wall(vec3 place, vec3 size = vec3(1)) {
        Object& object = put("wall", "Wall", place);
        object.add<BoxCollider>().setSize(size);
        return object;
    }
    // The box is 0.8 wide, so a body rests with its centre 0.4 from the face of a wall.
    Body& hero(vec3 place, vec3 velocity = vec3(0)) {
        Object& object = put("hero", "Hero", place);
        object.add<BoxCollider>().setSize(vec3(0.8f));
        Body& body = object.add<Body>();
        body.setVelocity(velocity);
        return body;
    }
    /// The notifications of that many steps.
    std::string step(int count = 1) {
        for (int i = 0; i < count; ++i) game.step();
        return std::exchange(heard, {});
    }
};

TEST_F(SpaceTest, BothSidesAreNotifiedOfEnteringStayingAndLeaving) {
    Ear& a = ear("a", "Hero", {0, 0, 0});
    ear("b", "Shot", {3, 0, 0});
    EXPECT_EQ(step(), "a! b! ");
    a.transform().setPosition({2.5f, 0, 0});
    EXPECT_EQ(step(), "a+b b+a ");
    EXPECT_EQ(step(2), "a=b b=a a=b b=a ");
    // Two radii of 0.5 touch up to a distance of 1; here it is the root of 0.5² + 1.2², which is
    // 1.3.
    a.transform().setPosition({2.5f, 1.2f, 0});  // passes above
    EXPECT_EQ(step(), "a-b b-a ");
    EXPECT_EQ(step(), "");
}

TEST_F(SpaceTest, AnObjectMadeInAStepTouchesFromTheNextStepOn) {
    struct Thrower : Component {
        std::function<void()> shoot;
        void onFixedStep() override {
            // Emptied before the call, so the thrower shoots once.
            if (shoot) std::exchange(shoot, {})();
        }
    };
    ear("a", "Hero", vec3(0));
    world.add<Thrower>("thrower").shoot = [this] { ear("shot", "Shot", vec3(0)); };
    EXPECT_EQ(step(), "a! ");
    EXPECT_EQ(step(), "shot! a+shot shot+a ");
}

TEST_F(SpaceTest, AColliderMovesTurnsAndGrowsWithItsObject) {
    Object& holder = put("holder", "", {10, 0, 0});
    Object& laser = holder.addChild("laser");
    laser.setTag("Wall");
    BoxCollider& beam = laser.add<BoxCollider>();
    beam.setSize({0.2f, 4, 1});
    beam.setCentre({0, 2, 0});
    // Doubling the holder makes the beam 0.4 by 8 by 2, standing from y = 0 to y = 8.
    holder.transform().setScale(2);
    const auto reaches = [&](vec3 place) { return space.isBlocked(place, 0.1f); };
    EXPECT_TRUE(reaches({10, 7.9f, 0}));
    EXPECT_FALSE(reaches({12, 0, 0}));
    laser.transform().setAngles({90, 90, 0});  // lies on the ground, its length along x
    EXPECT_TRUE(reaches({17.9f, 0, 0}));
    EXPECT_FALSE(reaches({18.2f, 0, 0}));
    // Lying down, the beam reaches 0.2 to either side in z and 1 up. The probe's radius of 0.1
    // still leaves it clear at 0.4 and at 1.2.
    EXPECT_FALSE(reaches({14, 0, 0.4f}));
    EXPECT_FALSE(reaches({14, 1.2f, 0}));
    // Turning the parent swings the beam from the x axis to negative z, so its far end is now near
    // z = -8.
    holder.transform().setAngles({0, 90, 0});
    EXPECT_TRUE(reaches({10, 0, -7.9f}));
    beam.setEnabled(false);
    EXPECT_FALSE(reaches({10, 0, -7.9f}));
}

TEST_F(SpaceTest, AnObjectDestroyedInAHookIsNotReportedAgain) {
    Ear& shot = ear("shot", "Shot", vec3(0));
    ear("x", "Shot", {0.9f, 0, 0});
    shot.then = [&](Collider&) { shot.object().destroy(); };
    // x was never notified that the shot came, so it is not notified that it left.
    EXPECT_EQ(step(), "shot! x! shot+x ");
    EXPECT_EQ(step(), "");

    Ear& hero = ear("hero", "Hero", vec3(5));
    ear("y", "Shot", {5.4f, 5, 5});
    // At half size the radius is 0.25. The distance of 0.8 to y then exceeds 0.25 + 0.5, so these
    // two shots do not touch and add no notes.
    ear("z", "Shot", {4.6f, 5, 5}).object().transform().setScale(0.5f);
    hero.then = [&](Collider& other) {
        if (other.object().name() == "y") other.object().hide();
    };
    // y is hidden before its turn, so it hears nothing, while hero, which was told of the arrival,
    // is also told of the end.
    EXPECT_EQ(step(), "hero! y! z! hero+y hero+z z+hero hero-y ");
}

// Disabling or destroying a collider notifies the partner immediately, without a step, and the
// side that ended hears nothing. A new contact, by contrast, waits for the next step.
TEST_F(SpaceTest, TheOtherSideIsNotifiedOfAnEndAtOnce) {
    Ear& a = ear("a", "Hero", vec3(0));
    Ear& b = ear("b", "Shot", vec3(0));
    EXPECT_EQ(step(), "a! b! a+b b+a ");
    b.object().get<Collider>()->setEnabled(false);
    EXPECT_EQ(std::exchange(heard, {}), "a-b ");
    EXPECT_EQ(step(), "");
    b.object().get<Collider>()->setEnabled(true);
    EXPECT_EQ(step(), "a+b b+a ");
    a.object().destroy();
    EXPECT_EQ(std::exchange(heard, {}), "b-a ");
    EXPECT_EQ(step(), "");
}

TEST_F(SpaceTest, HooksMayMakeAndDestroyObjects) {
    int made = 0;
    // Each child gets a copy of this reaction, so contacts breed further contacts in the middle of
    // notifications. The counter ends the growth after 50.
    std::function<void(Collider&)> split = [&](Collider& other) {
        if (++made > 50) return;
        ear("child", "Shot", other.transform().position()).then = split;
        other.object().destroy();
    };
    for (int i = 0; i < 6; ++i) ear("shot", "Shot", {0.3f * static_cast<float>(i), 0, 0}).then = split;
    step(30);
    EXPECT_GT(made, 50);
}

TEST_F(SpaceTest, ABodyStopsAtAWallAndSlidesAlong) {
    for (int i = -10; i <= 10; ++i) wall({i, 0, 2});  // the joints between the blocks must not be felt
    Body& body = hero({-5, 0, 0}, {3, 0, 3});
    step(60);
    // 60 steps are one second: -5 + 3 = -2, so the wall takes nothing from the motion along it. In
    // z the face at 1.5 less 0.4 gives 1.1.
    EXPECT_NEAR(body.transform().position().x, -2, 0.01f);
    EXPECT_NEAR(body.transform().position().z, 1.1f, 0.01f);
    step(60);
    EXPECT_NEAR(body.transform().position().x, 1, 0.01f);
    EXPECT_NEAR(body.transform().position().z, 1.1f, 0.01f);
    wall({5, 0, 1}, {1, 1, 3});
    step(120);  // into the corner
    // The block's face is at 5 - 0.5 = 4.5, which stops the centre at 4.1.
    EXPECT_NEAR(body.transform().position().x, 4.1f, 0.01f);
    EXPECT_NEAR(body.transform().position().z, 1.1f, 0.01f);
}

TEST_F(SpaceTest, NobodySqueezesIntoAGapThatIsTooNarrow) {
    wall({-1, 0, 2}, {1.25f, 1, 2});  // a gap of 0.75 for a body that is 0.8 wide
    wall({1, 0, 2}, {1.25f, 1, 2});
    Body& body = hero({0, 0, 0}, {0, 0, 5});
    step(60);
    // The front faces are at z = 1, so the body stops at 1 - 0.4 = 0.6 although its centre points
    // into the gap.
    EXPECT_NEAR(body.transform().position().z, 0.6f, 0.03f);
    body.setVelocity({5, 0, 5});
    step(60);
    EXPECT_GT(body.transform().position().z, 3) << "it slides past, and around the corner";
}

TEST_F(SpaceTest, ABodyPlacedInsideAWallIsPushedOut) {
    wall(vec3(0), {4, 1, 2});
    Body& body = hero({0.5f, 0, 0.8f});
    Object& obstacle = body.object().addChild("feet");
    obstacle.setTag("Hero");
    obstacle.add<SphereCollider>().setRadius(0.6f);  // the widest collider counts
    step(3);
    // The wall ends at z = 1 and the feet have radius 0.6, hence 1.6. Once they are a trigger they
    // no longer hold the body off, and the box alone gives 1.4.
    EXPECT_NEAR(body.transform().position().z, 1.6f, 0.01f);
    EXPECT_NEAR(body.transform().position().x, 0.5f, 0.01f);
    obstacle.get<Collider>()->setTrigger(true);
    body.transform().setPosition({0.5f, 0, 0.8f});
    step(3);
    EXPECT_NEAR(body.transform().position().z, 1.4f, 0.01f);
}

TEST_F(SpaceTest, BodiesPushEachOtherButNotWalls) {
    Object& block = wall({0, 0, 0});
    Body& left = hero({-2, 0, 0}, {2, 0, 0});
    Body& right = hero({3, 0, 0}, {-2, 0, 0});
    step(120);
    // Half a block and half a body make 0.5 + 0.4 = 0.9. With the block gone, the two bodies press
    // together until their centres are 0.8 apart.
    EXPECT_NEAR(left.transform().position().x, -0.9f, 0.01f);
    EXPECT_NEAR(right.transform().position().x, 0.9f, 0.01f);
    block.destroy();
    step(60);
    EXPECT_NEAR(right.transform().position().x - left.transform().position().x, 0.8f, 0.05f);
}

TEST_F(SpaceTest, AFastBodyDoesNotPassAWall) {
    wall({50, 0, 0}, {0.1f, 1, 9});
    // The body covers 10 units a step and the wall is 0.1 thick, so comparing end positions alone
    // would miss it. It must stop at 50 - 0.05 - 0.4 = 49.55.
    Body& body = hero(vec3(0), {600, 0, 0});
    step(30);
    EXPECT_NEAR(body.transform().position().x, 49.55f, 0.01f);
}

TEST_F(SpaceTest, FindsObjectsEvenBeforeTheFirstStep) {
    wall({4, 0, 0});
    hero({2, 0, 0});
    ear("shot", "Shot", {1, 0, 0});
    const auto names = [](const std::vector<Collider*>& all) {
        std::string text;
        for (const Collider* one : all) text += one->object().name() + " ";
        return text;
    };
    EXPECT_EQ(names(space.touching(Shape::sphere({2.5f, 0, 0}, 1.2f))), "hero shot wall ");
    // Turned by 90 degrees, the long side lies along z and the box covers x from 2.25 to 2.35,
    // within the hero alone. Unturned it would reach the shot as well.
    EXPECT_EQ(names(space.touching(Shape::box({2.3f, 0, 0}, {2.4f, 1, 0.1f}, 90))), "hero ");
    // With a tag given, only colliders that meet this tag are found, so the wall drops out.
    EXPECT_EQ(names(space.touching(Shape::sphere({2.5f, 0, 0}, 1.2f), "Wall")), "hero shot ");
    EXPECT_TRUE(space.isBlocked({2.5f, 0, 0.5f}, 0.3f));
    // Just the shot is here, and a trigger does not block. For the same reason the ray below
    // passes it and hits the hero's face at 2 - 0.4 = 1.6.
    EXPECT_FALSE(space.isBlocked({1, 0, 0}, 0.3f));

    const auto seen = space.firstSolid(vec3(0), {10, 0, 0});
    ASSERT_TRUE(seen);
    EXPECT_EQ(seen->collider->tag(), "Hero");
    EXPECT_NEAR(seen->distance, 1.6f, 0.001f);
    EXPECT_NEAR(seen->point.x, 1.6f, 0.001f);
    EXPECT_EQ(seen->normal, vec3(-1, 0, 0));
    EXPECT_EQ(space.firstSolid({2, 0, 0}, {10, 0, 0})->collider->tag(), "Wall") << "the hero within whom it begins";
    // One ray passes beside the hero and the wall, the other above them.
    EXPECT_FALSE(space.firstSolid({0, 0, 1}, {10, 0, 1}));
    EXPECT_FALSE(space.firstSolid({0, 0.8f, 0}, {10, 0.8f, 0}));
}

TEST(SpaceTable, IsSoundAndMissingTagsAreReported) {
    Game game;
    FaultCatcher faults;
    game.part<Space>();
    EXPECT_EQ(faults.all(), "");
    // The second line names a tag that has no line of its own, which is to be reported with the
    // line's number.
    Space odd("tag\tmeets\nHero\tWal\n");
    for (const char* name : {"stone", "another"}) game.world().add<BoxCollider>(name);
    game.step();
    EXPECT_NE(faults.all().find("2: no line is for the tag 'Wal'"), std::string::npos) << faults.all();
    EXPECT_NE(faults.all().find("'stone' touches nothing"), std::string::npos) << faults.all();
    EXPECT_EQ(faults.all().find("'another'"), std::string::npos) << "one is enough: " << faults.all();
}

TEST_F(SpaceTest, APushDiesAwayAndEndsAtWalls) {
    Body& body = hero(vec3(0), {0, 0, 0.6f});
    // The vector is the whole way, spread over 7 steps in shares of 7, 6, 5 and so on out of 28.
    // The first step covers 2.8 * 7 / 28 = 0.7, and the eighth adds nothing.
    body.push({2.8f, 0, 0}, 7.0f / 60);
    for (const float way : {0.7f, 0.6f, 0.5f, 0.4f, 0.3f, 0.2f, 0.1f, 0.0f}) {
        const float before = body.transform().position().x;
        EXPECT_EQ(body.isPushed(), way > 0);
        step();
        EXPECT_NEAR(body.transform().position().x - before, way, 1e-5f);
    }
    // The body's own velocity goes on during the push: 8 steps of 0.6 / 60 make 0.08.
    EXPECT_NEAR(body.transform().position().z, 0.08f, 1e-5f);

    wall({5, 0, 0});
    step();
    body.push({100, 0, 0}, 0.1f);
    step(10);
    EXPECT_NEAR(body.transform().position().x, 4.1f, 0.01f);
}

TEST_F(SpaceTest, AShotIgnoresOnlyItsShooter) {
    Body& shooter = hero(vec3(0));
    Object& shield = shooter.object().addChild("shield");
    shield.setTag("Hero");
    shield.add<SphereCollider>().setTrigger(true);
    Ear& shot = ear("shot", "Shot", vec3(0));
    // Ignoring the body covers the colliders of its children too, so the shield at the same place
    // causes no note either.
    shot.object().get<SphereCollider>()->ignore(shooter);
    EXPECT_EQ(step(3), "shot! ");
    hero({3, 0, 0}).object().setName("other");
    shot.transform().setPosition({3, 0, 0});
    EXPECT_EQ(step(), "shot+other ");

    shooter.object().hide();
    hero({6, 0, 0}).object().setName("next");  // may reuse the hidden shooter's slot in the space
    shot.transform().setPosition({6, 0, 0});
    // What was ignored belongs to the shooter and must not pass to a body that comes after it.
    EXPECT_EQ(step(), "shot-other shot+next ");
}

}  // namespace

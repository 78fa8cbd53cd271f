/*
 * Checks how heroes run, slide along walls and hop over them, and finally lets ten of them run
 * about at random in an arena full of walls. The tests steer with run() and stand(), let time pass
 * and compare places. A hero with ordinary legs covers 5 units a second, on which many of the
 * expected numbers rest.
 */
#include "engine/space/contacts/Shape.h"
#include "game/hero/Fall.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/look/Look.h"
#include "tests/unit/hero/Heroes.h"

struct LegsTest : Heroes {};

/// How deep a hero's feet are in any wall.
static float depthIn(const Shape& feet, std::span<const Shape> walls) {
    float deepest = 0;
    for (const Shape& wall : walls) {
        const vec2 apart = glm::abs(wall.centre - feet.centre), touching = wall.reach() + feet.reach();
        if (apart.x > touching.x || apart.y > touching.y) continue;  // rules out nearly all walls cheaply
        if (const auto lying = overlap(feet, wall)) deepest = std::max(deepest, lying->depth);
    }
    return deepest;
}

TEST_F(LegsTest, RunsAtFullSpeedHoweverFarTheStickLeans) {
    PlayerEvent& one = hero();
    const auto runs = [&](vec2 way) {
        // All runs share one hero, so each has to begin at the origin again.
        one.transform().setPosition({0, PlayerEvent::playerY, 0});
        const bool answer = one.legs().run(way);
        wait(1);
        const vec3 place = one.transform().position();
        EXPECT_EQ(answer, one.legs().isMoving());
        return vec2(place.x, place.z);
    };
    // The stick leans by 0.5 only, yet the hero covers the full 5 units: 3 along x and 4 along z.
    EXPECT_NEAR(glm::distance(runs({0.3f, 0.4f}), {3, 4}), 0, 0.01f);
    // A lean below 0.15 does not count. The hero was still running from the call before, so such a
    // lean also has to stop it.
    EXPECT_EQ(runs({0, 0.149f}), vec2(0));
    EXPECT_NEAR(runs({0, 0.15f}).y, 5, 0.01f);
    one.legs().drifts = true;
    one.legs().stand();
    wait(1);
    // 5 units from the last run and 5 more after stand().
    EXPECT_NEAR(one.transform().position().z, 10, 0.1f) << "it goes on the way it ran";
}

TEST_F(LegsTest, SlidesAlongWallsAtEveryAngle) {
    for (const float angle : {0.0f, 7.0f, 30.0f, 45.0f, 60.0f, 83.0f, 90.0f, 135.0f}) {
        // Reaches 15 units to each side, so nobody gets around its end within the 1.5 seconds of a
        // run.
        Object& barrier = wall({0, 3}, {30, 1}, angle);
        for (const float turn : {-60.0f, -20.0f, 20.0f, 60.0f}) {  // degrees off the way straight into the wall
            const vec3 along = barrier.transform().right(), into = barrier.transform().forward();
            // Two units in front of the middle of the wall, whatever its angle.
            PlayerEvent& one = hero({-2 * into.x, 3 - 2 * into.z});
            const vec3 way = glm::angleAxis(glm::radians(turn), vec3(0, 1, 0)) * into;
            one.legs().run({way.x, way.z});
            // Time to reach the wall: even at 60 degrees the hero comes nearer by 5 * 0.5 = 2.5
            // units a second.
            wait(1);
            const vec3 before = one.transform().position();
            wait(0.5f);
            // In half a second the hero could run 2.5 units, and it keeps the part of them that
            // points along the wall: at 60 degrees about 2.17.
            EXPECT_NEAR(glm::dot(one.transform().position() - before, along), 2.5f * glm::dot(way, along), 0.05f)
                << "wall at " << angle << ", way at " << turn;
            one.object().destroy();
        }
        barrier.destroy();
    }
}

TEST_F(LegsTest, HopsOverWallsButNotOverTrees) {
    // Covers x from 2.4 to 3.6. A hero 0.8 wide is stopped with its centre at 2.
    wall({3, 0}, {1.2f, 6}).setTag("Wall");
    const auto runs = [&](vec2 from, vec2 way, bool hops) {
        PlayerEvent& one = hero(from);
        if (hops) one.legs().setThroughWall();
        one.legs().run(way);
        wait(1);
        const vec3 place = one.transform().position();
        one.object().destroy();
        return place;
    };
    EXPECT_LT(runs({1, 0}, {1, 0}, false).x, 2.1f);
    EXPECT_GT(runs({1, 0}, {1, 0}, true).x, 5);
    EXPECT_LT(runs({5, 0}, {-1, 0.4f}, true).x, 1);
    // The hero leans only slightly towards the wall, which is not enough for a hop.
    EXPECT_NEAR(runs({1.95f, -2}, {0.1f, 1}, true).x, 2, 0.1f) << "it only runs along the wall";
    // This one keeps the tag "Walls" and cannot be hopped over. It begins at 5.4, so a gap of 1.8
    // is left to land in, and the hero stops at about 5.
    wall({6, 0}, {1.2f, 6});
    EXPECT_GT(runs({1, 0}, {1, 0}, true).x, 4) << "there is room between both";
    EXPECT_LT(runs({1, 0}, {1, 0}, true).x, 5.1f);
    // The block covers 4.1 to 4.9 and leaves 0.5 on either side of it, too little for a body 0.8
    // wide.
    wall({4.5f, 0}, {0.8f, 0.8f});
    EXPECT_LT(runs({1, 0}, {1, 0}, true).x, 2.1f) << "no room behind";
}

TEST_F(LegsTest, NobodyEndsUpInAWallOrOutsideTheArena) {
    Random& chance = game.random();
    std::vector<Shape> walls;
    const auto build = [&](vec2 place, vec2 size, float angle) {
        Object& made = wall(place, size, angle);
        if (size.x <= 1) made.setTag("Wall");  // some heroes hop over walls with this tag
        walls.push_back(made.get<Collider>()->shape());
    };
    for (int i = 0; i < 60; ++i)  // at any angle, also across each other and over the edge
        build({chance.real(-20, 20), chance.real(-20, 20)}, {chance.real(0.5f, 1), chance.real(1, 6)},
              chance.real(0, 180));
    // These walls begin at 20, the edge of the arena, and are long enough to close the corners.
    for (const float side : {-1.0f, 1.0f}) {  // the rim of the arena
        build({side * 21, 0}, {2, 44}, 0);
        build({0, side * 21}, {44, 2}, 0);
    }
    struct Walker {
        PlayerEvent* hero;
        const Collider* feet;
        vec3 start{0};
    };
    std::vector<Walker> all;
    constexpr std::size_t walkers = 10;
    while (all.size() < walkers) {
        const vec3 start{chance.real(-19, 19), PlayerEvent::playerY, chance.real(-19, 19)};
        // Draws another place if a box of 1.4 would touch a wall there. The largest hero, at scale
        // 1.7, is about 1.36 wide and still fits.
        if (depthIn(Shape::box(start, vec3(1.4f)), walls) > 0) continue;
        PlayerEvent& one = hero({start.x, start.z});
        one.setPlayerScale(1 + 0.7f * static_cast<float>(all.size()) / (walkers - 1));
        // The heroes 0, 3, 6 and 9 can hop.
        if (all.size() % 3 == 0) one.legs().setThroughWall();
        all.push_back({&one, &one.object().at<BoxCollider>("box_obstacle"), start});
    }

    float deepest = 0, farthest = 0, longest = 0;
    // Counts the steps of single heroes: ten for each frame, so 10'000 frames in all.
    for (std::size_t steps = 0; steps < 100'000; steps += walkers) {
        for (const auto& [one, feet, start] : all) {
            if (chance.chance(0.05f)) one->legs().run({chance.real(-1, 1), chance.real(-1, 1)});
            // Now and then up to 7.5 * 8 = 60 units a second, so that one frame carries a hero
            // far.
            if (chance.chance(0.02f)) one->now.moveSpeed = chance.real(1, 7.5f) * (chance.chance(0.1f) ? 8.0f : 1.0f);
            if (chance.chance(0.01f)) one->fall().Hitted(chance.real(0, 360), chance.real(0, 4));
        }
        game.step();
        for (const auto& [one, feet, start] : all) {
            const vec3 place = one->transform().position();
            if (feet->tag() == "HeroBody")
                deepest = std::max(deepest, depthIn(feet->shape(), walls));  // unless the hero is in the air
            farthest = std::max({farthest, std::abs(place.x), std::abs(place.z)});
            // Without this the test would also pass if everyone stood still.
            longest = std::max(longest, glm::distance(place, start));
        }
    }
    EXPECT_LT(deepest, 0.05f);
    EXPECT_LE(farthest, 20);
    EXPECT_GT(longest, 15) << "they got about";
}

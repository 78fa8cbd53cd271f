#include "engine/space/contacts/Shape.h"
#include "game/hero/Fall.h"
#include "game/hero/Legs.h"
#include "game/hero/Look.h"
#include "tests/unit/hero/Heroes.h"

struct LegsTest : Heroes {};

/// How deep a hero's feet are in any wall.
static float depthIn(const PlayerEvent& hero, std::span<Object* const> walls) {
    const Shape feet = hero.object().at<BoxCollider>("box_obstacle").shape();
    float deepest = 0;
    for (const Object* wall : walls)
        if (const auto lying = overlap(feet, wall->get<Collider>()->shape())) deepest = std::max(deepest, lying->depth);
    return deepest;
}

TEST_F(LegsTest, RunsAtFullSpeedHoweverFarTheStickLeans) {
    PlayerEvent& one = hero();
    const auto runs = [&](vec2 way) {
        one.transform().setPosition({0, PlayerEvent::playerY, 0});
        const bool answer = one.legs().run(way);
        wait(1);
        const vec3 place = one.transform().position();
        EXPECT_EQ(answer, one.legs().isMoving());
        return vec2(place.x, place.z);
    };
    EXPECT_NEAR(glm::distance(runs({0.3f, 0.4f}), {3, 4}), 0, 0.01f);
    EXPECT_EQ(runs({0, 0.149f}), vec2(0));
    EXPECT_NEAR(runs({0, 0.15f}).y, 5, 0.01f);
    one.legs().drifts = true;
    one.legs().stand();
    wait(1);
    EXPECT_NEAR(one.transform().position().z, 10, 0.1f) << "it goes on the way it ran";
}

TEST_F(LegsTest, SlidesAlongWallsAtEveryAngle) {
    for (const float angle : {0.0f, 7.0f, 30.0f, 45.0f, 60.0f, 83.0f, 90.0f, 135.0f}) {
        Object& barrier = wall({0, 3}, {30, 1}, angle);
        for (const float turn : {-60.0f, -20.0f, 20.0f, 60.0f}) {  // between its way and that into the wall
            const vec3 along = barrier.transform().right(), into = barrier.transform().forward();
            PlayerEvent& one = hero({-2 * into.x, 3 - 2 * into.z});
            const vec3 way = glm::angleAxis(glm::radians(turn), vec3(0, 1, 0)) * into;
            one.legs().run({way.x, way.z});
            wait(1);
            const vec3 before = one.transform().position();
            wait(0.5f);
            EXPECT_NEAR(glm::dot(one.transform().position() - before, along), 2.5f * glm::dot(way, along), 0.05f)
                << "wall at " << angle << ", way at " << turn;
            one.object().destroy();
        }
        barrier.destroy();
    }
}

TEST_F(LegsTest, NobodyEverEndsInAWallOrOutsideTheArena) {
    Random& chance = game.random();
    std::vector<Object*> walls;
    for (int i = 0; i < 60; ++i)  // at every angle, also across each other and over the edge
        walls.push_back(&wall({chance.real(-20, 20), chance.real(-20, 20)}, {chance.real(0.5f, 1), chance.real(1, 6)},
                              chance.real(0, 180)));
    for (const float side : {-1.0f, 1.0f}) {  // the rim
        walls.push_back(&wall({side * 21, 0}, {2, 44}));
        walls.push_back(&wall({0, side * 21}, {44, 2}));
    }
    std::vector<PlayerEvent*> all;
    for (const float scale : {1.0f, 1.2f, 1.4f, 1.7f}) {
        all.push_back(&hero({chance.real(-19, 19), chance.real(-19, 19)}));
        all.back()->setPlayerScale(scale);
    }
    wait(2);  // who appeared in a wall has come out

    float deepest = 0, farthest = 0, longest = 0;
    for (int step = 0; step < 100'000; ++step) {
        for (PlayerEvent* one : all) {
            if (chance.chance(0.05f)) one->legs().run({chance.real(-1, 1), chance.real(-1, 1)});
            if (chance.chance(0.02f)) one->now.moveSpeed = chance.real(1, 7.5f) * (chance.chance(0.1f) ? 8.0f : 1.0f);
            if (chance.chance(0.01f)) one->fall().Hitted(chance.real(0, 360), chance.real(0, 4));
        }
        game.step();
        for (const PlayerEvent* one : all) {
            const vec3 place = one->transform().position();
            deepest = std::max(deepest, depthIn(*one, walls));
            farthest = std::max({farthest, std::abs(place.x), std::abs(place.z)});
        }
        longest = std::max(longest, glm::length(all[0]->transform().position()));
    }
    EXPECT_LT(deepest, 0.05f);
    EXPECT_LE(farthest, 20);
    EXPECT_GT(longest, 15) << "they got about";
}

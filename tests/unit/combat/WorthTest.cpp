#include "tests/unit/combat/Fights.h"

namespace {

/// What skills take from a rival each second. assets/CSV/README.md has the formulas behind these figures.
struct WorthTest : Fights {
    PlayerEvent& undying(vec2 place) {
        PlayerEvent& made = fighter({}, place);
        made.health().setMaxHP(1e6f);
        made.health().setHP(1e6f);
        made.fall().canHitBack = false;
        return made;
    }
    /// Aims and lets go as fast as a player can, at a rival who stands still straight ahead.
    float shooting(const std::vector<int>& skills, float away) {
        constexpr int seconds = 20;
        arena.destroyChildren();
        game.step();
        const PlayerEvent &own = fighter(skills, vec2(0), ePlayer), &rival = undying({away, 0});
        Attack& attack = own.attack();
        const double aiming = attack.attackType == EAttackType::eXuliActive ? attack.xuliTime + 0.1 : 0.1;
        double since = 0;
        for (int step = 0; step < seconds * Game::stepsPerSecond; ++step, game.step())
            if (!attack.isHeld() && attack.isReady()) {
                attack.press({1, 0});
                since = game.time();
            } else if (attack.isHeld() && game.time() - since > aiming) {
                attack.release();
            }
        return lost(rival) / seconds;
    }
};

TEST_F(WorthTest, NoFurtherShotSparesARivalStraightAhead) {
    for (const float away : {1.5f, 3.0f, 5.5f}) {
        const float bow = shooting({}, away);
        for (const std::vector<int>& skills : {std::vector{1}, {1, 103}, {1, 103, 104}, {1, 103, 104, 105}, {52}, {91}})
            EXPECT_GT(shooting(skills, away), 1.4f * bow) << skills.size() << " from " << skills[0] << " at " << away;
    }
}

TEST_F(WorthTest, NoWeaponThatIsAimedNeedsTwiceAsLongAsTheBow) {
    const float bow = shooting({}, 3);
    for (const int weapon : {9, 10, 11, 12, 13, 15, 35, 36, 37, 38, 39, 131, 138, 159, 177, 184, 185, 189})
        EXPECT_GT(shooting({weapon}, 3), bow / 2) << weapon;
}

TEST_F(WorthTest, EveryPetHurtsARivalWhoRunsAbout) {
    constexpr int seconds = 200, often = 40;  // steps between two turns
    constexpr float reach = 6, speed = 5, least = 2, most = 8;
    for (const int pet : {41, 42, 43, 44, 45, 46, 47, 95}) {
        arena.destroyChildren();
        game.step();
        const PlayerEvent &own = fighter({pet}, vec2(0), ePlayer), &rival = undying({4, 0});
        vec2 way{0, 1};
        for (int step = 0; step < seconds * Game::stepsPerSecond; ++step, game.step()) {
            const vec2 place(rival.transform().position().x, rival.transform().position().z);
            if (step % often == 0) {
                way = {game.random().real(-1, 1), game.random().real(-1, 1)};
                own.attack().lean(place);
                own.arrows().fired();
            }
            if (glm::length(place) > reach) way = -place / reach;
            rival.transform().setPosition(rival.transform().position() +
                                          vec3(way.x, 0, way.y) * speed * Game::stepTime);
        }
        EXPECT_GT(lost(rival) / seconds, least) << pet;
        EXPECT_LT(lost(rival) / seconds, most) << pet;
    }
}

}  // namespace

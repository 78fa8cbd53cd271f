/*
 * Measures damage per second in long simulated fights and compares it with that of a hero without
 * skills or with fixed limits. shooting presses and releases as soon as it can against a rival who
 * stands still, and hunting attacks at a fixed beat while the rival runs about. Both clear the
 * arena, make a new pair, step the game and divide the lost health by the time.
 */
#include "tests/unit/combat/Fights.h"

namespace {

/// What skills take from a rival each second. assets/CSV/README.md has the formulas behind these figures.
struct WorthTest : Fights {
    // A million health is far more than the measured fights take, and as the rival is not hit
    // back, it stays where the test puts it. The maximum is raised before the health.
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
        // Weapons charged by holding are held for their full charging time and a little more,
        // others for just 0.1 seconds.
        const double aiming = attack.attackType == EAttackType::eXuliActive ? attack.xuliTime + 0.1 : 0.1;
        double since = 0;
        // A step presses or releases but does not do both, so the aim is held over the steps in
        // between.
        for (int step = 0; step < seconds * Game::stepsPerSecond; ++step, game.step())
            if (!attack.isHeld() && attack.isReady()) {
                attack.press({1, 0});
                since = game.time();
            } else if (attack.isHeld() && game.time() - since > aiming) {
                attack.release();
            }
        return lost(rival) / seconds;
    }
    /// The same of a rival who runs about within 6 units. The hero fires every 40 steps, or only lets its pets shoot.
    float hunting(const std::vector<int>& skills, bool fires) {
        constexpr int seconds = 200, often = 40;
        constexpr float reach = 6, speed = 5;
        arena.destroyChildren();
        game.step();
        const PlayerEvent &own = fighter(skills, vec2(0), ePlayer), &rival = undying({4, 0});
        vec2 way{0, 1};
        for (int step = 0; step < seconds * Game::stepsPerSecond; ++step, game.step()) {
            const vec2 place(rival.transform().position().x, rival.transform().position().z);
            if (step % often == 0) {
                // Both parts are random, so the speed varies from near 0 to about 7, which is 5
                // times the root of 2.
                way = {game.random().real(-1, 1), game.random().real(-1, 1)};
                // The hero stands at the origin, so the rival's place is also the direction to aim
                // in.
                own.attack().lean(place);
                // fired only signals an attack, which the pets answer, so none of the damage is
                // from the hero's own weapon.
                fires ? own.arrows().fire() : own.arrows().fired();
            }
            // Turns the rival back to the middle once it is too far out; at x 6.1 way.x becomes
            // about -1.
            if (glm::length(place) > reach) way = -place / reach;
            rival.transform().setPosition(rival.transform().position() +
                                          vec3(way.x, 0, way.y) * speed * Game::stepTime);
        }
        return lost(rival) / seconds;
    }
};

TEST_F(WorthTest, EveryFanIsBetterThanASingleShot) {
    const float bow = hunting({}, true);
    for (const std::vector<int>& skills : {std::vector<int>{Arrow_Forward},
                                           {Arrow_Forward, Arrow_Forwardd1},
                                           {Arrow_Forward, Arrow_Forwardd1, Arrow_Forwardd2},
                                           {Arrow_Forward, Arrow_Forwardd1, Arrow_Forwardd2, Arrow_Forwardd3},
                                           {Barrage_ForwardTribble},
                                           {Barrage_ForwardFour}})
        EXPECT_GT(hunting(skills, true), 1.2f * bow) << skills.size() << " from " << skills[0];
}

TEST_F(WorthTest, NoWeaponThatIsAimedNeedsTwiceAsLongAsTheBow) {
    const float bow = shooting({}, 3);
    for (const int weapon :
         {Change_LaserCannon, Change_BigArrow, Change_Track, Change_Sputter, Change_Radial, Change_Boomerang,
          Change_FireBall, Change_Sickle, Change_Shuriken, Change_Wave, Change_Dumbbell, Change_BigLascon,
          Change_Electric, Change_Javelin, Change_Crescent, Change_BlowArrow, Change_ElectricBall, Change_SnowBall})
        EXPECT_GT(shooting({weapon}, 3), bow / 2) << weapon;
}

TEST_F(WorthTest, EveryPetHurtsARivalWhoRunsAbout) {
    // Over the 200 seconds of hunting, these limits mean between 400 and 1600 lost health.
    constexpr float least = 2, most = 8;
    for (const int pet : {Pet_DirectionSameBaby, Pet_TrackBaby, Pet_ObliqueBaby, Pet_Shuriken, Pet_LaserCannonBaby,
                          Pet_SickleBaby, Pet_BoomerangBaby, Pet_BombCircle}) {
        const float worth = hunting({pet}, false);
        EXPECT_GT(worth, least) << pet;
        EXPECT_LT(worth, most) << pet;
    }
}

}  // namespace

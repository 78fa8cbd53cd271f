/*
 * Fires heroes' weapons in a simulated arena and checks the flights: where shots start and end,
 * how walls, path skills and homing steer them, and whom they hurt. A test places walls, targets
 * and a fighter, fires, then advances the game with wait() or step by step and reads shots() or
 * the health a target has lost. FlightTest measures single flights, while PathTest records an
 * attack's path and repeats the attack with a rival on it. Heroes and walls stay in the arena
 * until destroyed, so loops over cases often clear it between rounds.
 */
#include "engine/widget/Sprite.h"
#include "tests/unit/combat/Fights.h"

struct FlightTest : Fights {
    /// How far to the right the shots of a hero at the left flew, and how long the last of them lasted.
    struct Way {
        // Lies left of the hero at x = -8, so the first shot seen replaces it.
        float farthest = -20;
        float seconds = 0;
    };
    // Fires once and steps until nothing flies or the longest time is over. Positions are read
    // before each step, so the place reached in the step that ends a shot is not counted. The
    // fighter stays behind afterwards.
    Way fly(const std::vector<int>& skills, float longest = 4) {
        fighter(skills, {-8, 0}).arrows().fire();
        Way way;
        for (; way.seconds < longest; way.seconds += Game::stepTime) {
            const auto flying = shots();
            if (flying.empty()) break;
            for (const Shot* shot : flying) way.farthest = std::max(way.farthest, shot->transform().worldPosition().x);
            game.step();
        }
        return way;
    }
    // Throws when nothing flies, so a shot that ends too early fails the test.
    Shot& first() { return *shots().at(0); }
};

TEST_F(FlightTest, WhatLiesOnTheGroundStaysThereWhateverPathsItsHeroKnows) {
    for (const int weapon : {Change_Trap, Change_Radial}) {
        PlayerEvent& one = fighter({Trajectory_Around, weapon});
        one.arrows().fire();
        game.step();
        // The hero of the round before is still here with its shot, so the newest entry is the one
        // to take.
        const Shot& lying = *shots().back();
        const vec3 place = lying.transform().worldPosition();
        // No step follows, so this shows whether the shot hangs on the hero's transform: a child
        // would move along at once.
        one.transform().setPosition({5, PlayerEvent::playerY, 5});
        EXPECT_EQ(lying.transform().worldPosition(), place) << weapon;
    }
}

TEST_F(FlightTest, TheAimLineEndsWhereABeamEnds) {
    constexpr int fox = 1, pixel = 202;
    for (const auto& [skin, size] : {std::pair{fox, TYPE_END},
                                     {pixel, TYPE_END},
                                     {fox, ArenaLow_BigArrow},
                                     {fox, Scale_Big2Small},
                                     {fox, Scale_Small2Big}}) {
        PlayerEvent& own = hero({}, skin, ePlayer);
        for (const int skill : {size, Change_BigLascon}) own.skills().switchSkillType(skill, ELearnSkillType::eLevel);
        own.attack().press({1, 0});
        game.step();
        const float line = own.object().at<Sprite>("jiantou/line").size().y;
        own.arrows().fire();
        const Shot& beam = *shots().back();
        const float length = 6 * beam.transform().scale().y;  // its template has 6 units
        // The line starts at the hero but the beam in front of it, so the beam's offset is added
        // to its length.
        EXPECT_NEAR(line, beam.transform().worldPosition().x - own.transform().position().x + length, 0.01f)
            << skin << " with skill " << size;
    }
}

TEST_F(FlightTest, EachWeaponEndsInItsOwnWay) {
    struct Case {
        std::vector<int> skills;
        float farthest, seconds;
    };
    // Shots start at x = -7, a unit in front of their hero, and have a range of 6.
    for (const auto& [skills, farthest, seconds] : {
             // The plain shot flies from -7 to -7 + 6 = -1 in 0.2 seconds, about 30 units a
             // second. The boomerang gets as far but also needs time to return, and the laser's
             // position stays at its start.
             Case{{}, -1, 0.2f},
             Case{{Change_Boomerang}, -1, 0.87f},
             Case{{Change_Cross}, -4, 0.1f},
             Case{{Change_LaserCannon}, -7, 0.5f},
             Case{{Change_BombCircle}, -0.4f, 0.73f},
             Case{{ChangeTop_gift}, -5.2f, 0.23f},
         }) {
        const Way way = fly(skills);
        EXPECT_NEAR(way.farthest, farthest, 0.55f) << (skills.empty() ? 0 : skills[0]);
        EXPECT_NEAR(way.seconds, seconds, 0.06f) << (skills.empty() ? 0 : skills[0]);
        arena.destroyChildren();
    }
}

TEST_F(FlightTest, AGrownHeroReachesNoFartherThanASmallOne) {
    struct Case {
        std::vector<int> skills;
        float farthest;  // where a rival can stand and still be hit
    };
    // Measured from a hero at 0: a plain shot has to hurt a rival at 7.6 and miss one at 7.8,
    // whichever size the hero has.
    for (const auto& [skills, farthest] : {
             Case{{}, 7.6f},
             Case{{Change_LaserCannon}, 7.3f},
             Case{{Change_Boomerang}, 7.9f},
             Case{{Change_BombCircle}, 9.4f},
             Case{{Change_Trap}, 2.7f},
         })
        for (const float size : {1.0f, PlayerEvent::largestScale})
            for (const float beyond : {0.0f, 0.2f}) {
                PlayerEvent &one = fighter(skills), &rival = target({farthest + beyond, 0});
                one.setPlayerScale(size);
                one.arrows().fire();
                wait(1);
                EXPECT_EQ(lost(rival) > 0, beyond == 0) << (skills.empty() ? 0 : skills[0]) << " of size " << size;
                arena.destroyChildren();
            }
}

TEST_F(FlightTest, WallsStopShotsReflectThemOrLetThemThrough) {
    // The wall covers x from -4.5 to -3.5. An unhindered shot gets to -1, so an end before -3.5
    // means it was stopped, and one beyond -2 that it passed.
    wall({-4, 0}, {1, 8});
    EXPECT_LT(fly({}).farthest, -3.5f) << "it sticks";
    arena.destroyChildren();
    wall({-4, 0}, {1, 8});
    EXPECT_GT(fly({Special_ArrowThrough}).farthest, -2);
    arena.destroyChildren();
    wall({-4, 0}, {1, 8});
    fighter({Special_ReboundWall}, {-8, 0}).arrows().fire();
    // The wall is 2.5 units from the start, about 0.08 seconds at 30 units a second, and the range
    // lasts 0.2. At 0.15 the shot is on its way back.
    wait(0.15f);
    EXPECT_NEAR(first().heading(), 270, 0.1f) << "it comes back";
    // The bounce must not give the full range back.
    EXPECT_LT(first().range, 6);
    arena.destroyChildren();
    wall({-4, 0}, {1, 8});
    PlayerEvent& diagonal = fighter({Special_ReboundWall}, {-8, -2});
    // Heading is 90 plus this angle, here 45. The wall turns the sideways part around and keeps
    // the other, which gives 360 - 45 = 315.
    diagonal.look().body().transform().setAngles({0, -45, 0});
    diagonal.arrows().fire();
    wait(0.2f);
    EXPECT_NEAR(first().heading(), 315, 0.1f) << "as a ball would";
}

TEST_F(FlightTest, NoBouncingShotEscapesThroughACorner) {
    // The inner faces lie at z = 4 and x = 4, so a shot's centre may get at most 0.1 beyond a
    // face. The angles below sweep over -45, which points straight into the corner.
    wall({0, 4.5f}, {12, 1});
    wall({4.5f, 0}, {1, 12});
    PlayerEvent& one = fighter({Special_ReboundWall, Ability_ArrowSpeed1, Ability_AddDistance1});
    for (float angle = -60; angle < -30; angle += 0.5f) {
        one.look().body().transform().setAngles({0, angle, 0});
        for (one.arrows().fire(); !shots().empty(); game.step()) {
            const vec3 place = first().transform().worldPosition();
            EXPECT_LT(std::max(place.x, place.z), 4.1f) << angle;
        }
    }
}

TEST_F(FlightTest, NoShotStartsBehindAWall) {
    for (const float thick : {0.3f, 0.6f, 1.2f}) {
        // The near face is at 0.42 for each thickness, closer than the 1 unit at which a plain
        // shot starts. The 0.3 wall ends at 0.72, so a shot simply placed at its start would
        // already be beyond it.
        wall({0.42f + thick / 2, 0}, {thick, 8});
        PlayerEvent& behind = target({thick + 1.3f, 0});
        for (const int weapon : {+Arrow_Forward, +Change_Electric, +Change_Javelin, +Change_Shuriken}) {
            fighter({weapon}).arrows().fire();
            wait(0.3f);
            EXPECT_EQ(lost(behind), 0) << weapon << " through " << thick;
        }
        arena.destroyChildren();
    }
}

TEST_F(FlightTest, NobodyIsHitThroughATree) {
    // Shots move in whole steps, so whether a position falls into the tree depends on where the
    // tree stands. Shifting it by 0.07 tries many offsets, with the target always 0.45 behind its
    // far side.
    for (float place = 2; place < 4; place += 0.07f) {
        wall({place, 0}, {0.7f, 1});
        PlayerEvent& behind = target({place + 0.8f, 0});
        fighter({32, 87, 88, 89, 90}).arrows().fire();
        wait(0.3f);
        EXPECT_EQ(lost(behind), 0) << place;
        arena.destroyChildren();
    }
}

TEST_F(FlightTest, BombsFlyOverWalls) {
    wall({-4, 0}, {1, 8});
    PlayerEvent& behind = target({0, 0});
    fighter({Change_BombCircle}, {-8, 0}).arrows().fire();
    wait(1);
    EXPECT_GT(lost(behind), 0);
}

TEST_F(FlightTest, ABombLandsWhereItsRingIsAlsoNearWalls) {
    // A circle bomb ends near -0.4: it crosses the first two walls, lands on the third, which
    // covers -1 to 1, and passes the last beside its start. The gift box ends near -5.2, which is
    // on the second wall.
    const std::pair<vec2, vec2> overOnAndBeside[]{
        {{-4, 0}, {1, 8}}, {{-5.5f, 0}, {1, 8}}, {{0, 0}, {2, 8}}, {{-7, 0.6f}, {1, 1}}};
    for (const int bomb : {Change_BombCircle, ChangeTop_gift, Change_BombCross})
        for (const auto& [place, size] : overOnAndBeside) {
            wall(place, size);
            PlayerEvent& own = fighter({bomb}, {-8, 0}, ePlayer);
            own.attack().press({1, 0});
            game.step();
            const float ring = own.object().child("jiantou/ring")->transform().worldPosition().x;
            own.arrows().fire();
            float end = 0;
            // After the loop this holds the last position before the bomb was gone.
            for (; !shots().empty(); game.step()) end = first().transform().worldPosition().x;
            EXPECT_NEAR(end, ring, 0.55f) << bomb << " with a wall at " << place.x;
            arena.destroyChildren();
        }
}

TEST_F(FlightTest, AFastBombLandsWhereASlowOneDoes) {
    for (const int bomb : {Change_BombCircle, Change_BombCross, Change_FireCracker}) {
        const float usual = fly({bomb}).farthest;
        arena.destroyChildren();
        EXPECT_NEAR(fly({bomb, Ability_ArrowSpeed1}).farthest, usual, 0.01f) << bomb;
        arena.destroyChildren();
    }
}

TEST_F(FlightTest, HomingTurnsTheShortWayAcrossNorth) {
    // The hero aims 10 degrees to the left of north, and the target stands to the right of it.
    PlayerEvent& one = fighter({Change_Track}, {0, -4});
    PlayerEvent& ahead = target({0.4f, 2});
    // 90 - 100 = -10, which is heading 350. The target lies at a heading of about 4, so the short
    // way is 14 degrees to the right and the long one 346 to the left.
    one.look().body().transform().setAngles({0, -100, 0});
    one.arrows().fire();
    EXPECT_NEAR(first().heading(), 350, 0.1f);
    float least = 360, before = 350;
    while (!shots().empty()) {
        const float heading = first().heading();
        // remainder() brings a change into -180 to 180, so 350 to 2 counts as 12 and not as -348.
        // Keeping the least change reveals even a single turn to the left.
        least = std::min(least, std::remainder(heading - before, 360.0f));
        before = heading;
        game.step();
    }
    EXPECT_GE(least, -0.01f) << "never the long way round";
    EXPECT_GT(lost(ahead), 0);
}

TEST_F(FlightTest, HomingShotsPickTheFirstTargetAhead) {
    // The order of these declarations matters, for targets are made from left to right. The first
    // is 45 degrees off the aim and is passed over. Of the others the one made earlier is chosen,
    // though it is 6.1 units away and the later one 3.2.
    PlayerEvent &beside = target({1, 2}), &ahead = target({5, 1}), &nearer = target({2, -1});
    fighter({Change_Track}, {-1, 0}).arrows().fire();
    wait(0.5f);
    EXPECT_EQ(lost(beside), 0);
    EXPECT_GT(lost(ahead), 0);
    EXPECT_EQ(lost(nearer), 0) << "it came later";
}

TEST_F(FlightTest, PathSkillsBendShots) {
    struct Case {
        int path;
        std::vector<int> turns;  // degrees from the aim, step by step
    };
    for (const auto& [path, turns] : {Case{Trajectory_CurveSmall, {-6, -12, -18, -24, -30, -24}},
                                      Case{Trajectory_Fold, {-45, -45, 45, 45, 45, 45, -45}},
                                      Case{Trajectory_RightAngle, {90, 90, 90, 0, 0, 0, -90}}}) {
        fighter({path}).arrows().fire();
        // Three steps pass before the first entry applies. The lists must not outlast the flight,
        // since first() throws then.
        for (int straight = 0; straight < 3; ++straight) game.step();
        for (const int turn : turns) {
            // Wrapped because headings end at 360: 359.95 - 90 = 269.95 becomes -90.05, close to
            // an expected -90.
            EXPECT_NEAR(std::remainder(first().heading() - 90, 360.0f), turn, 0.1f) << path;
            game.step();
        }
        arena.destroyChildren();
    }
}

TEST_F(FlightTest, CirclingShotsStayAroundTheirHero) {
    PlayerEvent& one = fighter({Trajectory_Around});
    one.arrows().fire();
    for (int step = 0; step < 10; ++step) {
        game.step();
        EXPECT_NEAR(glm::distance(first().transform().worldPosition(), one.transform().position()), 2.1f, 0.05f);
    }
}

// The wider tolerance in the table of weapons would let it overshoot by half a unit unseen.
TEST_F(FlightTest, ABoomerangTurnsWhereItsRangeEnds) { EXPECT_NEAR(fly({Change_Boomerang}).farthest, -1, 0.01f); }

TEST_F(FlightTest, ACirclingBoomerangComesBackTheWayItWent) {
    PlayerEvent& one = fighter({Change_Boomerang, Trajectory_Around});
    one.arrows().fire();
    const auto angle = [&] { return headingOf(first().transform().worldPosition() - one.transform().position()); };
    float turned = 0, farthest = 0;
    for (float before = angle(); !shots().empty(); game.step()) {
        // exchange() stores the new angle and hands back the one before, so each round adds one
        // step's change. Turning back subtracts, so the sum tells where on the circle the shot is,
        // not how far it flew.
        turned += std::remainder(angle() - std::exchange(before, angle()), 360.0f);
        farthest = std::max(farthest, turned);
        EXPECT_LT(glm::distance(first().transform().worldPosition(), one.transform().position()), 2.2f);
    }
    EXPECT_GT(farthest, 300);
    EXPECT_NEAR(turned, -30, 15) << "and a little farther";
}

TEST_F(FlightTest, ShotsGrowOrShrinkInFlight) {
    for (const auto& [skill, atStart, atEnd] :
         {std::tuple{Scale_Big2Small, 3.0f, 1.0f}, {Scale_Small2Big, 1.0f, 2.0f}}) {
        fighter({skill}).arrows().fire();
        game.step();
        game.step();
        EXPECT_NEAR(first().transform().scale().x, atStart, 0.1f);
        float last = 0;
        while (!shots().empty()) {
            last = first().transform().scale().x;
            game.step();
        }
        EXPECT_NEAR(last, atEnd, 0.2f);
        arena.destroyChildren();
    }
}

TEST_F(FlightTest, ABeamThatCirclesGrowsNoLonger) {
    // Clears the arena first, so the order in which the two calls below are evaluated, which C++
    // leaves open, does not matter.
    const auto length = [this](const std::vector<int>& skills) {
        arena.destroyChildren();
        fighter(skills).arrows().fire();
        wait(0.1f);
        return shots().at(0)->transform().scale().y;
    };
    EXPECT_FLOAT_EQ(length({Scale_Big2Small, Trajectory_Around, Change_BigLascon}),
                    length({Trajectory_Around, Change_BigLascon}));
}

TEST_F(FlightTest, FatShotsAreLargerOfEveryWeapon) {
    constexpr float larger = 1.5f;
    const auto size = [this](const std::vector<int>& skills) {
        arena.destroyChildren();
        fighter(skills).arrows().fire();
        game.step();
        return shots().at(0)->transform().worldScale().x;
    };
    for (const Weapon& weapon : Weapon::all())
        if (weapon.take != Weapon::Take::never)
            EXPECT_FLOAT_EQ(size({weapon.type, ArenaLow_BigArrow}), larger * size({weapon.type})) << weapon.type;
}

TEST_F(FlightTest, AWhirlingCrossStaysAndAGiftBoxReleasesShots) {
    PlayerEvent& beside = target({4, 0});
    beside.fall().canHitBack = false;
    fighter({Change_Cross}).arrows().fire();
    wait(1);
    const float once = lost(beside);
    EXPECT_GT(once, 0);
    wait(0.5f);
    EXPECT_GT(lost(beside), once) << "it goes on hurting whoever stays";
    wait(1);
    const float all = lost(beside);
    wait(0.5f);
    EXPECT_EQ(lost(beside), all) << "and is gone then";
    arena.destroyChildren();

    fighter({Change_Shuriken, ChangeTop_gift}).arrows().fire();
    wait(1.3f);
    const auto stars = shots();
    // Stops the test on another count, because stars[3] is read below.
    ASSERT_EQ(stars.size(), 4);
    for (const Shot* star : stars) EXPECT_EQ(star->weapon->type, Change_Shuriken);
    // Released shots have their owner's full distance, not what the box had left.
    EXPECT_FLOAT_EQ(stars[0]->range, stars[3]->owner->now.distance);
}

TEST_F(FlightTest, ShotsOutliveTheirHeroes) {
    for (const int weapon :
         {Change_Cross, Change_FireBall, Change_BombCircle, Change_BombCross, ChangeTop_gift, Change_Track}) {
        // The weapon learned later replaces the cross, so the target is hurt just in the round
        // that learns the cross twice.
        PlayerEvent& one = fighter({Change_Cross, weapon, Trajectory_CurveSmall});
        PlayerEvent& beside = target({4, 0});
        one.arrows().fire();
        game.step();
        one.object().destroy();
        wait(2.5f);
        EXPECT_EQ(lost(beside) > 0, weapon == Change_Cross) << weapon << ": only what whirls on still hurts";
        arena.destroyChildren();
    }
}

TEST_F(FlightTest, TheNumberOfTrapsIsLimited) {
    PlayerEvent& one = fighter({Change_Trap});
    const auto most = static_cast<std::size_t>(one.skills().learned(Change_Trap)->value1);
    // Two more than allowed are laid, 2 units apart, so those at z = 0 and 2 have to go. A limit
    // of 3 would leave 4, 6 and 8.
    for (std::size_t i = 0; i < most + 2; ++i) {
        one.transform().setPosition({0, PlayerEvent::playerY, static_cast<float>(i) * 2});
        one.arrows().createArrows(true);
        game.step();
    }
    EXPECT_EQ(shots().size(), most) << "the oldest spring";
    PlayerEvent& careless = target({9, 4});
    // Stands at the trap laid at z = 8, which exists if the limit is at least 3.
    careless.transform().setPosition({2, PlayerEvent::playerY, 8});
    game.step();
    game.step();
    EXPECT_GT(lost(careless), 0);
    EXPECT_EQ(shots().size(), most - 1);
    one.playFellGround();
    EXPECT_EQ(shots().size(), 0) << "no trap outlives its hero";

    arena.destroyChildren();
    // The limit also holds within one attack, and the oldest trap left must be the one ahead.
    fighter({Change_Trap, Arrow_Forward1, Arrow_Up, Arrow_Backward}).arrows().createArrows(true);
    EXPECT_EQ(shots().size(), most);
    EXPECT_GT(shots().front()->transform().worldPosition().x, 1) << "where it aims, however many lie beside it";
}

TEST_F(FlightTest, BladesSwingAndComeBack) {
    for (const int weapon : {Melee_LightSaber, Melee_GoldenCudgel}) {
        PlayerEvent &one = fighter({weapon}), &rival = target({3.4f, 0});
        const auto blades = shots();
        // The blade counts as a flying shot before any attack.
        ASSERT_EQ(blades.size(), 1);
        const Transform& blade = blades[0]->transform();
        const vec3 place = blade.position(), scale = blade.scale();
        // The resting blade must not reach the rival, so the later loss comes from the swing.
        wait(0.5f);
        EXPECT_EQ(lost(rival), 0) << "out of reach";
        one.arrows().fire();
        EXPECT_TRUE(one.arrows().isSwinging);
        wait(0.5f);
        EXPECT_FALSE(one.arrows().isSwinging);
        EXPECT_GT(lost(rival), 0);
        EXPECT_LT(glm::distance(place, blade.position()), 0.01f);
        EXPECT_LT(glm::distance(scale, blade.scale()), 0.01f);
        arena.destroyChildren();
    }
    // The sickle's shot exists for the swing and is gone within 0.3 seconds. The target stands at
    // a right angle to the aim.
    PlayerEvent &one = fighter({Melee_Sickle}), &behind = target({0, 1.4f});
    one.arrows().fire();
    EXPECT_EQ(shots().size(), 1);
    wait(0.3f);
    EXPECT_EQ(shots().size(), 0);
    EXPECT_GT(lost(behind), 0) << "it sweeps around its hero";
}

/// Puts a rival that stands still on every part of a shot's path.
struct PathTest : Fights {
    using Way = std::vector<vec3>;
    // One rival serves the whole test. Clearing the arena would leave this reference dangling, so
    // the test destroys its fighters one by one.
    PlayerEvent& rival = target(vec2(0));

    void put(vec3 place) {
        constexpr float untouched = 0.35f;  // seconds until a lasting shot can hurt it again
        rival.transform().setPosition({place.x, PlayerEvent::playerY, place.z});
        rival.health().setHP(rival.health().getMaxHP());
        wait(untouched);
    }
    /// Attacks once and returns the path of the shot, starting at its hero.
    Way attack(PlayerEvent& one) {
        // The same seed lets the attack with the rival in place repeat the path that the first one
        // showed.
        game.random().reseed(7);  // some paths are random
        one.arrows().fire();
        Way way{one.transform().position()};
        for (; !shots().empty(); game.step()) {
            // A straight beam stays at its start and reaches ahead, so its far end is recorded,
            // and the stretch from the hero to there covers the whole beam.
            const bool isBeam = first().weapon->flight == "Beam" && first().trajectory != Trajectory_Around;
            const vec3 ahead = first().transform().up() * (isBeam ? first().range : 0);
            way.push_back(first().transform().worldPosition() + ahead);
        }
        return way;
    }
    Shot& first() { return *shots().at(0); }

    /// Points on the path, a little apart.
    static Way placesOn(const Way& way) {
        constexpr float apart = 0.3f;
        Way places;
        for (std::size_t i = 1; i < way.size(); ++i) {
            const float length = glm::distance(way[i - 1], way[i]);
            // The end is left out because the next stretch starts there: a length of 1 gives 0,
            // 0.3, 0.6 and 0.9. Equal positions add nothing, which also avoids dividing by zero.
            for (float gone = 0; gone < length; gone += apart)
                places.push_back(glm::mix(way[i - 1], way[i], gone / length));
        }
        return places;
    }
    static bool leadsThrough(const Way& way, vec3 place) {
        constexpr float body = 0.4f;
        return std::ranges::any_of(placesOn(way), [=](vec3 one) { return glm::distance(one, place) < body; });
    }
};

TEST_F(PathTest, NoShotPassesThroughARival) {
    constexpr std::array flights{"Straight", "Swaying", "Growing", "Homing", "Boomerang",
                                 "Crescent", "Whirler", "Beam",    "Scythe"};
    constexpr vec3 away{-15, 0, -15};
    rival.fall().canHitBack = false;
    for (const Weapon& weapon : Weapon::all()) {
        if (weapon.take == Weapon::Take::never || std::ranges::count(flights, weapon.flight) == 0) continue;
        for (const std::vector<int>& speed : {std::vector<int>{}, {32, 87, 88, 89, 90}})
            for (const int path : {0, 59, 60, 61, 62, 63, 64}) {
                PlayerEvent& one = fighter(speed);
                for (const int skill : {+weapon.type, path})
                    one.skills().switchSkillType(skill, ELearnSkillType::eLevel);
                put(away);
                for (const vec3 place : placesOn(attack(one))) {
                    put(place);
                    const Way way = attack(one);
                    // The rival can change the path, as with homing shots, so a miss counts as a
                    // failure if the path flown this time leads through the rival.
                    EXPECT_TRUE(lost(rival) > 0 || !leadsThrough(way, place))
                        << weapon.type << (speed.empty() ? "" : " fast") << " on path " << path << " at " << place.x
                        << ", " << place.z;
                }
                one.object().destroy();
                game.step();
            }
    }
}

/*
 * Presses, holds and releases the attack of heroes with various weapons and counts how often they
 * fire. Heroes made by counted() all add to the same bursts, so a test with several heroes or
 * phases resets the number or goes on from the last one. Cooldown, charge and swing take game
 * time, so the checks stand just before and just after the moment when a shot is due.
 */
#include "game/hero/legs/Legs.h"
#include "tests/unit/combat/Fights.h"

struct AttackTest : Fights {
    int bursts = 0;

    PlayerEvent& counted(const std::vector<int>& skills = {}) {
        PlayerEvent& one = fighter(skills);
        // Called once for a whole burst, however many arrows it has.
        one.arrows().fired.add(one, [this] { ++bursts; });
        return one;
    }
    // Press and release fall into the same step, so no time passes for a charge or a held loop.
    void tap(PlayerEvent& one) {
        one.attack().press({1, 0});
        one.attack().release();
    }
};

TEST_F(AttackTest, ATapFiresAndCoolsDown) {
    PlayerEvent& one = counted();
    tap(one);
    tap(one);
    EXPECT_EQ(bursts, 1);
    wait(one.now.hitInter - 0.05f);
    tap(one);
    EXPECT_EQ(bursts, 1) << "still too hot";
    wait(0.1f);
    // Now 0.05 seconds past the interval since the first shot. Had the tap before it restarted the
    // cooldown, this one would still be refused.
    tap(one);
    EXPECT_EQ(bursts, 2) << "a vain try does not make it longer";
}

TEST_F(AttackTest, ATapSwingsABladeOnceWhateverItsHeroShotBefore) {
    // The blade is learned last, after skills that make a bow fire several times in a row, and
    // these must not repeat its swing.
    PlayerEvent& one = counted({Barrage_Continue3, Arrow_Continue1, Arrow_Continue2, Melee_LightSaber});
    tap(one);
    wait(1);
    EXPECT_EQ(bursts, 1);
    // The way by which an attack from the network arrives; it has to swing just once too.
    one.arrows().onNetAttack();
    wait(1);
    EXPECT_EQ(bursts, 2);
}

TEST_F(AttackTest, AThrownWeaponLeavesTheHandAfterTheArmHasSwung) {
    PlayerEvent& one = counted({Change_Dumbbell});
    tap(one);
    EXPECT_EQ(bursts, 0);
    // The throw must not hang on the arm's animation, which this hit replaces.
    one.fall().Hitted(0, 0);  // another animation takes over
    wait(0.5f);
    EXPECT_EQ(bursts, 1);
    wait(1);
    tap(one);
    one.playFellGround();
    wait(0.5f);
    EXPECT_EQ(bursts, 1) << "the fallen throw nothing";

    tap(counted({ChangeTop_gift, Change_Track}));
    // Still the count from before: the gift box delays its throw as well, and the burst arrives
    // within the next second.
    EXPECT_EQ(bursts, 1) << "out of a gift box";
    wait(1);
    EXPECT_EQ(bursts, 2);
}

TEST_F(AttackTest, ASunbeamHoldsItsHeroStill) {
    PlayerEvent& one = counted({Change_BigLascon});
    one.legs().run({0, 1});
    tap(one);
    one.legs().run({0, 1});  // the stick still leans
    // The beam takes between 0.7 and 0.8 seconds to charge. The hero must not move until then,
    // though it was running before the tap and is told to run again after it.
    wait(0.7f);
    EXPECT_EQ(bursts, 0);
    EXPECT_LT(one.transform().position().z, 0.2f);
    EXPECT_FALSE(one.legs().isMoving()) << "nor does it run on the spot";
    wait(0.1f);
    EXPECT_EQ(bursts, 1);
    one.legs().run({0, 1});
    wait(0.2f);
    EXPECT_GT(one.transform().position().z, 0.5f);
}

TEST_F(AttackTest, WhoeverTapsFastFiresEachSunbeamThatWasCharged) {
    for (const std::vector<int>& skills : {std::vector<int>{Change_BigLascon}, {ChangeTop_gift, Change_BigLascon}}) {
        PlayerEvent& one = counted(skills);
        // Taps come every 0.25 seconds, faster than the beam charges. If each one restarted the
        // charge, nothing would ever fire; instead at least 7 beams are due in 8 seconds.
        for (float passed = 0; passed < 8; passed += 0.25f) {
            tap(one);
            wait(0.25f);
        }
        EXPECT_GE(std::exchange(bursts, 0), 7) << skills.front();
    }
}

TEST_F(AttackTest, OnlyAFullChargeFires) {
    PlayerEvent& one = counted({Special_Continue3});
    // A full charge takes one second, so 0.9 is lost on release and 1.1 fires.
    one.attack().setXuliTime(1);
    for (const auto& [held, expected] : {std::pair{0.9f, 0}, {1.1f, 1}}) {
        one.attack().press({1, 0});
        wait(held);
        one.attack().release();
        EXPECT_EQ(bursts, expected) << held;
    }
}

TEST_F(AttackTest, WhoeverLearnsToKeepFiringWhileAimingBeginsAtOnce) {
    PlayerEvent& one = counted();
    tap(one);
    one.attack().press({1, 0});  // before the bow is ready again
    // The finger is already down when the skill is learned, so the loop has to start without
    // another press.
    one.skills().switchSkillType(Barrage_AutoArrow, ELearnSkillType::eLevel);
    wait(3);
    EXPECT_GT(bursts, 4);
}

TEST_F(AttackTest, PressingAgainContinuesTheSameFireLoop) {
    PlayerEvent& one = counted({Barrage_AutoArrow, Barrage_Continue3});
    one.attack().updateTimeInit = 0.3f;
    one.skills().updateBaseAttributes();
    one.attack().press({1, 0});
    wait(1.7f);  // three volleys and a pause make 0.6 seconds
    // A round takes 0.6 seconds, so bursts begin at 0, 0.6 and 1.2, and the next is due at 1.8.
    EXPECT_EQ(bursts, 3);
    one.attack().release();
    one.attack().press({0, 1});
    // Up to 2.3 seconds only the burst at 1.8 is due. A loop begun anew at 1.7 would have fired at
    // once and again at about 2.3.
    wait(0.6f);
    EXPECT_EQ(bursts, 4) << "the same one goes on";
    one.attack().release();
    wait(2);
    EXPECT_EQ(bursts, 4);
}

TEST_F(AttackTest, TappingInRhythmFiresNoFasterThanHolding) {
    constexpr float time = 6;
    for (const std::vector<int>& skills : {std::vector<int>{Barrage_AutoArrow},
                                           {Barrage_AutoArrow, Special_Continue3},
                                           {Barrage_AutoArrow, Change_BigLascon}}) {
        PlayerEvent& one = counted(skills);
        one.attack().press({1, 0});
        wait(time);
        one.attack().release();
        wait(1);
        // Taken after a pause of one second, so that a shot still on its way counts for this phase
        // and not for the next.
        const int held = std::exchange(bursts, 0);
        for (const float period : {0.3f, 0.5f, 0.65f, 0.8f}) {
            for (float passed = 0; passed < time; passed += period) {
                one.attack().press({1, 0});
                // The finger is up for a single step of each period, which comes as close to
                // holding as tapping can.
                wait(period - Game::stepTime);
                one.attack().release();
                game.step();
            }
            wait(1);
            // One more is allowed, since a tap may start a last shot just before the time is up.
            EXPECT_LE(std::exchange(bursts, 0), held + 1) << skills.back() << " every " << period;
        }
    }
}

TEST_F(AttackTest, AHeldBladeSwingsNoRarerWithRapidFire) {
    PlayerEvent& one = counted({Melee_LightSaber, Barrage_AK47});
    one.attack().press({1, 0});
    wait(10);
    const int before = std::exchange(bursts, 0);
    for (const int faster : {Ability_HitInterval1, Ability_HitInterval2, Ability_HitInterval3}) {
        // The skills add up from round to round, yet each round is compared with the count from
        // before the first.
        one.skills().switchSkillType(faster, ELearnSkillType::eLevel);
        wait(10);
        EXPECT_GE(std::exchange(bursts, 0), before - 1) << faster;  // one may begin just after this time
    }
}

TEST_F(AttackTest, TheGlowOfAChargeEndsWithIt) {
    PlayerEvent& one = fighter({Special_Continue3});
    const std::size_t before = one.look().hand().children().size();
    one.attack().press({1, 0});
    EXPECT_GT(one.look().hand().children().size(), before);
    // Changes the weapon in the middle of the charge, so the release no longer reaches the weapon
    // that lit the glow.
    one.skills().switchSkillType(Melee_LightSaber, ELearnSkillType::eLevel);
    one.attack().release();
    game.step();
    EXPECT_EQ(one.look().hand().children().size(), before);
}

TEST_F(AttackTest, AHeavyGunSlowsItsHeroWhileFiring) {
    PlayerEvent& one = counted({Barrage_Gatlin});
    const float speed = one.now.moveSpeed;
    one.attack().press({1, 0});
    EXPECT_LT(one.now.moveSpeed, speed);
    one.attack().release();
    // Compared exactly: the old speed has to return without a remainder, or every burst would
    // leave the hero slower.
    EXPECT_EQ(one.now.moveSpeed, speed);
}

TEST_F(AttackTest, AnOrbitingStaffSpinsItsHeroAndEndsPointingAhead) {
    PlayerEvent& one = counted({Melee_GoldenCudgel, Trajectory_Around});
    // The heading of the staff in the hand. The remainder by 360 below brings it into -180 to 180,
    // so that 350 degrees counts as 10 off and not as far away.
    const auto ahead = [&one] { return headingOf(one.look().hand().allInChildren<Shot>().at(0)->transform().up()); };
    one.attack().lean({0, 1});
    one.arrows().fire();
    wait(0.1f);
    EXPECT_GT(std::abs(std::remainder(ahead(), 360.0f)), 40);
    wait(0.4f);
    EXPECT_NEAR(std::remainder(ahead(), 360.0f), 0, 0.1f);
}

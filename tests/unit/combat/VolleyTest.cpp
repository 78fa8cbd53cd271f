/*
 * Checks the volleys that a hero lets go: how many shots, in which directions, how hard, and which
 * weapon is thrown, held and heard. createArrows makes one volley at once, with true for the first
 * of an attack and false for a later one, while fire runs the whole attack, whose further volleys
 * need time to pass. Shots are compared by headings, with 90 to the right, but blades by angles
 * from the aim.
 */
#include "game/platform/channels/KqCdnManager.h"
#include "tests/unit/combat/Fights.h"

struct VolleyTest : Fights {
    std::vector<int> headings() {
        std::vector<int> all;
        // Rounds before it wraps, so 359.7 becomes 360 and then 0.
        for (const Shot* shot : shots()) all.push_back(static_cast<int>(std::lround(shot->heading())) % 360);
        return all;
    }
};

TEST_F(VolleyTest, ShotsFanOutAroundTheAim) {
    struct Case {
        std::vector<int> skills, headings;
    };
    // Fans are centred on the aim of 90: three shots lie 15 degrees apart, four 14 and five 13, so
    // four run from 90 + 21 = 111 down to 69.
    for (const auto& [skills, expected] : {
             Case{{}, {90}},
             Case{{Arrow_Forward}, {90, 90}},
             Case{{Barrage_ForwardTribble}, {105, 90, 75}},
             Case{{Barrage_ForwardFour}, {111, 97, 83, 69}},
             Case{{Barrage_ForwardFour, Arrow_Forward}, {116, 103, 90, 77, 64}},
             Case{{Arrow_Backward}, {90, 270}},
             Case{{Arrow_Up}, {90, 0, 180}},
             Case{{Arrow_Forward1}, {90, 45, 135}},
             Case{{Arrow_Down, Arrow_Forward2}, {90, 180, 135}},
         }) {
        PlayerEvent& one = fighter(skills);
        one.arrows().createArrows(true);
        EXPECT_EQ(headings(), expected);
        // The first volley has to go, as the next check counts only the second.
        for (const Shot* shot : shots()) shot->object().destroy();
        one.arrows().createArrows(false);
        EXPECT_EQ(shots().size(), one.arrows().forwardCount) << "later volleys only fly ahead";
        arena.destroyChildren();
    }
}

TEST_F(VolleyTest, BladesPointWhereShotsWouldFly) {
    struct Case {
        std::vector<int> skills;
        std::vector<float> angles;  // to the right of the aim
    };
    // The steps differ from those of shots: a fan of three blades is 17 degrees apart. Arrow_Up
    // and Arrow_Up1 together put two blades on either side, 9 degrees before and behind 90.
    for (const auto& [skills, expected] : {
             Case{{Arrow_Forward}, {0, 0}},
             Case{{Barrage_ForwardTribble}, {-17, 0, 17}},
             Case{{Arrow_Up, Arrow_Up1, Arrow_Backward}, {0, 180, -99, -81, 81, 99}},
             Case{{Arrow_Forward1, Arrow_Forward45_2}, {0, -45, 45, 0, 0}},
         }) {
        std::vector<float> angles;
        for (const ArrowEvent::Muzzle& blade : fighter(skills).arrows().blades()) angles.push_back(blade.angle);
        EXPECT_EQ(angles, expected);
    }
}

TEST_F(VolleyTest, EachShotOfAVolleyHitsAsHardAsASingleOne) {
    for (const std::vector<int>& skills : {std::vector<int>{Arrow_Forward},
                                           {Barrage_ForwardTribble, Arrow_Backward},
                                           {Barrage_ForwardFour, Change_Javelin},
                                           {Arrow_Forward, Arrow_Up, Melee_Sickle}}) {
        PlayerEvent& one = fighter(skills);
        one.arrows().createArrows(true);
        const auto all = arena.allInChildren<Shot>();
        EXPECT_GT(all.size(), 1u);
        // The damage is not shared out among the shots of a volley.
        for (const Shot* shot : all) EXPECT_FLOAT_EQ(shot->hit, one.now.hit * shot->weapon->hit) << skills.back();
        arena.destroyChildren();
    }
}

TEST_F(VolleyTest, TwoArrowsFlySideBySide) {
    PlayerEvent& one = fighter({Arrow_Forward});
    one.arrows().createArrows(true);
    const auto both = shots();
    ASSERT_EQ(both.size(), 2);
    constexpr float apart = 0.1f;  // by which shots of one volley are staggered anyway
    EXPECT_NEAR(both[0]->transform().position().x, 1, 0.01f);
    // The raw distance is 0.3, of which 0.1 is the stagger and 0.2 the gap between the arrows.
    EXPECT_NEAR(both[1]->transform().position().z - apart - both[0]->transform().position().z, 0.2f, 0.01f);
}

TEST_F(VolleyTest, ABurstRepeatsItsVolleys) {
    PlayerEvent& one = fighter({Arrow_Continue, Arrow_Backward});
    int attacks = 0;
    one.arrows().fired.add(one, [&attacks] { ++attacks; });
    one.arrows().fire();
    EXPECT_EQ(shots().size(), 2);
    // Time enough for the second volley, which adds one arrow ahead to the 2 shots of the first.
    wait(0.12f);
    EXPECT_EQ(shots().size(), 3) << "nothing flies back again";
    EXPECT_EQ(attacks, 1);
    arena.destroyChildren();

    fighter({Change_Radial, Arrow_Continue}).arrows().fire();
    wait(0.3f);
    EXPECT_EQ(shots().size(), 1) << "one row of spikes";
}

TEST_F(VolleyTest, LessHealthMeansHarderHits) {
    PlayerEvent& one = fighter({Special_HPLessHitAdd});
    // Half of the health is missing, which adds half of the damage on top of now.hit.
    one.health().setHP(one.health().getMaxHP() / 2);
    one.arrows().createArrows(true);
    EXPECT_FLOAT_EQ(shots().at(0)->hit, 1.5f * one.now.hit);
}

TEST_F(VolleyTest, AGiftBoxStaysInTheHandWhateverItThrows) {
    PlayerEvent& one = fighter({Change_Shuriken});
    EXPECT_EQ(one.arrows().getAttackType(), eShuriken);
    one.skills().switchSkillType(ChangeTop_gift, ELearnSkillType::eLevel);
    // The box does not replace the shuriken as the thing that is thrown, only as the thing that is
    // held.
    EXPECT_EQ(one.arrows().lastArrowType, Change_Shuriken);
    one.skills().switchSkillType(Change_LaserCannon, ELearnSkillType::eLevel);
    EXPECT_EQ(one.arrows().weapon().type, Change_LaserCannon);
    EXPECT_EQ(one.arrows().inHand().type, ChangeTop_gift) << "a gift box stays in the hand";
    one.skills().switchSkillType(Melee_LightSaber, ELearnSkillType::eLevel);
    EXPECT_EQ(one.arrows().inHand().type, Melee_LightSaber);
}

TEST_F(VolleyTest, ASwitchGivesAllCrescentBladesTheFestiveSound) {
    constexpr int festive = 203;
    const Weapon &usual = Weapon::of(Change_Crescent), &candy = Weapon::of(Change_Crescent, festive);
    // If the two sounds were equal, the checks after the switch would prove nothing.
    EXPECT_NE(usual.sound, candy.sound);
    KqCdnManager::Instance()->setCdnData({.taidao_all_change_audio = true});
    EXPECT_EQ(Weapon::of(Change_Crescent).sound, candy.sound);
    EXPECT_EQ(Weapon::of(Change_Crescent).wallSound, candy.wallSound);
    EXPECT_EQ(Weapon::of(Change_Crescent).hand, usual.hand);
    // Compares addresses: asking for the festive look still gives the same Weapon object as before
    // the switch.
    EXPECT_EQ(&Weapon::of(Change_Crescent, festive), &candy);
}

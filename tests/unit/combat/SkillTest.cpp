/*
 * Teaches skills to heroes and checks what follows for their stats, weapon, way of attacking,
 * nails and lists of skills. learn goes through switchSkillType as a new level would, and the
 * results are mostly read from now, the stats worked out from base and the learned skills.
 * MatchPlan, SkillManager and LevelManager are shared, so a setting made there also applies to
 * heroes made later in the same test.
 */
#include <set>

#include "game/core/mode/MatchPlan.h"
#include "game/hero/LevelManager.h"
#include "game/hero/skills/SkillEffect.h"
#include "tests/tournament/Traits.h"
#include "tests/unit/combat/Fights.h"

struct SkillTest : Fights {
    static void learn(PlayerEvent& one, int skill) { one.skills().switchSkillType(skill, ELearnSkillType::eLevel); }
};

TEST_F(SkillTest, EverySkillInTheTableCanBeLearned) {
    for (const auto& [id, row] : SkillManager::Instance()->m_SkillList) {
        PlayerEvent& one = fighter({id, id}, vec2(0), ePlayer);
        EXPECT_TRUE(one.skills().knows(id));
        // A bad factor in a table row shows up here as a value that is not finite or as an
        // interval of 0 or less.
        EXPECT_TRUE(std::isfinite(one.now.hit) && std::isfinite(one.now.hitInter) && one.now.hitInter > 0) << id;
        if (Weapon::find(row.type)) one.arrows().fire();
        game.step();
        arena.destroyChildren();
    }
}

TEST_F(SkillTest, ALearnedSkillChangesItsHeroUnlessItWaitsForItsMoment) {
    // Others ask for these later: shots, traps, new levels and falls, the camera and the small map.
    const std::set<int> waiting{Special_HPLessHitAdd, Special_Hawkeye1,        Special_Hawkeye2,
                                Attack_DragronDouble, Defense_TrapHarmNoDeath, MinMap_BoxSkillShow,
                                Relive_Skill,         ArenaHeigh_LevelUpHPMax};
    for (const auto& [id, row] : SkillManager::Instance()->m_SkillList) {
        PlayerEvent& one = fighter({}, vec2(0), ePlayer);
        const auto before = traitsOf(one);
        learn(one, id);
        // Compares two truths, so it fails both ways: a skill in the waiting list must leave the
        // traits alone, and one outside it, unless a re-spin, must change them. A new skill with a
        // later effect needs an entry in that list.
        EXPECT_EQ(traitsOf(one) == before, isReSpin(id) || waiting.contains(id)) << id;
        arena.destroyChildren();
        game.step();
    }
}

TEST_F(SkillTest, StatsAreRecalculatedFromScratch) {
    PlayerEvent& one = fighter();
    const Stats fresh;
    EXPECT_EQ(one.now.hit, fresh.hit);
    learn(one, Ability_AddHit1);
    learn(one, Ability_AddHit1);
    const float more = one.skills().learned(Ability_AddHit1)->value1;
    EXPECT_FLOAT_EQ(one.now.hit, fresh.hit + more) << "the same skill counts once";
    learn(one, Special_Sniper);
    // Factors apply after sums, so the added damage is multiplied by ModiHit too.
    EXPECT_FLOAT_EQ(one.now.hit, (fresh.hit + more) * one.skills().learned(Special_Sniper)->ModiHit);
    // ModiHit would be applied again each time if a recalculation started from now and not from
    // base.
    for (int again = 0; again < 3; ++again) one.skills().updateBaseAttributes();
    EXPECT_FLOAT_EQ(one.now.hit, (fresh.hit + more) * one.skills().learned(Special_Sniper)->ModiHit);

    learn(one, Ability_Armor);
    EXPECT_FLOAT_EQ(one.now.hitted, 0.8f);
    MatchPlan::set({.arena = eHot});
    // A changed plan reaches hitted with this recalculation: 0.8 from the armour times 0.65 from
    // the arena is 0.52.
    one.skills().updateBaseAttributes();
    EXPECT_FLOAT_EQ(one.now.hitted, 0.8f * 0.65f);
    MatchPlan::set({.arena = eLow});

    one.base.moveSpeed = 20;
    one.skills().updateBaseAttributes();
    // The base speed of 20 is cut to the limit of 7.5.
    EXPECT_FLOAT_EQ(one.now.moveSpeed, 7.5f);
    one.base.moveSpeed = 5;
    one.skills().level = 3;
    one.skills().updateBaseAttributes();
    EXPECT_NEAR(one.now.moveSpeed, 4.851f, 0.001f);
}

TEST_F(SkillTest, ANewWeaponReplacesTheOldOne) {
    PlayerEvent& one = fighter();
    learn(one, Change_Trap);
    EXPECT_EQ(one.now.repel, 0);
    // A factor of 0 left over from the trap would keep repel at 0.
    learn(one, Change_LaserCannon);
    EXPECT_GT(one.now.repel, 0) << "its factors are gone too";
    learn(one, Melee_LightSaber);
    EXPECT_EQ(one.arrows().weapon().type, Melee_LightSaber);
    learn(one, Change_FireBall);
    EXPECT_EQ(one.arrows().weapon().type, Change_FireBall);
    for (const int replaced : {Change_Trap, Change_LaserCannon, Melee_LightSaber})
        EXPECT_FALSE(one.skills().knows(replaced)) << replaced;
    learn(one, Change_LaserCannon);
    EXPECT_EQ(one.arrows().weapon().type, Change_LaserCannon) << "it can be learned again";
    learn(one, Trajectory_Fold);
    // The two trajectories exclude each other, and the later one stays.
    learn(one, Trajectory_Around);
    EXPECT_FALSE(one.skills().knows(Trajectory_Fold));
}

TEST_F(SkillTest, ChargingDependsOnTheWeapon) {
    PlayerEvent& one = fighter({Special_Continue3, Change_Boomerang});
    EXPECT_EQ(one.attack().attackType, EAttackType::eXuliActive);
    learn(one, Melee_Fire);
    EXPECT_EQ(one.attack().attackType, EAttackType::eNormal);
    learn(one, Change_BigLascon);
    EXPECT_EQ(one.attack().attackType, EAttackType::eXuliAuto);
}

TEST_F(SkillTest, ACowardsStatsChangeWhileItIsWounded) {
    PlayerEvent& one = fighter({Special_Coward});
    const SkillData& skill = *one.skills().learned(Special_Coward);
    const Stats healthy = one.now;
    // Health of exactly value1 already counts as wounded. The stats follow from setHP and addHP by
    // themselves, with no call here to recalculate them.
    one.health().setHP(skill.value1);
    EXPECT_FLOAT_EQ(one.now.moveSpeed, healthy.moveSpeed * skill.value2);
    EXPECT_FLOAT_EQ(one.now.hit, healthy.hit * skill.value3);
    one.health().addHP(20);
    EXPECT_FLOAT_EQ(one.now.hit, healthy.hit);
}

TEST_F(SkillTest, ANewLevelHealsWhoeverHasLearnedThat) {
    PlayerEvent& one = fighter({ArenaHeigh_LevelUpHPMax}, vec2(0), ePlayer);
    one.health().setHP(1);
    // The list has to be set before the points are added; exactly 10 points are enough for the new
    // level.
    LevelManager::Instance()->m_expList = {{1, 10}, {2, 20}};
    LevelManager::Instance()->addExp(10);
    EXPECT_EQ(one.health().getHP(), one.health().getMaxHP());
}

TEST_F(SkillTest, NailsMoveWithTheirHero) {
    PlayerEvent &one = fighter({Get_Nail}), &rival = target({3, 0});
    const auto nails = [&one] { return one.object().at("baby").children().size(); };
    EXPECT_EQ(nails(), 8);
    one.setPlayerScale(1.5f);
    // A change of scale must not add a second set of eight.
    EXPECT_EQ(nails(), 8);
    one.transform().setPosition({2, PlayerEvent::playerY, 0});
    wait(0.1f);
    EXPECT_GT(lost(rival), 0);
}

TEST_F(SkillTest, MushroomsLeaveTheNailsWhereTheyAre) {
    PlayerEvent& one = fighter({Get_Nail, ArenaHeigh_MagicMushroom});
    one.setPlayerScale(1);
    for (const Object* nail : one.object().at("baby").children()) {
        const vec3 away = nail->transform().worldPosition() - one.transform().worldPosition();
        EXPECT_NEAR(std::hypot(away.x, away.z), 0.6f, 0.01f);
    }
}

TEST_F(SkillTest, SkillsThatTheServerListsAreLearned) {
    PlayerEvent& one = fighter({Change_LaserCannon});
    one.skills().checkNewSkill({{1, {Change_LaserCannon, Ability_AddHit1}}, {2, {Special_Vampire}}});
    // Key 1 feeds m_learnSkillList and key 2 feeds m_skinSkillList. The cannon is known already
    // and must not appear twice.
    EXPECT_EQ(one.skills().m_learnSkillList, (std::vector<int>{Change_LaserCannon, Ability_AddHit1}));
    EXPECT_EQ(one.skills().m_skinSkillList, (std::vector<int>{Special_Vampire}));
    learn(one, Special_RandomAgain1);
    EXPECT_EQ(one.skills().m_allLearnList.size(), 3) << "a re-spin is spent at once";
}

/*
 * Draws offers of skills from SkillPool and checks which skills may show up together, how weights
 * steer the draw and what happens when few skills are left. The weights come from
 * SkillTables::shared(), which a test replaces before it makes the hero or pool that draws from
 * them. random9 settles a whole offer, and random(slot) then reads one place of it.
 */
#include <set>

#include "game/arena/GuideManager.h"
#include "game/data/skills/LoadSkill.h"
#include "game/data/skills/SkillTables.h"
#include "game/hero/LevelManager.h"
#include "game/hero/skills/SkillPool.h"
#include "tests/unit/combat/Fights.h"

struct PoolTest : Fights {
    static std::set<int> offer(PlayerEvent& hero) {
        hero.skills().pool.random9();
        std::set<int> all;
        // A set drops doubles, so 9 entries mean nine different ids; SkillPool::none counts as one
        // of them.
        for (int slot = 0; slot < SkillPool::slots; ++slot) all.insert(hero.skills().pool.random(slot));
        return all;
    }
    // An id listed three times weighs three times as much as one listed once.
    static void weigh(std::vector<int> skills) { SkillTables::shared().m_skillWeight = {{1, std::move(skills)}}; }
};

TEST_F(PoolTest, AnOfferHoldsNineSkillsOfDifferentFamilies) {
    PlayerEvent& hero = fighter();
    for (int round = 0; round < 500; ++round) {
        const std::set<int> all = offer(hero);
        EXPECT_EQ(all.size(), 9u);
        // These ids count as one family, of which an offer holds one at most.
        EXPECT_LE(std::ranges::count_if(all, [](int id) { return id == 1 || (id >= 103 && id <= 107); }), 1);
        const auto isWeapon = [&hero](int slot) {
            const int skill = hero.skills().pool.random(slot);
            return skill != Special_Sniper && Weapon::find(static_cast<ESkillType>(skill));
        };
        EXPECT_FALSE(isWeapon(2) && isWeapon(5) && isWeapon(8)) << "three weapons are no choice";
    }
}

TEST_F(PoolTest, LearnedSkillsLeaveThePoolAndAReplacedWeaponReturns) {
    weigh({Change_Track, Change_Track, Change_Track, Change_FireBall, Change_LaserCannon, Special_ReboundWall});
    PlayerEvent& hero = fighter({Change_Track});
    EXPECT_FALSE(offer(hero).contains(Change_Track));
    hero.skills().switchSkillType(Change_FireBall, ELearnSkillType::eLevel);
    EXPECT_TRUE(offer(hero).contains(Change_Track));
    EXPECT_FALSE(offer(hero).contains(Change_FireBall));
    hero.skills().switchSkillType(Change_LaserCannon, ELearnSkillType::eLevel);
    EXPECT_FALSE(offer(hero).contains(Special_ReboundWall)) << "a laser never meets a wall in flight";
}

TEST_F(PoolTest, SkillsWithMoreWeightComeMoreOften) {
    weigh({Ability_AddHit1, Ability_AddHit1, Ability_AddHit1, Ability_AddMaxHp1});
    int heavy = 0;
    for (int round = 0; round < 1000; ++round) {
        SkillPool pool;
        pool.initCurrentList();
        heavy += pool.getRandomV1() == Ability_AddHit1;
    }
    // Three of four entries are Ability_AddHit1, so 750 of 1000 draws are expected. The standard
    // deviation is about 14, which puts the limit of 50 beyond three and a half of them.
    EXPECT_NEAR(heavy, 750, 50);
}

TEST_F(PoolTest, AnEmptyPoolOffersNothing) {
    weigh({Change_Track, Change_FireBall, Change_LaserCannon});
    PlayerEvent& hero = fighter();
    EXPECT_TRUE(offer(hero).contains(SkillPool::none)) << "with only weapons left, too";
    weigh({});
    EXPECT_EQ(offer(fighter()), std::set<int>{SkillPool::none});
}

TEST_F(PoolTest, TheTutorialHasItsOwnOffers) {
    PlayerEvent& hero = fighter();
    GuideManager::Instance()->guideStep = StepFourth;
    LevelManager::Instance()->guideCurrentLevel = 2;
    // Called for its random9 only; the guide step and level must be set before it.
    offer(hero);
    EXPECT_EQ(hero.skills().pool.random(2), Arrow_Forward);
    EXPECT_EQ(hero.skills().pool.random(5), Arrow_Up);
    EXPECT_EQ(hero.skills().pool.random(8), Arrow_Backward);
    LevelManager::Instance()->guideCurrentLevel = 6;
    EXPECT_EQ(offer(hero).size(), 9u);
}

/// A hero gets a full choice up to the last level, in each arena, even with the weapons that make most other skills
/// useless.
TEST_F(PoolTest, ThereAreEnoughSkillsForAWholeMatch) {
    for (const char* place : {"", "5v5/", "arena_low/", "arena_heigh/", "arena_hot/", "arena_dark/"})
        for (const int first : {Arrow_Forward, Melee_Fire, Change_Radial}) {
            SkillTables::shared().m_skillWeight =
                LoadSkill::getSkillWeight("CSV/" + std::string(place) + "skillweight");
            PlayerEvent& hero = fighter({first});
            // Learns 24 skills, one from slot 2 of each new offer, so the offer checked below is
            // the one after the 24th.
            for (int level = 1; level < 25; ++level) {
                offer(hero);
                hero.skills().switchSkillType(hero.skills().pool.random(2), ELearnSkillType::eLevel);
            }
            const std::set<int> last = offer(hero);
            EXPECT_EQ(last.size(), 9u) << place << first;
            // A single empty place would still leave nine different entries, so it is looked for
            // by itself.
            EXPECT_FALSE(last.contains(SkillPool::none)) << place << first;
        }
}

/*
 * Plays out what follows the fall of the player's own hero: either a new hero takes its place with
 * the old one's skills and level, or the match ends. grown() makes a hero with something to lose,
 * fall() strikes it down and waits, and the tests then look at PlayerEvent::own() and at the count
 * of ends. The conditions that decide between the two are set beforehand, largely in TempNetData.
 */
#include "game/combat/SkillManager.h"
#include "game/core/GameConfigs.h"
#include "game/data/UserDataManager.h"
#include "game/hero/HPController.h"
#include "game/hero/LevelManager.h"
#include "game/hero/look/Look.h"
#include "game/hero/skills/SkillController.h"
#include "game/match/Aftermath.h"
#include "game/match/Match.h"
#include "game/net/TempNetData.h"
#include "tests/unit/hero/Heroes.h"

struct AftermathTest : Heroes {
    int ends = 0;
    TempNetData& match = *TempNetData::Instance();

    AftermathTest() {
        settings("server = http://localhost:1");
        SkillManager::Instance()->initCSV();
        LevelManager::Instance()->onStart();
        // A short table makes the level easy to work out: 35 points use up 10 and 20, and the 5
        // left over do not reach 30, so the hero is at level 3.
        LevelManager::Instance()->m_expList = {{1, 10}, {2, 20}, {3, 30}};
        GameConfigs::shared().over.add(*LevelManager::Instance(), [this](GameConfigs::GameOverType) { ++ends; });
    }
    PlayerEvent& grown() {
        PlayerEvent& own = *Match::Instance()->createPlayer(false);
        // Away from the origin, so that a revival at the place of the fall differs from one at a
        // default place.
        own.transform().setPosition({7, PlayerEvent::playerY, -4});
        game.step();
        LevelManager::Instance()->addExp(35);  // level 3, 350 points
        own.skills().switchSkillType(Ability_AddHit1, ELearnSkillType::eLevel);
        return own;
    }
    void fall(PlayerEvent& one) {
        one.health().reduceHP(10'000);
        // Outlasts the slide and the fading, after which the hero is destroyed. The reference
        // passed in is then dangling, so callers ask PlayerEvent::own() again.
        wait(1.6);
    }
};

TEST_F(AftermathTest, AFreeRevivalRestoresTheHeroOnce) {
    PlayerEvent& own = grown();
    own.skills().switchSkillType(Relive_Skill, ELearnSkillType::eLevel);
    phone.online = false;
    match.addShowRevivePanelTimes();  // an earlier way back, which was paid for
    fall(own);
    PlayerEvent* back = PlayerEvent::own();
    ASSERT_TRUE(back);
    EXPECT_EQ(ends, 0);
    // The tolerance leaves room for the slide of a falling hero, about 1.09 units in FallTest.
    EXPECT_NEAR(glm::distance(back->transform().position(), {7, PlayerEvent::playerY, -4}), 0, 1.2f) << "where it fell";
    // The unary plus turns the enumerators into int, so that the list has a single element type.
    for (const int skill : {20, +Ability_AddHit1, +Relive_Skill}) EXPECT_TRUE(back->skills().knows(skill)) << skill;
    EXPECT_EQ(back->skills().level, 3);
    EXPECT_EQ(back->skills().totalCount, 350);
    EXPECT_FLOAT_EQ(back->look().playerCurrentScale(), 1.1f);
    EXPECT_EQ(back->health().getHP(), back->health().getMaxHP());
    EXPECT_TRUE(back->getIsWudi() || UserDataManager::Instance()->getIsFirstGame());

    // The hero still knows Relive_Skill, yet its second fall ends the match: the free life is
    // spent.
    match.mReviveTimes = 0;
    fall(*back);
    EXPECT_EQ(ends, 1);
}

TEST_F(AftermathTest, SecondLifeKeepsToTheServersLimit) {
    match.ReliveTimesInOneRound = 1;
    // This uses up the one revival that the limit allows, so the learned skill can no longer help.
    match.addShowRevivePanelTimes();
    match.mReviveTimes = 0;
    PlayerEvent& own = grown();
    own.skills().switchSkillType(Relive_Skill, ELearnSkillType::eLevel);
    fall(own);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(PlayerEvent::own());
}

TEST_F(AftermathTest, WhoeverQuitAndBoughtAWayBackStillHasASecondLifeButNoFurtherOffers) {
    match.QuitByPlayer = true;
    match.mReviveTimes = 0;
    PlayerEvent& own = grown();
    own.skills().switchSkillType(Relive_Skill, ELearnSkillType::eLevel);
    fall(own);
    ASSERT_TRUE(PlayerEvent::own());
    fall(*PlayerEvent::own());
    EXPECT_EQ(ends, 1);

    // Resetting this leaves isQuitting as the reason why the next fall ends the match at once.
    match.hasUsedSecondLife = false;
    match.isQuitting = true;
    PlayerEvent& other = grown();
    other.skills().switchSkillType(Relive_Skill, ELearnSkillType::eLevel);
    fall(other);
    EXPECT_EQ(ends, 2);
}

TEST_F(AftermathTest, WithoutARevivalTheMatchEnds) {
    phone.online = false;
    match.mReviveTimes = 0;
    fall(grown());
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(PlayerEvent::own());
}

TEST_F(AftermathTest, TheTutorialMatchEndsWhenItsHeroFalls) {
    PlayerEvent& own = grown();
    own.skills().switchSkillType(Relive_Skill, ELearnSkillType::eLevel);
    MatchPlan::set({.lesson = Lesson::guided});
    fall(own);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(PlayerEvent::own());
}

/*
 * Hits and feeds heroes in an offline match and checks what winners, wounded and eaters get for
 * it. The fights go through Referee::hit, by way of beat() or directly, and the outcome is read
 * from the heroes and from shared managers: the player's points from LevelManager, a bot's from
 * its skills(), the counted victories from the arena record. Food is placed at a mouth instead of
 * being handed over, so game time has to pass before it is eaten.
 */
#include "game/arena/AgeManager.h"
#include "game/arena/FoodsManager.h"
#include "game/arena/map/TileMapManager.h"
#include "game/data/ConditionManager.h"
#include "game/data/UserDataManager.h"
#include "game/hero/EatController.h"
#include "game/hero/HPController.h"
#include "game/hero/LevelManager.h"
#include "game/hero/Referee.h"
#include "game/hero/skills/SkillController.h"
#include "tests/unit/hero/Heroes.h"

namespace {

/// An offline match with the player's hero in it.
struct RefereeTest : Heroes {
    PlayerEvent& own = hero({0, 0}, 1, ePlayer);
    Referee& referee = Referee::now();
    LevelManager& level = *LevelManager::Instance();

    RefereeTest() {
        GameValues::Instance()->player = own.object();
        // Level i gets the value 10 * i, so the thresholds run from 10 to 240 and the tests do not
        // depend on shipped tables.
        for (int i = 1; i < 25; ++i) level.m_expList[i] = static_cast<float>(10 * i);
        wait(4);  // until the hero's protection has ended
    }
    PlayerEvent& bot(int itsLevel, float health = 125) {
        PlayerEvent& made = hero({5, 5});
        made.skills().level = itsLevel;
        made.setHP(health);
        return made;
    }
    // Takes 50 health, which is fatal for the bots made with 40 and leaves a default one with 75.
    // A null attacker means that nobody earns the victory.
    static void beat(PlayerEvent& target, PlayerEvent* by) {
        Referee::now().hit({.target = target, .by = by, .damage = 50});
    }
};

TEST_F(RefereeTest, AWinnerIsPaidOnceByTheLevelOfTheBeatenHero) {
    const UserArenaOne& record =
        UserDataManager::Instance()->arenaData().arenaList.at(AgeManager::Instance()->arenaType);
    PlayerEvent& strong = bot(5, 40);
    beat(strong, &own);
    // The target has already fallen to the first hit, so this one must add neither points nor a
    // victory.
    beat(strong, &own);
    EXPECT_EQ(level.totalCount, 500);
    EXPECT_EQ(own.skills().totalCount, 500);
    EXPECT_EQ(record.killoffline, 1);
    EXPECT_EQ(record.killofflineover, 1);
    EXPECT_EQ(ConditionManager::Instance()->offNSBeatNum, 1);
    beat(bot(1, 40), &own);
    EXPECT_EQ(record.killoffline, 2);
    EXPECT_EQ(record.killofflineover, 1) << "the own hero is at level 3 by now";

    PlayerEvent& winner = bot(1);
    beat(bot(5, 40), &winner);
    EXPECT_EQ(winner.skills().totalCount, 500);
    beat(bot(5, 40), nullptr);
    EXPECT_EQ(record.killoffline, 2);

    own.setHP(40);
    referee.hit({.target = own, .by = winner, .damage = 50, .weapon = Pet_BoomerangBaby, .hurtsAnyway = true});
    // The 500 points this bot earned above are subtracted, to leave only what the bat brought in.
    const int paid = winner.skills().totalCount - 500;
    EXPECT_GE(paid, 100 * own.skills().level) << "for a bat's prey a bot is paid, also when it is the player";
    EXPECT_LT(paid, 100 * own.skills().level + 100);
}

TEST_F(RefereeTest, AHitCanBothHealAndHurtTheAttacker) {
    PlayerEvent& target = bot(1);
    target.reboundHitRatio = 0.1f;
    PlayerEvent& giver = bot(1);
    giver.health().setHP(60);
    giver.killAddHP = 30;
    // Of 50 damage, a fifth (10) comes back to the attacker as health and a tenth (5) is rebounded
    // onto it: 60 + 10 - 5 = 65.
    referee.hit({.target = target, .by = giver, .damage = 50, .vampireRatio = 0.2f});
    EXPECT_EQ(target.health().getHP(), 75);
    EXPECT_EQ(giver.health().getHP(), 60 + 10 - 5);
    target.health().setHP(50);
    // Exactly 50 health meets 50 damage, which is fatal, so killAddHP is added as well. This hit
    // has no vampireRatio, hence 65 + 30 - 5 = 90.
    beat(target, &giver);
    EXPECT_EQ(giver.health().getHP(), 65 + 30 - 5);
}

TEST_F(RefereeTest, FoodGivesLevelsToThePlayerPointsToBotsAndHealthToAll) {
    GameValues& scene = *GameValues::Instance();
    scene.ExpObjects = scene.HPObjects = arena;
    scene.ExpObj = "prefab/Foods/Exp"_template;
    scene.HPObj = "prefab/Foods/HP"_template;
    ASSERT_TRUE(TileMapManager::Instance()->readTileMap(1));
    FoodsManager& foods = *FoodsManager::Instance();

    // Heroes eat whatever touches their mouths.
    own.replyExp = 1.5f;
    const Ref<Object> crumb = foods.createExp(4, {0, 0.5f, 0}, true);
    const Ref<Object> gem = foods.createExp(4, {0, 0.5f, 0}, false);
    wait(0.05);
    // Each of the two pieces is worth 4 * 1.5 = 6, together 12, and shows up as 120 points.
    EXPECT_EQ(level.totalCount, 120);
    EXPECT_FALSE(crumb);
    ASSERT_TRUE(gem);
    // With false as its last argument the food outlives being eaten and turns up elsewhere,
    // whereas the crumb is gone.
    EXPECT_NE(gem->transform().position(), vec3(0, 0.5f, 0));

    PlayerEvent& eater = bot(1);
    eater.health().setHP(50);
    eater.replyHP = 1.5f;
    foods.createExp(4, {5, 0.5f, 5}, false);
    foods.createHP(20, {5, 0.5f, 5});
    wait(0.05);
    EXPECT_EQ(eater.skills().totalCount, 10);
    // replyHP scales the food: 50 + 20 * 1.5 = 80.
    EXPECT_EQ(eater.health().getHP(), 80);
    EXPECT_EQ(eater.skills().level, 1);

    // It lies 1.3 away from the bot, out of reach until the mouth has grown.
    const Ref<Object> far = foods.createExp(4, {6.3f, 0.5f, 5}, true);
    wait(0.05);
    EXPECT_TRUE(far);
    eater.mouth().setScale(2);
    eater.mouth().setScale(2);
    wait(0.05);
    EXPECT_FALSE(far);

    own.playFellGround();
    const Ref<Object> late = foods.createExp(4, own.transform().position(), true);
    wait(0.05);
    EXPECT_TRUE(late) << "the fallen eat nothing";
}

}  // namespace

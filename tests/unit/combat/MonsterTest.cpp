/*
 * Checks how monsters behave from their table row to their replacement: whom they attack, how far
 * they follow and what a fallen one leaves. monster() builds one in the middle of the arena,
 * putOwn() moves the player's hero into or out of its range, and hurt() makes that hero its enemy.
 * The tests then let time pass and compare distances and counts, while the last one has
 * MonsterManager fill the lairs.
 */
#include "game/arena/MonsterSkillController.h"
#include "game/combat/MonsterController.h"
#include "game/combat/MonsterManager.h"
#include "game/hero/LevelManager.h"
#include "game/hero/Referee.h"
#include "tests/unit/combat/Fights.h"

struct MonsterTest : Fights {
    // Starts 12 units from the lair, outside the range of 7 that monster() sets.
    PlayerEvent& own = fighter({}, {-12, 0}, ePlayer);

    MonsterTest() { own.setHP(100000); }

    /// A monster whose lair is in the middle of the arena.
    MonsterController& monster(EMonsterType type) {
        // A copy, so the changes below do not reach the shared table.
        MonsterData data = MonsterManager::Instance()->m_monsterList.front();
        data.type = type;
        data.range = 7;
        data.shootTime = 1;
        PlayerEvent& made = makeHero({.playerType = eMonster, .name = "", .body = "monster/mm1"_template});
        MonsterController& mind = made.object().add<MonsterController>();
        mind.setMonsterData(data);
        game.step();
        return mind;
    }
    void putOwn(vec2 place) { own.transform().setPosition({place.x, PlayerEvent::playerY, place.y}); }
    void hurt(MonsterController& monster, float damage = 1) {
        Referee::now().hit({*monster.object().get<PlayerEvent>(), own, damage});
    }
    // The lair is at the origin, so the length without height is the distance.
    static float fromLair(const MonsterController& monster) {
        return glm::length(monster.transform().position() * vec3(1, 0, 1));
    }
    std::vector<MonsterController*> all() { return arena.allInChildren<MonsterController>(); }
};

TEST_F(MonsterTest, TheirTableRowDefinesThem) {
    const MonsterController& one = monster(eStandShoot);
    const PlayerEvent& hero = *one.object().get<PlayerEvent>();
    EXPECT_EQ(hero.now.hit, one.data().hit);
    EXPECT_EQ(hero.health().getMaxHP(), one.data().HP) << "no skin has a say in it";
    EXPECT_EQ(hero.skills().m_skinSkillList.size(), 0);
}

TEST_F(MonsterTest, TheyAttackOnlyAHeroWhoHurtThem) {
    for (const EMonsterType type : {eStandShoot, eRandomMove}) {
        MonsterController& one = monster(type);
        putOwn({-5, 0});
        int shots = 0;
        one.object().get<PlayerEvent>()->arrows().fired.add(one, [&shots] { ++shots; });
        // Time enough for two shots at a shootTime of 1, so none means that it holds its fire.
        wait(2.5f);
        EXPECT_EQ(shots, 0);
        hurt(one);
        wait(4);  // a strolling one does not always see its enemy
        EXPECT_GE(shots, 2);
        EXPECT_EQ(fromLair(one) > 0.1f, type == eRandomMove);
        one.object().destroy();
    }
}

TEST_F(MonsterTest, AChaserFollowsReturnsHomeAndRests) {
    MonsterController& one = monster(ePursuit);
    putOwn({-6.8f, 0});
    hurt(one);
    wait(1);
    // It stops about 6 units from the hero: 6.8 - 0.8.
    EXPECT_NEAR(fromLair(one), 0.8f, 0.2f) << "near enough is near enough";
    float farthest = 0;
    for (int i = 0; i < 8; ++i) {  // the hero leads it away
        putOwn({-7 - static_cast<float>(i), 0});
        wait(0.5f);
        farthest = std::max(farthest, fromLair(one));
    }
    EXPECT_GT(farthest, 5);
    const auto isHome = [&one] { return fromLair(one) < 0.5f; };
    for (int i = 0; i < 40 && !isHome(); ++i) wait(0.1f);
    // Within its range and 0.2 farther than the 6 units it keeps, so following again moves it by
    // about 0.2.
    putOwn({6.2f, 0});
    wait(1.5f);
    EXPECT_TRUE(isHome()) << "it rests";
    wait(1);
    EXPECT_GT(one.transform().position().x, 0.1f) << "and follows again";
}

TEST_F(MonsterTest, AFallenOneGivesPointsDropsASkillAndIsReplaced) {
    Object& lairs = arena.addChild("Monster");
    MonsterManager& manager = *MonsterManager::Instance();
    // The lairs have to stand before initMonsterData() fills them.
    for (int i = 1; i <= 6; ++i)
        lairs.addChild(std::to_string(i)).transform().setPosition({static_cast<float>(2 * i), 0, 8});
    for (MonsterData& kind : manager.m_monsterList) kind.normalPoint = 1;
    manager.initMonsterData();
    ASSERT_EQ(all().size(), 6) << "one in each lair";
    const int before = LevelManager::Instance()->totalCount;
    hurt(*all().front(), 10000);
    EXPECT_GT(LevelManager::Instance()->totalCount, before);
    const auto left = arena.allInChildren<MonsterSkillController>();
    ASSERT_EQ(left.size(), 1);
    EXPECT_NE(left[0]->getSkillID(), 0);
    // The replacement has to come between 1.9 and 2.2 seconds after the fall.
    wait(1.9f);
    EXPECT_EQ(all().size(), 5);
    wait(0.3f);
    EXPECT_EQ(all().size(), 6);
}

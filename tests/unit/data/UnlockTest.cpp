/*
 * Checks what a player has unlocked: arenas, heroes and the looks that heroes can wear. The tests
 * write scores, kills and coins straight into the profile and then ask ConditionManager,
 * AgeManager or HeroSkinManager. HeroTest adds two small tables to the shared fixture and has the
 * manager load them before each test, so its expectations rest on the rows written there and not
 * on the shipped heroes.
 */
#include <gtest/gtest.h>

#include "engine/object/World.h"
#include "game/arena/AgeManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/NativeDataManager.h"
#include "game/core/mode/MatchPlan.h"
#include "game/data/ConditionManager.h"
#include "game/data/UserDataManager.h"
#include "game/data/heroes/HeroSkinManager.h"
#include "game/data/live/NewPlayerCard.h"
#include "tests/unit/data/Start.h"

namespace {

struct UnlockTest : testing::Test {
    Game game;
    // These references are taken after the game above has been built, since members are set up in
    // the order of their declaration.
    UserDataManager& profile = *UserDataManager::Instance();
    ConditionManager& conditions = *ConditionManager::Instance();
    UserArenaOne& arena(EArenaType type) { return profile.arenaData().arenaList[type]; }
};

TEST_F(UnlockTest, ArenasOpenOneAfterTheOther) {
    // Gives the numbers of the open arenas as one string, so that 12 means arenas 1 and 2.
    const auto open = [&] {
        std::string types;
        for (int type = eNormal; type <= eALL; ++type)
            if (conditions.checkUnlockTheArena(static_cast<EArenaType>(type))) types += std::to_string(type);
        return types;
    };
    EXPECT_EQ(open(), "1");
    arena(eLow).maxofflineScore = 2499;
    EXPECT_EQ(open(), "1");
    arena(eLow).maxofflineScore = 2500;
    EXPECT_EQ(open(), "12");
    // Kills online and offline are added up. The 299 here are one short for arena 4, which opens
    // when a single offline kill makes 300. In the same way 150 and 50 count as 200.
    arena(eHot).killonline = 299;
    arena(eHeigh).killonline = 150;
    arena(eHeigh).killoffline = 50;
    EXPECT_EQ(open(), "123");
    arena(eHot).killoffline = 1;
    EXPECT_EQ(open(), "1234");
}

TEST_F(UnlockTest, HeroesAreUnlockedByTheirConditions) {
    arena(eDark).killoffline = 10;
    arena(eHot).killoffline = 9;
    arena(eLow).maxonlineScore = 700;
    profile.setBattleBestScore(900);
    profile.setCoinNum(50);
    conditions.offLineBeatNum = 3;
    NativeDataManager::Instance()->settotalStartUpGame(4);
    // A condition has three parts: its kind, an arena and the number to reach. Arena 5 stands for
    // all arenas, but takes the best one and not the sum: with 10 and 9 kills, 3:5:10 is met and
    // 3:5:11 is not. A lone carriage return, as a table line may leave behind, counts as no
    // condition.
    const std::pair<const char*, bool> cases[]{
        {"", true},         {"\r", true},        {"3:4:10", true},  {"3:3:10", false},
        {"3:5:10", true},   {"3:5:11", false},   {"1:1:700", true}, {"1:1:701", false},
        {"1:5:900", true},  {"5:0:4", true},     {"5:0:5", false},  {"12:2:3", true},
        {"15:1:51", false}, {"15:1:50\r", true}, {"5:9:4", true},  // days of play are counted for all arenas together
    };
    for (const auto& [text, met] : cases) EXPECT_EQ(conditions.checkUnlockTheSkin({text}), met) << text;
    EXPECT_FALSE(conditions.checkUnlockTheSkin({}));
    conditions.clearBeatNum();
    EXPECT_FALSE(conditions.checkUnlockTheSkin({"12:2:3"}));

    FaultCatcher faults;
    // In turn an unknown kind, an arena too high, an arena below zero, a part too few and no
    // numbers at all. The first three ask for 0, which any count would reach, so they must be
    // refused for their form. Each report has to quote the text.
    for (const char* wrong : {"16:1:0", "3:6:0", "3:-1:0", "3:1", "a:b:c"}) {
        EXPECT_FALSE(conditions.checkUnlockTheSkin({wrong}));
        EXPECT_NE(faults.all().find(wrong), std::string::npos);
    }
}

TEST_F(UnlockTest, OneTestGroupGetsTheSkillsOfTheHighArena) {
    AgeManager& arenas = *AgeManager::Instance();
    // Puts the player into group 2. Only the first path below is affected by it: an online match
    // gets the skills of the low arena, and eNormal has a table of its own.
    NativeDataManager::Instance()->save("KEY_AI_ABTEST", 2);
    EXPECT_EQ(arenas.getSkillWeightPath(), "CSV/arena_heigh/skillweight");
    MatchPlan::set({.isOnline = true});
    EXPECT_EQ(arenas.getSkillWeightPath(), "CSV/arena_low/skillweight");
    MatchPlan::set({.arena = eNormal});
    EXPECT_EQ(arenas.getSkillWeightPath(), "CSV/skillweight");
}

struct HeroTest : UnlockTest {
    Tables tables{game};
    HeroSkinManager& heroes = *HeroSkinManager::Instance();

    void SetUp() override {
        std::string skins = "1\n2\n3\n4\n";
        // Each pair is a hero and his buy value. The resource number is a 9 in front of the id, so
        // look 12 has 912.
        for (const auto& [id, buy] : {std::pair{1, 0}, {7, 1}, {12, 4}, {13, 7}})
            skins += "_ " + std::to_string(id) + " name 9" + std::to_string(id) + " 5 _ _ FFFFFF " +
                     std::to_string(buy) + " 0 _ 1 1 0 _ 2.6 -1 -1 -1 -1 -1 -1 2\n";
        tables.write("CSV/skin", skins);
        // Hero 1 has two lines, which together give him the looks 1 and 13. Hero 7 gets 7 and 12,
        // and the word in his list is passed over.
        tables.write("CSV/hero_skin_config", "hero skins\n1 1\n7 7:12:word\n1 13\n12 12\n");
        // Must come after both tables are written, because it reads them.
        heroes.initData();
    }
};

TEST_F(HeroTest, RepeatedLinesOfAHeroAreMerged) {
    ASSERT_EQ(heroes.skinSystemList().size(), 3u);
    EXPECT_TRUE(heroes.getSkinSystem(1)->getSkinItem(13));
    EXPECT_EQ(heroes.getSkinSystem(7)->skinList.size(), 2u);
    EXPECT_TRUE(heroes.getSkinSystem(12));
}

TEST_F(HeroTest, EachHeroHasAStateAndAnOrigin) {
    profile.setUnlockSkinId(12, true);
    const auto states = [&] {
        std::vector<int> all;
        for (const int hero : {7, 12, 13, 99})
            all.insert(all.end(), {heroes.GetHeroSta(hero), heroes.GetHeroOrigin(hero)});
        return all;
    };
    // Each hero gives two numbers, his state and his origin. The origin is the buy value from the
    // table, 1 for hero 7 and 7 for hero 13, but 1000 for hero 12, who is unlocked.
    EXPECT_EQ(states(), (std::vector{-2, 1, -1, 1000, -2, 7, -2, 0}));  // no hero 99: uses the first row
    NewPlayerCard::Instance()->newPlayerCardDataConfig = {.activityStatus = 1, .cardStatus = 1};
    // The card changes hero 7 alone, the one whose buy value is 1.
    EXPECT_EQ(states(), (std::vector{4, 4, -1, 1000, -2, 7, -2, 0}));
}

TEST_F(HeroTest, AHeroWearsOnlyItsOwnLooks) {
    // Look 12 belongs to hero 7 but is still locked. In the next attempt it is unlocked, but hero
    // 1 does not have it in his list. Neither attempt may change what the player wears.
    EXPECT_FALSE(heroes.setSelectHeroSkin(7, 12));
    profile.setUnlockSkinId(12, true);
    EXPECT_FALSE(heroes.setSelectHeroSkin(1, 12));
    EXPECT_EQ(profile.getSkinId(), 1);
    EXPECT_TRUE(heroes.setSelectHeroSkin(7, 12));
    EXPECT_EQ(profile.getSkinId(), 12);
    EXPECT_EQ(profile.GetSkinResID(), 912);
}

TEST_F(HeroTest, ANewLookMarksItsHero) {
    struct Listener : Component {
        int calls = 0;
        void hear() { ++calls; }
    };
    Listener& lobby = game.world().add<Listener>("lobby");
    EventDispatcher::shared().AddEventListener(eEventRefreshSkinShopRedDot, lobby, &Listener::hear);
    // No hero has a look 99, so nothing is marked and nobody is told.
    heroes.SetHeroSkinNew(99);
    EXPECT_EQ(lobby.calls, 0);
    heroes.SetHeroSkinNew(13);
    EXPECT_EQ(lobby.calls, 1);
    // The mark goes to hero 1, in whose list look 13 stands.
    EXPECT_TRUE(heroes.getSkinSystem(1)->_new);
    EXPECT_FALSE(heroes.getSkinSystem(7)->_new);
}

}  // namespace

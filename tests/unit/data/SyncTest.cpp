/*
 * Sends made-up server replies through the same steps as a profile sync and looks at what the
 * game's managers hold afterwards. Each test calls sync, often several times in a row, because the
 * rules are about change: what a later reply replaces, what it removes and what it leaves alone.
 * The helper parses the members, lets ProfileSync apply the profile and then has AtSync hand the
 * rest to the activities. Two tests look elsewhere, at the heroes that are uploaded and at points
 * that arrive with a reward.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "game/activities/AllActivityVarSystem.h"
#include "game/activities/BoxEggActivityVarSystem.h"
#include "game/activities/ChristmasLogin.h"
#include "game/activities/NianShouDataManager.h"
#include "game/data/AtSync.h"
#include "game/data/Rewards.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/NewPlayerCard.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/data/skills/LoadSkill.h"
#include "game/data/sync/ProfileSync.h"
#include "game/data/sync/UserDataContent.h"
#include "game/net/TempNetData.h"

namespace {

struct SyncTest : testing::Test {
    Game game;

    /// Applies a successful reply with these members.
    static void sync(const std::string& members) {
        const Answer<record::Unread> reply(std::string_view(R"({"code":0,"data":{)" + members + "}}"));
        // A failed ASSERT only returns from this function, which has to be void for that. The
        // calling test goes on to its own checks.
        ASSERT_TRUE(reply);
        ASSERT_TRUE(ProfileSync::syncDataToLoacl(*reply, ProfileSync::createUserData()));
        AtSync::handOn(*reply->object, SyncStep::giftBoxes, SyncStep::weekCards);
        AtSync::handOn(*reply->object, SyncStep::ranked, SyncStep::ranked);
        AtSync::handOn(*reply->object, SyncStep::heroSale, SyncStep::eggBoxes);
        AtSync::handOn(*reply->object, SyncStep::beast, SyncStep::beast);
    }
};

TEST_F(SyncTest, WhatTheServerNoLongerListsIsGone) {
    const auto& inventory = *PropVarDataManger::Instance();
    // An entry is a prop id and its count, so this is 7 of prop 500 and 30 of prop 1201. The next
    // list replaces the whole inventory: prop 500 drops to 2, and prop 1201 disappears.
    sync(R"("gamedata":{},"propAllStr":"500:7,1201:30")");
    sync(R"("gamedata":{},"propAllStr":"500:2")");
    EXPECT_EQ(inventory.GetPropVarDataItemOfPropId(500)->propNum, 2);
    EXPECT_FALSE(inventory.GetPropVarDataItemOfPropId(1201));
    // A text that is no list must not count as an empty one, or the player would lose everything.
    sync(R"("gamedata":{},"propAllStr":"no list")");
    EXPECT_TRUE(inventory.GetPropVarDataItemOfPropId(500));
}

TEST_F(SyncTest, OnlyOwnedHeroesAreUploaded) {
    const auto& heroes = LoadSkill::getSkinConfigList();
    // Both searches are dereferenced unchecked, so the shipped table needs a hero with buy 1 and
    // one with buy 2.
    const int lent = std::ranges::find(heroes, 1, &SkinItemConfig::buy)->id;
    const int owned = std::ranges::find(heroes, 2, &SkinItemConfig::buy)->id;
    profile().setUnlockSkinId(owned, true);
    // With both states at 1 the card makes the hero with buy 1 count as unlocked. The assertion
    // below makes sure of that, since otherwise the upload would leave him out for the wrong
    // reason.
    NewPlayerCard::Instance()->newPlayerCardDataConfig = {.activityStatus = 1, .cardStatus = 1};
    ASSERT_TRUE(profile().getIsUnlockSkinId(lent));

    std::vector<int> sent;
    for (const SkinData& hero : ProfileSync::createUserData().skinData) sent.push_back(hero.id);
    // Hero 1 is in the upload although this test never unlocks him.
    EXPECT_EQ(sent, (std::vector{1, owned}));
}

TEST_F(SyncTest, AbsentMembersGetDefaultsAndUnreadableOnesChangeNothing) {
    TempNetData& net = *TempNetData::Instance();
    QualifyingDataManager& ranked = *QualifyingDataManager::Instance();
    // The entries of arenaData belong to arenas by their position, so the empty first one is
    // needed to bring the score of 70 to eLow.
    const std::string all =
        R"("gamedata":{"coin":5,"diamond":6,"skinList":"1"},"arenaData":[{},{"maxonlineScore":70,"unlock":1}],)"
        R"("settlementCoinMultiple":9,"reviveBaseCoin":40,"qualifyingScore":350,"qualifyingKilledNum":8,)"
        R"("dragonActivity":{"activityIsActive":1})";
    sync(all);
    EXPECT_EQ(profile().videoGetCoinMultiple(), 9);
    EXPECT_EQ(net.reviveBaseCoin, 40);
    EXPECT_TRUE(NianShouDataManager::Instance()->activityData);

    // A value that cannot be read keeps the old one without stopping its neighbours: coin stays 5
    // while diamond becomes 7. The 0.5 counts as unreadable too, since reviveBaseCoin stays 40 and
    // is not rounded.
    sync(R"("gamedata":{"coin":"x","diamond":7},"arenaData":[{},{"maxonlineScore":"x"}],"settlementCoinMultiple":"x",)"
         R"("reviveBaseCoin":0.5,"qualifyingScore":[],"qualifyingKilledNum":"x")");
    EXPECT_EQ(profile().CoinNum(), 5);
    EXPECT_EQ(profile().DiamondNum(), 7);
    EXPECT_EQ(profile().arenaData().arenaList[eLow].maxonlineScore, 70);
    EXPECT_EQ(profile().videoGetCoinMultiple(), 9);
    EXPECT_EQ(net.reviveBaseCoin, 40);
    EXPECT_EQ(ranked.WinKilledNumber, 8);
    EXPECT_FALSE(NianShouDataManager::Instance()->activityData);  // no hunt without data about it

    // Members that are missing altogether fall back to defaults, here 3, 25 and 0. The coins are
    // an exception and stay 5.
    sync(R"("gamedata":{})");
    EXPECT_EQ(profile().CoinNum(), 5);
    EXPECT_EQ(profile().videoGetCoinMultiple(), 3);
    EXPECT_EQ(net.reviveBaseCoin, 25);
    EXPECT_EQ(ranked.WinKilledNumber, 0);
    EXPECT_EQ(ranked.QualifyingScore(), 350);  // earned scores stay
}

TEST_F(SyncTest, AnUnreadableNumberSpoilsNothingElseInItsActivity) {
    // The bad score comes before scoreLimit, and the bad propNum is in the first of two exchange
    // items. The limit of 9 and both items must arrive nevertheless.
    sync(R"("gamedata":{},"activityList":[{"activityId":1,"score":"x","activityIsActive":1,"scoreLimit":9,)"
         R"("exchangeContent":[{"exchangeId":1,"propNum":"x"},{"exchangeId":2}]},{"activityId":2}])");
    auto& activities = *AllActivityVarSystem::Instance();
    ASSERT_EQ(activities.GetAllActivityVarItem().size(), 2u);
    EXPECT_EQ(activities.GetAllActivityVarItemOfKey(1).scoreLimit, 9);
    EXPECT_EQ(activities.GetAllActivityVarItemOfKey(1).allexchangeItems.size(), 2u);
}

TEST_F(SyncTest, WhatASyncSaysReplacesWhatItSaidBefore) {
    // The three gaps take activityIsActive, score and exchangeIsActive. Doubled braces are how fmt
    // writes a single one, and the comma at the end is there because syncAll puts activity 2
    // behind this entry.
    constexpr std::string_view weekend =
        R"({{"activityId":1,"activityIsActive":{},"activityGame":3,"score":{},"exchangeIsActive":{}}},)";
    auto& activities = *AllActivityVarSystem::Instance();
    const auto syncAll = [](const std::string& list, const std::string& boxes) {
        sync(R"("gamedata":{},"boxIsActive":1,"activityList":[)" + list + R"({"activityId":2,"exchangeIsActive":1}],)" +
             R"("boxContent":[)" + boxes + "]");
    };
    // With activityIsActive 0 the weekend is not open, yet GetActivityVarItems lists it beside
    // activity 2.
    syncAll(fmt::format(weekend, 0, 10, 0), R"({"boxId":1,"isActive":1,"coinLimit":0},{"boxId":2,"isActive":1})");
    EXPECT_FALSE(activities.GetAllActivityVarItemOfActivityGameType(3).IsActivityOpen());
    EXPECT_EQ(activities.GetActivityVarItems().size(), 2u) << "the weekend is announced";

    // The same activity comes again with other values. It must be updated and not added, so there
    // are still two, and the score goes from 10 to 20. Box 2 has lost its isActive and can no
    // longer be found.
    syncAll(fmt::format(weekend, 1, 20, 1), R"({"boxId":1,"isActive":1,"coinLimit":3,"advLimit":3},{"boxId":2})");
    EXPECT_EQ(activities.GetAllActivityVarItem().size(), 2u);
    EXPECT_EQ(activities.GetAllActivityVarItemOfActivityGameType(3).score, 20) << "it has begun meanwhile";
    EXPECT_EQ(activities.GetActivityVarItems().back().ActivityId, 1) << "the weekend stands last";
    auto& boxes = *BoxEggActivityVarSystem::Instance();
    EXPECT_EQ(boxes.GetBoxEggActivityVarItemOfBoxId(1)->coinNum, 3);
    EXPECT_FALSE(boxes.HasAdvAndCoinNums()) << "neither a video nor coins";
    EXPECT_FALSE(boxes.GetBoxEggActivityVarItemOfBoxId(2));

    // The list still holds activity 2, so only the weekend goes. No boxes are left, and that
    // closes the box activity even though boxIsActive is still 1.
    syncAll("", "");
    EXPECT_EQ(activities.GetActivityVarItems().size(), 1u) << "the server no longer mentions the weekend";
    EXPECT_TRUE(activities.isAnyOpen());
    EXPECT_FALSE(boxes.isOpen());
    sync(R"("gamedata":{})");
    EXPECT_TRUE(activities.isAnyOpen()) << "a sync without a list says nothing";
}

TEST_F(SyncTest, ChristmasIsThereOnlyWhileTheServerSaysSo) {
    // The rounds differ only in this number. The second 1 shows that Christmas can return after it
    // was gone, and 2 shows that not every value above zero means open.
    for (const int isOpen : {1, 2, 1, 0}) {
        sync(fmt::format(R"("gamedata":{{}},"saleActive":{{"saleActiveOpen":{},"totalLoginAwardConfig":"[{{}}]"}})",
                         isOpen));
        EXPECT_EQ(ChristmasLogin::Instance()->isKnown(), isOpen == 1) << isOpen;
    }
}

TEST_F(SyncTest, PointsThatComeWithAGiftCountForTheirFestival) {
    // Activity 3 comes without a score and so starts from 0.
    sync(R"("gamedata":{},"activityList":[{"activityId":2,"score":10},{"activityId":3}])");
    PropVarDataManger::Instance()->InitDataFromHttp40("602:10,603:0");
    // The first text is what was given, the second the new totals. Festival 2 had 10 points and
    // gets the 15 that were given, which makes 25; adding the total of 25 would give 35. Festival
    // 3 gets its 8 from the next call, which brings no totals.
    Rewards::Instance()->grant("602:15,401:5", "602:25,603:0,401:5");
    Rewards::Instance()->grant("603:8", {});
    Rewards::Instance()->grant("", "");
    const auto score = [](int festival) {
        return AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(festival).score;
    };
    EXPECT_EQ(score(2), 25);
    EXPECT_EQ(score(3), 8);
    EXPECT_TRUE(PropVarDataManger::Instance()->GetPropVarDataItemOfPropId(602)) << "an answer about nothing took it";
}

}  // namespace

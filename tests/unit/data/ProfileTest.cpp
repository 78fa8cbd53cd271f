/*
 * Puts the player's stored state through restarts, server replies and damaged records, and checks
 * what is left of money, skins, arenas, inventory and offers, besides prices and version order.
 * Tests of a restart keep one Folder and open one Start after another on it; the first has to end
 * before the second begins, so that the second run works from what was stored. Others use a bare
 * Game and its singletons. The profile holds the balance, and the inventory mirrors it as prop 401
 * for coins and 402 for diamonds.
 */
#include <gtest/gtest.h>

#include "game/activities/SevenLogin.h"
#include "game/core/NativeDataManager.h"
#include "game/data/UserDataManager.h"
#include "game/data/Version.h"
#include "game/data/XMLParsing.h"
#include "game/data/heroes/HeroSkinManager.h"
#include "game/data/live/NewPlayerCard.h"
#include "game/data/props/PropVarDataManger.h"
#include "game/data/skills/LoadSkill.h"
#include "game/net/online/Whereabouts.h"
#include "game/ui/Promotions.h"
#include "tests/server/PlayUntil.h"
#include "tests/unit/data/Start.h"

namespace {

NativeDataManager& saved() { return *NativeDataManager::Instance(); }
// Gives -1 for a prop that the inventory does not know, which keeps it apart from one held zero
// times.
int held(int prop) {
    const PropVarDataItem* item = PropVarDataManger::Instance()->GetPropVarDataItemOfPropId(prop);
    return item ? item->propNum : -1;
}

TEST(ProfileTest, SurvivesARestart) {
    // The folder outlives both runs below and is all that they share.
    const Folder player;
    {
        const Start first(player);
        profile().OnStart();
        EXPECT_TRUE(profile().getIsFirstGame());
        EXPECT_EQ(saved().getOldUserAcceptAward(), 0);
        EXPECT_TRUE(profile().getIsUnlockSkinId(1));
        EXPECT_TRUE(profile().getArenaUnlock(eLow));
        EXPECT_FALSE(profile().getArenaUnlock(eHeigh));
        EXPECT_FALSE(saved().getArenaData("").empty());

        profile().setNickName("Zoë");
        profile().setCoinNum(250);
        profile().setDiamondNum(7);
        profile().setSkinId(9);
        profile().SetSkinResID(12);
        profile().setUnlockSkinId(9, true);
        profile().setIsFirstGame();
        profile().setAIBestScore(500);
        // A lower score must not replace the best one, so 500 is expected after the restart.
        profile().setAIBestScore(400);
        profile().arenaData().arenaList[eLow].killoffline = 30;
        profile().setArenaUnlock(eHeigh);
    }
    const Start second(player);
    profile().OnStart();
    EXPECT_EQ(profile().NickName(), "Zoë");
    EXPECT_EQ(profile().CoinNum(), 250);
    EXPECT_EQ(profile().DiamondNum(), 7);
    EXPECT_EQ(profile().getSkinId(), 9);
    EXPECT_EQ(profile().GetSkinResID(), 12);
    EXPECT_TRUE(profile().getIsUnlockSkinId(9));
    EXPECT_FALSE(profile().getIsFirstGame());
    EXPECT_EQ(profile().getAIBestScore(), 500);
    EXPECT_EQ(profile().arenaData().arenaList[eLow].killoffline, 30);
    // The guide is due once the arena has been unlocked, and stays due until
    // setArenaHeighFirstUnlock is called.
    EXPECT_TRUE(profile().getShowHeighGuide());
    profile().setArenaHeighFirstUnlock();
    EXPECT_FALSE(profile().getShowHeighGuide());
    EXPECT_EQ(profile().UserId(), -1);  // the server assigns it in each run
}

TEST(ProfileTest, AnUnreadableArenaRecordIsReplacedByANewOne) {
    // Whether the text is no JSON, has members of the wrong kind or lists numbers where arenas
    // belong, the result is a full list of five with the low arena open and the normal one locked.
    // Code that indexes the list by arena relies on this length.
    for (const char* text : {"", "{", "7", R"({"arenaList":[],"heighFirstUnlock":"x"})", R"({"arenaList":{}})",
                             R"({"arenaList":[1,2,3,4,5]})"}) {
        Game game;
        saved().saveArenaData(text);
        const UserArenaData data = profile().GetArenaData();
        ASSERT_EQ(data.arenaList.size(), 5u) << text;
        EXPECT_TRUE(data.arenaList[eLow].unlock) << text;
        EXPECT_FALSE(data.arenaList[eNormal].unlock) << text;
        EXPECT_EQ(data.heighFirstUnlock, 0) << text;
    }
}

TEST(ProfileTest, ArenaRecordsOfOtherVersionsAreRead) {
    // Arenas are found by position: the second entry is the low one and the third the high one.
    // The missing fifth entry is filled in, the low arena is open although its entry does not say
    // so, and a gameNumber of 1.5 does not spoil the 900 beside it.
    const auto data = UserArenaData::parse(
        R"({"arenaList":[{},{"killoffline":7},{"unlock":true,"maxofflineScore":900,"gameNumber":1.5},{}]})");
    ASSERT_EQ(data.arenaList.size(), 5u);
    EXPECT_TRUE(data.arenaList[eLow].unlock && data.arenaList[eHeigh].unlock);
    EXPECT_EQ(data.arenaList[eLow].killoffline, 7);
    EXPECT_EQ(data.arenaList[eHeigh].maxofflineScore, 900);
}

TEST(ProfileTest, AnUnknownArenaBecomesTheLowOne) {
    // The five arenas have the indexes 0 to 4, so these values lie just below, just above and far
    // outside the range.
    for (const int stored : {-1, 5, 1 << 30}) {
        const Folder player;
        const Start start(player);
        saved().saveArenaType(stored);
        profile().OnStart();
        EXPECT_EQ(profile().getArenaType(), eLow) << stored;
    }
}

TEST(ProfileTest, OldCoinsAreConvertedOnce) {
    // Old coins are divided by 100, rounded and capped at 2500. 123456 becomes 1234.56 and so
    // 1235, while 9999999 hits the cap. Halves go to the even number: 2.5 becomes 2 and 3.5
    // becomes 4.
    for (const auto& [before, after] : {std::pair{123456, 1235}, {9999999, 2500}, {250, 2}, {350, 4}}) {
        const Folder player;
        {
            const Start start(player);
            // Coins are converted for a player who is not new, so the flag must be stored before
            // OnStart.
            saved().saveNewUser(false);
            saved().saveCoinNum(before);
            profile().OnStart();
            EXPECT_EQ(profile().CoinNum(), after);
        }
        // A second start on the same folder must leave the amount alone; converting again would
        // turn 1235 into 12.
        const Start start(player);
        profile().OnStart();
        EXPECT_EQ(profile().CoinNum(), after);
        EXPECT_EQ(saved().getOldUserGameNum(), 2);
    }
}

TEST(ProfileTest, TheInventoryHoldsTheSameMoney) {
    Game game;
    profile().setCoinNum(10);
    profile().addCoin(5);
    // A negative amount is ignored, so 10 + 5 stays 15. Paying 30 out of 15 then stops at 0 and
    // does not leave a debt.
    profile().addCoin(-5);
    EXPECT_EQ(held(401), 15);
    profile().costCoin(30);
    EXPECT_EQ(profile().CoinNum(), 0);
    EXPECT_EQ(held(401), 0);
    profile().setDiamondNum(40);
    EXPECT_EQ(held(402), 40);

    // The server's inventory brings its own idea of the money. mirrorMoney writes the profile's 0
    // and 40 over 99 and 98 and leaves the other prop as it came.
    PropVarDataManger::Instance()->InitDataFromHttp40("401:99,402:98,601:5");
    profile().mirrorMoney();
    EXPECT_EQ(held(401), 0);
    EXPECT_EQ(held(402), 40);
    EXPECT_EQ(held(601), 5);
    // The default of -1 would show if no amount had been stored.
    EXPECT_EQ(saved().getCoinNum(-1), 0);
}

/// The server's totals lack the changes that it has not been told of yet.
TEST(ProfileTest, LocalChangesOfMoneySurviveTheServersTotals) {
    const Folder player;
    {
        const Start start(player);
        // takeCoins takes the server's total, adds the changes not yet reported and returns how
        // much the server's own total grew. After 300 the player earns 200; a total of 321 returns
        // 21 and makes 521. Spending 100 leaves 100 unreported, so a total of 342 makes 442.
        EXPECT_EQ(profile().takeCoins(300), 300);
        profile().addCoin(200);
        EXPECT_EQ(profile().takeCoins(321), 21);
        profile().costCoin(100);
        EXPECT_EQ(profile().takeCoins(342), 21);
        EXPECT_EQ(profile().CoinNum(), 442);

        // Money earned while a profile is being sent is reported by the next one.
        profile().addCoin(50);
        // The first argument is the balance that was sent, the second the one the server answered
        // with. Of 492 coins 442 were sent, so 50 remain unreported and the money is not yet told.
        EXPECT_EQ(profile().agreeOnCoins(442, 442), 0);
        EXPECT_EQ(profile().CoinNum(), 492);
        EXPECT_FALSE(profile().isMoneyTold());
        // Here 482 of 492 coins were sent, which leaves 10 unreported. The balance becomes 450 +
        // 10 = 460, and the 8 returned is the server's growth from 442 to 450.
        EXPECT_EQ(profile().agreeOnCoins(482, 450), 8) << "this server has kept its own balance, and paid something";
        EXPECT_EQ(profile().CoinNum(), 460);

        profile().takeDiamonds(60);
        profile().costDiamonds(50);
        // The 50 spent are still unknown to the server, so its 70 become 20.
        profile().takeDiamonds(70);
        EXPECT_EQ(profile().DiamondNum(), 20);
    }
    const Start again(player);
    profile().OnStart();
    // The 10 unreported coins were stored with the profile: 460 + 10 = 470.
    profile().takeCoins(460);
    EXPECT_EQ(profile().CoinNum(), 470);
    // Received diamonds count as known to the server: its total goes from 70 to 100 and the 50
    // spent stay unreported. The total of 100 therefore gives 50 again; had the 30 been counted as
    // a local change, they would be added twice.
    profile().receiveDiamonds(30);
    profile().takeDiamonds(100);
    EXPECT_EQ(profile().DiamondNum(), 50);
}

TEST(ProfileTest, SenselessAmountsChangeNoMoney) {
    Game game;
    profile().setCoinNum(40);
    profile().setDiamondNum(40);
    profile().addCoin(-500);
    profile().costCoin(-500);
    profile().addDiamonds(-500);
    profile().costDiamonds(-500);
    EXPECT_EQ(profile().takeCoins(-5), 0);
    EXPECT_EQ(profile().takeDiamonds(-5), 0);
    EXPECT_EQ(profile().CoinNum(), 40);
    EXPECT_EQ(profile().DiamondNum(), 40);
    // 40 more than the largest int would overflow, so the sum stops at the maximum.
    profile().addCoin(std::numeric_limits<int>::max());
    EXPECT_EQ(profile().CoinNum(), std::numeric_limits<int>::max());
}

TEST(ProfileTest, TheServersOnlineScoresReplaceLocalOnes) {
    Game game;
    // The reference is taken before createArenaData, which has to change this entry in place for
    // the checks below to see it.
    UserArenaOne& arena = profile().arenaData().arenaList[eHot];
    arena.maxonlineScore = arena.maxofflineScore = arena.gameNumber = 50;
    // The online score goes down from 50 to 10 because the server's word counts there. The offline
    // score keeps the better 50, and the number of games rises to 60.
    profile().createArenaData(eHot, {.unlock = 1, .maxonlineScore = 10, .maxofflineScore = 10, .gameNumber = 60});
    EXPECT_TRUE(arena.unlock);
    EXPECT_EQ(arena.maxonlineScore, 10);
    EXPECT_EQ(arena.maxofflineScore, 50);
    EXPECT_EQ(arena.gameNumber, 60);
}

TEST(InventoryTest, TakesTotalsAndChanges) {
    struct Step {
        const char* change;  // null if `total` is given
        const char* total;
        std::vector<std::pair<int, int>> after;
    };
    // The steps share one inventory, so each starts from what the one before left. A total
    // replaces the number of the props it names, a change adds to it: 100 - 20 = 80. Changes to an
    // unknown prop are dropped and sums stop at the largest int. A list of totals is read up to
    // its first bad entry, so 402:1 after x:1 has no effect. Props keep the order in which they
    // were added.
    const Step steps[]{
        {nullptr, "401:100, 402 : 5", {{401, 100}, {402, 5}}},
        {nullptr, "402:7", {{401, 100}, {402, 7}}},
        {"401:-20,999:3", nullptr, {{401, 80}, {402, 7}}},
        {"401:2147483647", nullptr, {{401, 2147483647}, {402, 7}}},
        {"401:1,402", nullptr, {{401, 2147483647}, {402, 7}}},
        {nullptr, "401:1,5:5,x:1,402:1", {{401, 1}, {402, 7}, {5, 5}}},
        {nullptr, "", {}},
    };
    Game game;
    auto& inventory = *PropVarDataManger::Instance();
    for (const Step& step : steps) {
        if (step.change) inventory.RefreshAllPropStr(step.change);
        if (step.total) inventory.InitDataFromHttp40(step.total);
        std::vector<std::pair<int, int>> props;
        for (const auto& [id, number] : inventory.GetAllPropDataItems()) props.emplace_back(id, number);
        EXPECT_EQ(props, step.after) << (step.change ? step.change : step.total);
    }
    inventory.PutPropItemData({401, 3});
    // No list at all leaves the props as they are.
    EXPECT_TRUE(inventory.InitDataFromHttp40(std::nullopt).empty());
    EXPECT_EQ(held(401), 3);
}

TEST(OffersTest, TheNewPlayerCardLendsHeroesThatCostCoins) {
    Game game;
    // The field buy tells the currency: 1 for coins, 2 for diamonds. The card lends the former and
    // not the latter.
    const auto bought = std::ranges::find(LoadSkill::getSkinConfigList(), 1, &SkinItemConfig::buy)->id;
    const auto forDiamonds = std::ranges::find(LoadSkill::getSkinConfigList(), 2, &SkinItemConfig::buy)->id;
    EXPECT_FALSE(profile().getIsUnlockSkinId(bought));
    // The end lies one second into 1970, yet the card still lends heroes and doubles coins. While
    // the server's data is present, the two states decide this, and the end is reported separately
    // by NewPlayerCardIsOverTime.
    NewPlayerCard::Instance()->newPlayerCardDataConfig = {.activityStatus = 1, .cardStatus = 1, .endtime = "1"};
    EXPECT_TRUE(profile().getIsUnlockSkinId(bought));
    EXPECT_FALSE(profile().getIsUnlockSkinId(forDiamonds));
    EXPECT_EQ(NewPlayerCard::Instance()->getCoinMultipleOfActive(), 2);
    EXPECT_TRUE(NewPlayerCard::Instance()->NewPlayerCardIsOverTime());
    NewPlayerCard::Instance()->newPlayerCardDataConfig->endtime = "4000000000";
    EXPECT_FALSE(NewPlayerCard::Instance()->NewPlayerCardIsOverTime());
    NewPlayerCard::Instance()->newPlayerCardDataConfig->cardStatus = 2;
    EXPECT_FALSE(profile().getIsUnlockSkinId(bought));
    EXPECT_FALSE(NewPlayerCard::Instance()->ActivityNewPlayerCardIsOpen());
}

/// The server cannot be reached after the start.
TEST(OffersTest, TheNewPlayerCardHoldsUntilItsEndAndNoLonger) {
    constexpr int hour = 3600;
    // The clock may have been ahead when the card was last seen, and from 2038 on its seconds outgrow an int.
    for (const auto& [year, ahead] : {std::pair(2026, 0), std::pair(2026, 1000 * hour), std::pair(2040, 0)}) {
        auto own = std::make_unique<SetClock>(year, 3, 1, 12);
        SetClock& clock = *own;
        Game game(std::move(own));
        Store& store = game.part<Store>();
        const std::int64_t seen = clock.unixSeconds() + ahead;
        // Both times must be stored before the card is first asked, which is when they are read.
        store.setInt("newPlayerCardSeen", seen);
        store.setInt("newPlayerCardEnd", seen + 2 * hour);
        EXPECT_EQ(NewPlayerCard::Instance()->getCoinMultipleOfActive(), 2);
        // What counts is the time left when the card was last seen. With a clock that was 1000
        // hours ahead, the stored end would be 1002 hours away; it is moved to 2 hours from now.
        EXPECT_EQ(store.getInt("newPlayerCardEnd"), clock.unixSeconds() + 2 * hour) << "for the next start";
        clock.set(year, 3, 1, 13, 59);
        EXPECT_EQ(NewPlayerCard::Instance()->getCoinMultipleOfActive(), 2);
        const int lent = std::ranges::find(LoadSkill::getSkinConfigList(), 1, &SkinItemConfig::buy)->id;
        HeroSkinManager::Instance()->initSkinItemSystem();
        // The player needs an owned skin to fall back on when the lent one is taken away.
        profile().setUnlockSkinId(1, true);
        profile().setSkinId(lent);
        // Noon plus two hours: at 13:59 the card still holds, at 14:00 exactly it has ended.
        clock.set(year, 3, 1, 14, 0);
        EXPECT_EQ(NewPlayerCard::Instance()->getCoinMultipleOfActive(), 1);
        // The match comes first, because a skin that has been taken away would not return. Two
        // seconds of steps give the game time to notice the end.
        for (const bool isInMatch : {true, false}) {
            Whereabouts::now().isInGame = isInMatch;
            for (int step = 0; step < 2 * Game::stepsPerSecond; ++step) game.step();
            EXPECT_EQ(profile().getSkinId() == lent, isInMatch) << "it leaves only after the match";
        }
    }
}

TEST(OffersTest, TheWeekOfGiftsKnowsWhatIsDueAndWhenItEnds) {
    struct Case {
        int taken, days;
        const char* record;
        bool hasSecond, hasSeventh, canAccept, isOver;
    };
    // A record has one digit for each day, 1 for a gift that was taken. Days 2 and 7 bring the
    // skins 15 and 16, and a player who already has such a skin is owed nothing for that day. So
    // 1011110 is finished for an owner of both skins, while an owner of skin 15 alone can still
    // accept day 7.
    const Case cases[]{
        {0, 0, "", false, false, false, false},       {3, 3, "1110000", false, false, false, false},
        {3, 4, "1110000", false, false, true, false}, {5, 7, "1011110", true, true, false, true},
        {5, 7, "1011110", true, false, true, false},  {5, 7, "1111100", true, true, true, false},
        {6, 7, "1011111", true, false, false, true},  {6, 7, "1011111", false, false, true, false},
        {6, 7, "1111110", false, true, false, true},  {7, 8, "1111111", true, true, false, true},
    };
    for (const Case& one : cases) {
        Game game;
        SevenLogin& gifts = *SevenLogin::Instance();
        gifts.userSevenDrawLoginCount = one.taken;
        gifts.userSevenLoginCount = one.days;
        gifts.userSevenDrawRecord = one.record;
        profile().setUnlockSkinId(15, one.hasSecond);
        profile().setUnlockSkinId(16, one.hasSeventh);
        EXPECT_EQ(SevenLogin::Instance()->CanAcceptGift(), one.canAccept)
            << one.taken << " " << one.record << one.hasSecond;
        EXPECT_EQ(SevenLogin::Instance()->SevenDaysOver(), one.isOver)
            << one.taken << " " << one.record << one.hasSecond;
    }
}

TEST(OffersTest, ForcedOffersHaveTheirLimit) {
    Game game;
    profile().setHasFirstCharge(false);
    // Five is the limit for either offer. With the first payment at 5 the card is shown instead,
    // with both at 5 nothing is forced, and at 4 the first payment has priority again. Once the
    // player has paid, neither is needed.
    saved().save(Promotions::FOUI_FIRST_PAY_NUM, 5);
    EXPECT_EQ(Promotions::Instance()->WhichPanel(), Promotions::FORCE_NEW_PLAYER_CARD_PANEL);
    EXPECT_FALSE(Promotions::Instance()->BothNoNeedForce());
    saved().save(Promotions::FOUI_NEW_PLAYER_NUM, 5);
    EXPECT_TRUE(Promotions::Instance()->BothNoNeedForce());
    saved().save(Promotions::FOUI_FIRST_PAY_NUM, 4);
    EXPECT_FALSE(Promotions::Instance()->BothNoNeedForce());
    EXPECT_EQ(Promotions::Instance()->WhichPanel(), Promotions::FORCE_FIRST_PAY_PANEL);
    profile().setHasFirstCharge(true);
    EXPECT_TRUE(Promotions::Instance()->BothNoNeedForce());
}

TEST(OffersTest, CountsDaysFromTheFirstCall) {
    auto own = std::make_unique<SetClock>(2026, 2, 27, 18);
    SetClock& clock = *own;
    Game game(std::move(own));
    // The first call stores the date and returns 1. Later calls count full periods of 24 hours
    // since then: 0 at once, 1 after a day and 23 hours, and 2 an hour later, as February 2026 has
    // 28 days. A stored date that cannot be read gives -1.
    EXPECT_EQ(SevenLogin::Instance()->GetRewardDay(), 1);
    EXPECT_EQ(SevenLogin::Instance()->GetRewardDay(), 0);
    clock.set(2026, 3, 1, 17);
    EXPECT_EQ(SevenLogin::Instance()->GetRewardDay(), 1);
    clock.set(2026, 3, 1, 18);
    EXPECT_EQ(SevenLogin::Instance()->GetRewardDay(), 2);
    saved().save("FirstLaunchDatePP", "2026-13-01 12:00");
    EXPECT_EQ(SevenLogin::Instance()->GetRewardDay(), -1);
}

TEST(PricesTest, ComeFromTheDocumentUpToItsFirstFault) {
    Game game;
    auto& prices = *XMLParsing::Instance();
    // An error page, an unclosed document or another root element leaves the prices at their
    // defaults.
    for (const char* useless : {"", "<html><body>404</body></html>", "<DATA><LINKS>", "<CONFIG><LINKS/></CONFIG>"})
        prices.UpdateLinks(useless);
    EXPECT_EQ(profile().diamondVideo, 50);

    // Only the first LINKS element counts, so the price is 1 and not 9. The reward type stays 1 in
    // spite of the 2 given here, and coinRevive, which the document lacks, stays 100.
    prices.UpdateLinks(
        "<DATA><LINKS><DIAMOND_VIDEO>1</DIAMOND_VIDEO><DIAMOND_VIDEO_DAILY>2</DIAMOND_VIDEO_DAILY>"
        "<DIAMOND_REVIVE>3</DIAMOND_REVIVE><REWARD_TYPE>2</REWARD_TYPE></LINKS>"
        "<LINKS><DIAMOND_VIDEO>9</DIAMOND_VIDEO></LINKS></DATA>");
    EXPECT_EQ(profile().diamondVideo, 1);
    EXPECT_EQ(profile().diamondVideoDaily, 2);
    EXPECT_EQ(profile().diamondRevive, 3);
    EXPECT_EQ(profile().coinRevive, 100);
    EXPECT_EQ(profile().rewadType, 1);
    // A negative price is refused and the last good one kept.
    prices.UpdateLinks("<DATA><LINKS><DIAMOND_VIDEO>-500</DIAMOND_VIDEO></LINKS></DATA>");
    EXPECT_EQ(profile().diamondVideo, 1);
}

TEST(PricesTest, AreFetchedAtTheStart) {
    GameServer server;
    server.setFile("/Qv/Vantras/Game_Config.xml", "<DATA><LINKS><DIAMOND_VIDEO>77</DIAMOND_VIDEO></LINKS></DATA>");
    const Folder player;
    // The temporary stream is closed at the end of this statement, so the setting is on disk
    // before the game starts and looks for it.
    std::ofstream(player / "settings.txt") << "price server = " << server.http() << "\n";
    Start start(player);
    XMLParsing::Instance()->Init();
    // The reply needs steps of both the game and the server, hence the loop until the price
    // arrives.
    EXPECT_TRUE(playUntil(start.game, &server, [] { return profile().diamondVideo == 77; }));
}

TEST(VersionTest, ComparesPartByPart) {
    // Parts are compared as numbers, so 1.9 comes before 1.10, and a version comes before the same
    // one with a further part. Every pair is tried in both directions.
    const std::vector<std::string> ascending{"1.2", "1.2.0", "1.9", "1.10", "2.0"};
    for (std::size_t i = 0; i < ascending.size(); ++i)
        for (std::size_t j = 0; j < ascending.size(); ++j) {
            EXPECT_EQ(Version(ascending[i]) < Version(ascending[j]), i < j) << ascending[i] << " " << ascending[j];
            EXPECT_EQ(Version(ascending[i]) == Version(ascending[j]), i == j) << ascending[i] << " " << ascending[j];
        }
    EXPECT_TRUE(Version("1.01") == Version("1.1"));
    for (const char* none : {"", "1..2", "1.x"}) {
        // An unreadable version is neither below, equal to nor above another. Code must therefore
        // not take a failed comparison as proof of the opposite one.
        EXPECT_FALSE(Version(none) <= Version("1.0")) << none;
        EXPECT_FALSE(Version(none) >= Version("1.0")) << none;
    }
}

}  // namespace

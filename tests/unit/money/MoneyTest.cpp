/*
 * Checks that no money is lost or paid twice between the purse, the ledger and the server. One
 * test lets many random players live through an unreliable network; the others replay a single
 * sequence, mostly through `expectBothHave`, which plays on and then compares purse and server.
 * The tests of `TillTest` play the phone's shop: they open it with `PhoneShop::buy`, pass time or
 * touch the screen, and hand in a report. There, the total in the report is the clue to how many
 * diamonds an order brings.
 */
#include "engine/base/Log.h"
#include "engine/widget/Touches.h"
#include "game/core/EventDispatcher.h"
#include "game/data/Rewards.h"
#include "game/data/Till.h"
#include "game/data/Unheard.h"
#include "game/data/live/DoubleRecharge.h"
#include "game/data/sync/AccountSync.h"
#include "game/hero/LevelManager.h"
#include "game/match/Match.h"
#include "game/match/end/OwedMatches.h"
#include "game/match/end/Scorebook.h"
#include "game/match/end/Settlement.h"
#include "game/net/battle/NetDataCache.h"
#include "game/net/online/OneMatch.h"
#include "game/platform/GamePurchaseManager.h"
#include "game/ui/shop/PhoneShop.h"
#include "tests/FullDisk.h"
#include "tests/unit/money/Fortune.h"

namespace {

// Seeds with even numbers meet a trustful bank, odd ones a stubborn one, so each temper gets ten
// players.
TEST(MoneyTest, WhateverHappensThePurseTheLedgerAndTheServerAgree) {
    constexpr int players = 20, steps = 500;
    for (int seed = 1; seed <= players; ++seed) {
        SCOPED_TRACE("player " + std::to_string(seed));
        Fortune player(seed, seed % 2 == 0 ? Bank::trustful : Bank::stubborn);
        ASSERT_TRUE(player.live(steps));
        // Matches may be unpaid until here, so the counts below mean something only after
        // settling.
        ASSERT_TRUE(player.settle());
        for (const int match : player.owed) {
            const auto paid = player.bank.paidMatches.find(match);
            ASSERT_NE(paid, player.bank.paidMatches.end()) << "the server never heard of match " << match;
            // A count of 0 passes: the server has heard of the match but paid nothing for it.
            ASSERT_LE(paid->second, 1) << "match " << match << " was paid twice";
        }
        for (const auto& [gift, times] : player.bank.askedGifts)
            ASSERT_EQ(times, 1) << "an impatient thumb asked again for gift " << gift;
    }
}

/// Plays on until the player and the server both have this. The server must never be told of less than it has.
void expectBothHave(Fortune& player, int coins, int diamonds) {
    // Balances at the server may rise from here but never dip, not even for one frame. The profile
    // is synchronised in frames 0, 200 and 400.
    const int coinsThere = player.bank.coins.held, diamondsThere = player.bank.diamonds.held;
    for (int frames = 0; frames < 600; ++frames) {
        if (frames % 200 == 0) AccountSync::Instance()->syncUserData();
        player.frame();
        ASSERT_GE(player.bank.coins.held, coinsThere);
        ASSERT_GE(player.bank.diamonds.held, diamondsThere);
    }
    EXPECT_EQ(profile().CoinNum(), coins);
    EXPECT_EQ(profile().DiamondNum(), diamonds);
    EXPECT_EQ(player.bank.coins.held, coins);
    EXPECT_EQ(player.bank.diamonds.held, diamonds);
}

TEST(MoneyTest, AfterAFullDiskOrALostStoreTheServerStillHasEverything) {
    Fortune player(1);
    player.bank.isReliable = true;
    player.earn(100, 10);
    expectBothHave(player, 100, 10);
    {
        const FaultCatcher faults;
        // The disk is full until the end of the block, so the kill below copies the folder when it
        // is no longer so.
        const FullDisk full(1);
        player.earn(0, 240);
        expectBothHave(player, 100, 250);
        EXPECT_FALSE(Till::canSell());
        // No frame follows, so these are neither saved nor sent, and after the kill the purse is
        // back at 100 and 250.
        player.earn(5, 5);  // nobody hears of these
    }
    player.kill();
    expectBothHave(player, 100, 250);
    player.kill(Fortune::ofEverything);
    // The store is gone, so the purse starts empty. The 3 diamonds must be added to the server's
    // 250 and not replace them.
    player.earn(0, 3);  // before the server answers
    expectBothHave(player, 100, 253);
}

TEST(MoneyTest, AServerThatDoesNotTellItsBalancesEmptiesNoPurse) {
    // Nothing at all, zeros with a code of -1 or 0, a half-right answer whose diamonds match the
    // purse while its coins do not, and the smallest numbers there are.
    for (const Json& excuse : {Json::object(), Json{{"op_code", -1}, {"coin", 0}, {"diamond", 0}},
                               Json{{"op_code", 0}, {"coin", 0}, {"diamond", 0}}, Json{{"coin", 0}, {"diamond", 10}},
                               Json{{"coin", INT_MIN}, {"diamond", INT_MIN}}}) {
        SCOPED_TRACE(textOf(excuse));
        Fortune player(1);
        player.bank.isReliable = true;
        player.earn(100, 10);
        expectBothHave(player, 100, 10);
        player.bank.excuse = excuse;
        claim(NetConfig::HttpTaskType_Achievement_Prop, OfPlayer());  // the answer does not say what it has brought
        expectBothHave(player, 100, 10);
        for (const int price : {0, 5, 50}) {
            Unheard::Instance()->expect(price);  // an answer was lost
            expectBothHave(player, 100, 10);
        }
    }
}

TEST(MoneyTest, MatchesThatAnOlderStoreBringsBackAreNotPaidAgain) {
    Fortune player(1);
    ASSERT_TRUE(player.settle());
    for (int matches = 0; matches < 2; ++matches) {
        player.take("ends a match");
        // One frame saves the match before the kill; without it, the match would be lost with the
        // frame.
        player.frame();
        player.kill();
    }
    ASSERT_TRUE(player.settle());
    const int coins = profile().CoinNum();
    ASSERT_GT(coins, 0);
    // The store falls back to its copy from the last start, which `settle` made before it waited,
    // so matches paid since may look owed again.
    player.kill(Fortune::ofRun);
    expectBothHave(player, coins, 0);
}

/// The server keeps its own balance, and tells it only in its answer to the profile.
TEST(MoneyTest, AMatchPaidUnheardIsNotPaidAgainIfThePlayerEarnsJustAsMuch) {
    Fortune player(1, Bank::stubborn);
    ASSERT_TRUE(player.settle());
    OwedMatches::Instance()->add({.roomId = 7, .coinNum = 30});
    // Stops in the frame in which the server has paid, and the kill then loses whatever answer is
    // still under way.
    for (int frames = 0; frames < 600 && player.bank.coins.held == 0; ++frames) player.frame();
    player.kill();
    // A stubborn bank drops what was earned on the device, so both end at 30 and not at 60. The
    // purse looks as if the match had been heard of.
    player.earn(30, 0);
    expectBothHave(player, 30, 0);
    EXPECT_EQ(player.bank.paidMatches[7], 1);
}

/// Whatever hears that the profile was answered may ask for a gift at once.
TEST(MoneyTest, AReportThatWaitedForAProfileDoesNotCountAsAnswered) {
    Fortune player(1);
    ASSERT_TRUE(player.settle());
    OwedMatches& matches = *OwedMatches::Instance();
    // No frame passes before the matches are added, so the request for the profile is still
    // unanswered when they are to be reported.
    AccountSync::syncUserData();
    matches.add({.roomId = 7});  // worth nothing
    matches.add({.roomId = 8, .coinNum = 30});
    matches.run(matches.untilPaid(1));
    EventDispatcher::shared().AddEventListener(eEventUpdateIdUI, matches,
                                               [&player](EventDispatcher::Data) { player.take("claims a gift"); });
    for (int frames = 0; frames < 600; ++frames) player.frame();
    // A match that was never paid would read as 0 here, so this finds a missing payment as well as
    // a double one.
    EXPECT_EQ(player.bank.paidMatches[8], 1);
}

/// A server may keep a hero whose player has left, and was paid. Each time, the game starts anew.
TEST(MoneyTest, WhoeverComesBackToAHeroIsPaidOnlyForWhatIsMore) {
    // What the hero had on coming back and on leaving, and what that must bring. The rows build on
    // one another, since the best score outlives each restart.
    struct Stretch {
        const char* what;
        int scoreBefore, score;
        int levelBefore, level;
        int coins, bonus;
    };
    Fortune player(1);
    // Each level gained is worth 4 coins: from 1 to 5 makes 16. A record brings 100 and a great
    // one 200, less what the same hero has brought: 1100 after 900 adds only 100. The last row's
    // 1000 is below the record of 1400 and brings nothing.
    for (const Stretch& one : {Stretch{"a new hero", 0, 800, 1, 5, 16, 100},
                               {"it has grown", 800, 900, 5, 7, 8, 0},
                               {"its record is a great one now", 900, 1100, 7, 8, 4, 100},
                               {"another new hero", 0, 1200, 1, 3, 8, 200},
                               {"one that stays small", 0, 1300, 1, 1, 0, 200},
                               {"it is still at level 1", 1300, 1400, 1, 1, 0, 0},
                               {"a new one that stays behind", 0, 1000, 1, 1, 0, 0}}) {
        SCOPED_TRACE(one.what);
        OneMatch& room = OneMatch::now();
        MatchPlan::set({.mode = eOneUnlimited, .isOnline = true});
        room.entityId = 1;
        room.playerLevel = one.levelBefore;
        Scorebook::shared().open();
        // The first score is the one the hero came back with, the second the one it leaves with,
        // so their order matters.
        for (const int score : {one.scoreBefore, one.score}) {
            HerosList frame;
            frame.ranks = std::make_shared<const std::vector<ScoreData>>(1, ScoreData{.eid = 1, .score = score});
            Scorebook::shared().note(frame);
        }
        room.playerLevel = one.level;
        Match::Instance()->saveResult();
        EXPECT_EQ(OwedMatches::Instance()->last->coinNum, one.coins);
        EXPECT_EQ(Outcome::last().bonus, one.bonus);
        Scorebook::shared().drop();
        Settlement::Instance()->payRest();
        player.frame();
        // Only what is stored reaches the next row.
        player.kill();
    }
}

TEST(MoneyTest, AVideoMultipliesOnlyWhatAHeroBringsMore) {
    const Fortune player(1);
    MatchPlan::set({.mode = eOneUnlimited, .isOnline = true});
    // Plays a match between two levels and returns its worth. The old level must be set before the
    // scorebook opens, the new one before the result is saved.
    const auto worth = [](int before, int level, bool hasWatched) {
        Settlement& match = *Settlement::Instance();
        OneMatch::now().playerLevel = before;
        Scorebook::shared().open();
        match.watchTheVideo = hasWatched;
        OneMatch::now().playerLevel = level;
        Match::Instance()->saveResult();
        const int coins = OwedMatches::Instance()->last->coinNum;
        match.payRest();
        return coins;
    };
    // Four levels bring 16 coins, and the video makes 48 of them. What the hero had before is not
    // multiplied: the last call triples the 4 coins of one level, not those of seven.
    EXPECT_EQ(worth(1, 5, true), 3 * 16);
    EXPECT_EQ(worth(5, 7, false), 8);
    EXPECT_EQ(worth(7, 8, true), 3 * 4);
}

/// It has come after the last look at the room, and is still there when the next match ends.
TEST(MoneyTest, AFrameThatIsLeftOverTakesNoBonusAtHome) {
    const Fortune player(1);
    OneMatch::now().entityId = 1;
    profile().setBestScore(1500);
    const auto late = std::make_shared<HerosList>();
    // The frame carries the player's own id and exactly the best score, so counting it would make
    // the record look old.
    late->ranks = std::make_shared<const std::vector<ScoreData>>(1, ScoreData{.eid = 1, .score = 1500});
    NetDataCache::Instance()->InsertNetData(late);
    MatchPlan::set({});
    Scorebook::shared().open();
    // The match at home reaches 1600, which beats 1500, so the bonus is due whatever the frame
    // says.
    LevelManager::Instance()->totalCount = 1600;
    Scorebook::shared().close(GameConfigs::GameOverType::GameOver);
    EXPECT_EQ(Outcome::last().bonus, 100);
}

TEST(MoneyTest, AnAnswerForAnotherRoomSettlesNoMatch) {
    constexpr int report = NetConfig::HttpTaskType_BattleResult;
    Fortune player(1);
    ASSERT_TRUE(player.settle());
    // The answers live in one map for the whole program. The usual one is kept here and put back
    // below, also for the tests that follow.
    const Bank::Answer usual = Bank::Answers::all()[report];
    const Bank::Answers stray(report, [](Bank&, const Json&) -> std::optional<Json> {
        // Names room 8 while room 7 was reported, and pays nothing into the bank, so its 900 coins
        // must not show up anywhere.
        return Json{{"coin", 900}, {"roomId", 8}};
    });
    OwedMatches::Instance()->add({.roomId = 7, .coinNum = 30});
    expectBothHave(player, 0, 0);
    EXPECT_TRUE(OwedMatches::Instance()->isOwed(7));
    const Bank::Answers right(report, usual);
    player.game->clock().step(600);  // the game asks again after a pause
    expectBothHave(player, 30, 0);
    EXPECT_FALSE(OwedMatches::Instance()->isOwed(7));
}

/// A player whom the server knows, and the phone's shop.
class TillTest : public testing::Test {
protected:
    TillTest() {
        // Settling restarts the game, and the phone is part of the game, so the shop is switched
        // on afterwards.
        EXPECT_TRUE(player.settle());
        phone().hasShop = true;
    }
    ScriptedPhone& phone() { return player.game->part<ScriptedPhone>(); }
    void pass(float seconds) {
        for (; seconds > 0; seconds -= Game::stepTime) player.frame();
    }
    /// Returns the diamonds that the report brings.
    static int report(int status, int total, const Json& number) {
        const int before = profile().DiamondNum();
        // The diamonds must be in the purse when this returns, because they are counted at once,
        // without a frame in between.
        GamePurchaseManager::shared().payCallback(
            textOf({{"status", status}, {"count", total}, {"productId", "diamonds_60"}, {"orderId", number}}));
        return profile().DiamondNum() - before;
    }
    Fortune player{1};
};

TEST_F(TillTest, AShopThatDoesNotAnswerHoldsNobodyUpForLong) {
    PhoneShop::buy("diamonds_60");
    player.take("buys for all coins");
    // While the shop may be open, the other purchase waits; its 5 diamonds come only after the
    // player has touched the game again.
    pass(30);
    EXPECT_EQ(profile().DiamondNum(), 0);
    player.game->part<Touches>().pressed();  // the player is back in the game
    pass(2);
    EXPECT_EQ(profile().DiamondNum(), 5);
    EXPECT_EQ(report(100, 1000, "1"), 240);
    // The same order number, now reported as restored, brings nothing more.
    EXPECT_EQ(report(101, 1000, "1"), 0);
    EXPECT_EQ(report(101, 1000, 1), 0) << "the same number, written without quotes";
}

TEST_F(TillTest, OrdersWithoutANumberAreToldApart) {
    constexpr int paid = 100, restored = 101;
    for (const int status : {paid, paid, restored, restored}) {
        PhoneShop::buy("diamonds_60");
        pass(2);
        EXPECT_EQ(report(status, 240, ""), 240);
        // Without a number, the same report counts as a repetition until the player has begun
        // another purchase.
        EXPECT_EQ(report(status, 240, ""), 0);
        // Empties the purse, so that the next round's total of 240 again means one order.
        profile().costDiamonds(240);
        player.game->part<Touches>().pressed();
        pass(2);
    }
}

TEST_F(TillTest, AnOrderBringsWhatTheShopSaysEvenIfATableSaysMore) {
    constexpr std::string_view cancelled = R"({"status":204})",
                               heroPaidBefore = R"({"status":101,"count":0,"productId":"summer_hero_1","orderId":"1"})";
    for (int orders = 0; orders < 2; ++orders) {
        PhoneShop::buy("diamonds_60");
        // Ends the first try, so the report below belongs to the second.
        GamePurchaseManager::shared().payCallback(cancelled);
        PhoneShop::buy("diamonds_60");
        pass(2);
        // A report about a hero comes in between. It must not use up the diamonds that are still
        // expected.
        GamePurchaseManager::shared().payCallback(heroPaidBefore);
        // From an empty purse, a total of 60 means 60 diamonds, though the table promises 240.
        EXPECT_EQ(report(100, 60, ""), 60);
        profile().costDiamonds(60);
    }
}

TEST_F(TillTest, AThumbBesideThePriceDoesNotCloseAShopThatIsStillOpening) {
    PhoneShop::buy("diamonds_60");
    pass(2);
    // This is a touch and not `pressed`, which stands for the player's return in the other tests.
    // The shop still counts as open, so its total can be compared.
    player.game->part<Touches>().touched();
    pass(2);
    EXPECT_EQ(report(100, 60, "1"), 60) << "the table says 240";
}

/// The second tap also tells the server what was spent before, so the first total says nothing any more.
TEST_F(TillTest, AnOrderThatIsReportedAfterTheNextTapBringsOnlyItsOwnDiamonds) {
    player.earn(0, 500);
    AccountSync::syncUserData();
    pass(2);
    player.spend(0, 500);
    std::array<int, 2> totals;
    for (int& total : totals) {
        PhoneShop::buy("diamonds_60");
        EXPECT_EQ(phone().take("buy").size(), 1);
        pass(2);
        // Raises the balance directly, as a sale at the server would, while the device knows
        // nothing of it yet.
        total = player.bank.diamonds.held += 240;
    }
    // The total serves as the order's number too, which keeps the two orders apart.
    for (const int total : totals) EXPECT_EQ(report(100, total, total), 240);
}

/// The money for it is taken in the middle of the next but one.
TEST_F(TillTest, AnOrderThatIsPaidMuchLaterDisturbsOnlyAFewOthers) {
    int& there = player.bank.diamonds.held;
    PhoneShop::buy("diamonds_60");
    for (const int other : {1, 2, 3, 4}) {
        pass(2);
        player.game->part<Touches>().pressed();  // back in the game
        pass(2);
        PhoneShop::buy("diamonds_60");
        pass(2);
        // The fourth order sells 60 instead of 240, which shows that by then the totals are
        // believed again and not the table.
        const int sold = other < 4 ? 240 : 60;
        // In the second round the balance grows by 480, of which 240 belong to the very first
        // order. The report must bring only the 240 of its own.
        there += other == 2 ? 240 + sold : sold;
        EXPECT_EQ(report(100, there, other), sold);
    }
    EXPECT_EQ(report(101, there, "late"), 240);
}

/// The shop may report an order long after the player has gone on to the next.
TEST_F(TillTest, ASecondOrderDoesNotBringTheFirstOnesDiamonds) {
    Bank& bank = player.bank;
    for (std::size_t order = 0; order < 5; ++order) {
        PhoneShop::buy("diamonds_60");
        player.game->part<Touches>().pressed();  // by the same tap
        pass(2);
        // Orders 1 and 3 are settled when the player is already back, the others while the shop
        // still seems open.
        if (order % 2 == 1) player.game->part<Touches>().pressed();  // back in the game before the money is taken
        // The first order is reported in the middle of the fourth purchase and must not be taken
        // for it.
        if (order == 3) EXPECT_EQ(report(101, bank.orders[0].total, "0"), 240);
        pass(2);
        bank.orders.push_back({.product = "diamonds_60", .diamonds = 240});
        bank.settle(order);
    }
    // Reported from the newest to the oldest, so a total already includes earlier orders that the
    // device has not heard of. Each still brings 240; order 0 has had its report.
    for (const std::size_t order : {4, 3, 2, 1})
        EXPECT_EQ(report(100, bank.orders[order].total, std::to_string(order)), 240);
}

/// The first order is paid after the player has begun and cancelled others.
TEST_F(TillTest, CancelledOrdersDoNotHideAnEarlierOne) {
    constexpr int last = 5;
    Bank& bank = player.bank;
    // Both orders exist from the start but are settled only after the five tries, so their totals
    // include nothing of what happens in between.
    bank.orders.assign(2, {.product = "diamonds_60", .diamonds = 240});
    for (int tries = 1; tries <= last; ++tries) {
        PhoneShop::buy("diamonds_60");
        pass(2);
        if (tries == 1) player.game->part<Touches>().pressed();  // back in the game
        // Tries 2, 3 and 4 are cancelled. The first was left by returning to the game, and the
        // fifth is still open when the reports come.
        if (tries > 1 && tries < last) report(204, 0, "");       // cancelled
        pass(2);
    }
    for (const std::size_t order : {0, 1}) bank.settle(order);
    EXPECT_EQ(report(100, bank.orders[1].total, "2"), 240);
    EXPECT_EQ(report(100, bank.orders[0].total, "1"), 240);
}

/// The player has got more since, so its total shows nothing.
TEST_F(TillTest, AnOldOrderThatIsReportedBeforeTheNextOneStillBringsItsDiamonds) {
    player.earn(0, 500);
    AccountSync::syncUserData();
    pass(2);
    PhoneShop::buy("diamonds_60");
    pass(2);
    // The purse holds 500, more than this total, so the total cannot tell what the order brings.
    EXPECT_EQ(report(100, 240, "old"), 240);
    // By now the purse holds 740, just what this total says. The order must still bring its 240,
    // since the old one's diamonds are not in that total.
    EXPECT_EQ(report(100, 740, "new"), 240);
}

TEST_F(TillTest, OrdersMayComeInAnyOrder) {
    player.earn(0, 100);
    // The total of 580 is 100 and two orders, but the report brings only its own 240. The next
    // total, 340, is below the purse of that moment and brings the other 240.
    EXPECT_EQ(report(100, 580, "2"), 240);
    EXPECT_EQ(report(100, 340, "1"), 240);
    EXPECT_EQ(profile().DiamondNum(), 580);
}

TEST_F(TillTest, EachTapOpensTheShopAtOnceAlsoAfterAFailure) {
    for (int tries = 0; tries < 2; ++tries) {
        PhoneShop::buy("diamonds_60");
        // Counted without a frame in between, so the shop has to open within the tap itself, also
        // right after the report of a failure.
        EXPECT_EQ(phone().take("buy").size(), 1);
        EXPECT_EQ(report(204, 0, ""), 0);
    }
}

TEST_F(TillTest, ALateOrderBringsTheOffersExtraUnlessItsTotalShowsNone) {
    DoubleRecharge::shared().doubleRechargeDataConfig = DoubleRechargeData{.rechargeIsActive = 1};
    // From an empty purse, a total of 240 leaves no room for an extra.
    EXPECT_EQ(report(101, 240, "1"), 240);
    // The purse holds 240, and a total of 1000 does not speak against the extra, so the order
    // brings twice 240.
    EXPECT_EQ(report(101, 1000, "2"), 480);
    DoubleRecharge::shared().doubleRechargeDataConfig = DoubleRechargeData();
    static_cast<SetClock&>(player.game->clock()).set(2020, 1, 1);
    EXPECT_EQ(report(101, 2000, "3"), 240) << "the clock had been years ahead when the offer was seen";
}

TEST(MoneyTest, EveryCoinInThePurseCanBeSpentAtTheServer) {
    Fortune player(1);
    ASSERT_TRUE(player.settle());
    // The server has not heard of these 70 coins when the purchase begins, since no frame lies
    // between. It has to learn of them before it can take them.
    player.earn(70, 0);
    player.take("buys for all coins");
    for (int frames = 0; frames < 100; ++frames) player.frame();
    EXPECT_EQ(profile().CoinNum(), 0);
    EXPECT_EQ(profile().DiamondNum(), 5);
}

}  // namespace

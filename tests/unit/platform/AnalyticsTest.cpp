/*
 * Compares the events that the game reports to the analytics service with the lines the scripted
 * phone records. KqTK sends single events and purchases, KqFightTkManager counts matches per day
 * in the store, and KqTimeManage measures durations by name. Components added to the world need a
 * step before they take effect. The tests move the clock themselves, by waiting or by setting a
 * date, so delays and the change of day are exact.
 */
#include "game/data/UserDataManager.h"
#include "game/platform/KqFightTkManager.h"
#include "game/platform/KqPayData.h"
#include "game/platform/KqTK.h"
#include "game/platform/KqTimeManage.h"
#include "tests/unit/platform/Phone.h"

struct AnalyticsTest : Phone {};

TEST_F(AnalyticsTest, StartsOnceWithTheStoresNameAsTheServiceSpellsIt) {
    // Only the first equals sign divides name from value, so the value is "ABC = 1". The line with
    // # is skipped.
    settings("# ids\nanalytics app = ABC = 1\n");
    game.world().add<KqTK>("analytics");
    game.step();
    // The component has already started the service during the step, so this second start must add
    // no line.
    KqTK::TKInitTK();
    EXPECT_EQ(phone.take(), Lines{"analytics ABC = 1 GP"});
    for (const auto& [channel, name] : {std::pair{"taptap", "TapTap"}, {"GP", "GP"}, {"oppo", "oppo"}}) {
        phone.channel = channel;
        EXPECT_EQ(KqTK::getChannel(), name);
    }
}

TEST_F(AnalyticsTest, AnEventHasAtMostOneValue) {
    KqTK::TKEventOfValue("A", "b");
    // Without a value the event's own name is sent in its place. An event such as buy_new_card
    // carries no pair at all.
    KqTK::TKEventOfValue("A", std::nullopt);
    KqTK::TKEvent_BuyNewCARD();
    EXPECT_EQ(phone.take(), (Lines{"event A A = b", "event A A = A", "event buy_new_card"}));
}

TEST_F(AnalyticsTest, APurchaseIsReportedAsChargedAndASecondLaterAsPaid) {
    // No prices have been added yet, so the product is reported with a prefix before its id and a
    // price of 0.
    KqTK::payBuyOfProductId("7", "gone");
    EXPECT_EQ(phone.take(),
              (Lines{"event TKE_GAME_BUY 未知gone = 0", "event TKE_GAME_BUY_COUNT TKE_GAME_BUY_COUNT = 未知gone",
                     "charge 7 未知gone 0 CNY 0 微信"}));
    // Lets the delayed report of order 7 pass and drops it, so that it cannot mix with the lines
    // of order 8.
    wait(1.1);
    phone.take();
    game.world().add<KqPayData>("prices");
    game.step();
    KqTK::payBuyOfProductId("8", "senior_weekly_card");
    EXPECT_EQ(phone.take(), (Lines{"event TKE_GAME_BUY senior_weekly_card = 30",
                                   "event TKE_GAME_BUY_COUNT TKE_GAME_BUY_COUNT = senior_weekly_card",
                                   "charge 8 senior_weekly_card 30 CNY 0 微信"}));
    // The confirmation follows one second after the charge: nothing at 0.9 seconds, "charged 8" by
    // 1.1.
    wait(0.9);
    EXPECT_EQ(phone.take(), Lines{});
    wait(0.2);
    EXPECT_EQ(phone.take(), Lines{"charged 8"});
}

TEST_F(AnalyticsTest, TheEndOfAMatchReportsItsMode) {
    play(eBattleRoyale);
    KqTK::eventOfGameOver();
    play(eTeamUnlimited);
    KqTK::eventOfGameOver();
    // A battle royale adds a counting event of its own, while the team mode sends only the common
    // one.
    EXPECT_EQ(phone.take(), (Lines{"event TKE_GAME_OVER_EVENT TKE_GAME_OVER_EVENT = eBattleRoyale",
                                   "event TKE_GAME_OVER_COUNT_ROYALE",
                                   "event TKE_GAME_OVER_EVENT TKE_GAME_OVER_EVENT = eTeamUnlimited"}));
}

TEST_F(AnalyticsTest, MatchesAreCountedPerDay) {
    KqFightTkManager& counters = *KqFightTkManager::Instance();
    // The first start of a day reports its counters at zero, ten lines in all. A second start on
    // the same day reports nothing.
    counters.HandleFightTkOnStart();
    const Lines first = phone.take();
    EXPECT_EQ(first.size(), 10u);
    EXPECT_EQ(first.front(), "event TKE_FIGHT_5v5_TODAY_EVERY_TIMES TKE_FIGHT_5v5_TODAY_EVERY_TIMES = 0");
    counters.HandleFightTkOnStart();
    EXPECT_EQ(phone.take(), Lines{});

    play(eBattleRoyale);
    counters.HandleFightTk();
    counters.HandleFightTk();
    // This mode counts only while the arena type is eHot. Four calls therefore give three events:
    // royale 1, royale 2 and hot 1.
    play(eOneUnlimitedRoomNew);
    UserDataManager::Instance()->setArenaType(eHot);
    counters.HandleFightTk();
    UserDataManager::Instance()->setArenaType(eNormal);
    counters.HandleFightTk();
    const std::string royale = "TKE_FIGHT_BATTLE_ROYALE_TODAY_EVERY_TIMES",
                      hot = "TKE_FIGHT_ROOM_EHOT_TODAY_EVERY_TIMES";
    EXPECT_EQ(phone.take("event"),
              (Lines{"event " + royale + " " + royale + " = 1", "event " + royale + " " + royale + " = 2",
                     "event " + hot + " " + hot + " = 1"}));

    // On a new day there are twice as many lines as on the first. For battle royale, yesterday's
    // total of 2 comes first and then today's count, which is back at 0.
    clock.set(2026, 3, 4);
    counters.HandleFightTkOnStart();
    const Lines next = phone.take();
    ASSERT_EQ(next.size(), 20u);
    const std::string before = "TKE_FIGHT_BATTLE_ROYALE_LAST_TIME_TIMES ";  // the final blank is part of the name
    EXPECT_EQ(next[10], "event " + before + " " + before + " = 2");
    EXPECT_EQ(next[11], "event " + royale + " " + royale + " = 0");
    // The default of -1 tells a stored 0 from a missing entry.
    EXPECT_EQ(store.getInt("LOCAL_BATTLE_ROYALE_TODAY_TIMES", -1), 0);
}

TEST_F(AnalyticsTest, StopwatchesRoundUpToFullSeconds) {
    KqTimeManage& watches = *KqTimeManage::Instance();
    EXPECT_EQ(watches.getDiffSeconds("none"), -1);
    watches.addStartTime("sync");
    wait(3.1);
    watches.setEndTime("sync");
    // 3.1 seconds count as 4 here, while the text form drops the fraction and shows 3.
    EXPECT_EQ(watches.getDiffSeconds("sync"), 4);
    EXPECT_EQ(watches.getDiffTimeStr("sync"), "00:00:03");
    watches.addStartTime("sync");
    // Starting again discards the finished measurement, so the result is 0 and not the earlier 4.
    EXPECT_EQ(watches.getDiffSeconds("sync"), 0);
}

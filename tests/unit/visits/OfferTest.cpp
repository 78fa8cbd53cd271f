/*
 * Plays a player in the lobby against a scripted server and checks which offers, mail and activity
 * panels come up, in which order and how often. The OfferTest cases first bring the saved
 * counters, the singletons or the server's account into a state, then trigger the logic and step
 * the game until a panel, a text or a request count appears. The ActivityTest cases do without a
 * server and feed the activity managers directly, to check how entries are merged and sorted.
 * Counters and activity entries are reached through shared instances, so a test has to set them
 * before the call that reads them.
 */
#include <gtest/gtest.h>

#include "engine/widget/Sight.h"
#include "game/activities/AllActivityVarSystem.h"
#include "game/activities/BuyHeroActivitiesDataManager.h"
#include "game/activities/DoubleEggActivityVarDataManger.h"
#include "game/activities/WeekendActivityVarManger.h"
#include "game/core/NativeDataManager.h"
#include "game/data/live/DoubleRecharge.h"
#include "game/data/live/NewPlayerCard.h"
#include "game/data/news/LocalEmailManager.h"
#include "game/platform/KqOptimization.h"
#include "game/ui/Promotions.h"
#include "game/ui/UIManager.h"
#include "tests/Finger.h"
#include "tests/unit/visits/Visit.h"

namespace {

/// A player in the lobby, with a server, who has finished the tutorial.
struct OfferTest : testing::Test {
    const LearntPlayer player;
    const GameServer server;
    Visit visit{player, &server};

    // The requests of the start must be answered first, and the phone calls they caused are
    // forgotten, so that a test finds the calls it has caused itself.
    void SetUp() override {
        ASSERT_TRUE(visit.untilAnswered());
        visit.phone.calls.clear();
    }
    // Changes what the server holds for this device. The game learns of it with a later reply, so
    // tests wait for the effect instead of checking at once.
    void set(const GameServer::Json& fields) { server.setAccount(DeviceHelper::getDeviceId(), fields); }
};

TEST_F(OfferTest, LooksForMailEveryQuarterOfAnHour) {
    auto& clock = static_cast<SetClock&>(visit.game.clock());
    LocalEmailManager& box = *LocalEmailManager::Instance();
    EXPECT_FALSE(box.HaveNewEmail());
    // One millisecond less than the interval has passed, so the next call must stay silent and the
    // count remains at the one request made before.
    box.setLastRequestStatusTime(std::to_string(clock.unixMilliseconds() - LocalEmailManager::RequestDeltaTime + 1));
    LocalEmailManager::Instance()->TrySyncNewEamil();
    EXPECT_EQ(server.asked(250), 1u);

    set({{"mail", "live"}});
    // Now exactly the interval has passed, which is enough: the bound is inclusive.
    box.setLastRequestStatusTime(std::to_string(clock.unixMilliseconds() - LocalEmailManager::RequestDeltaTime));
    LocalEmailManager::Instance()->TrySyncNewEamil();
    ASSERT_TRUE(visit.until([&] { return box.HaveNewEmail(); }));
    EXPECT_EQ(server.seen("key=250").back()["content"]["channelID"], 1);
}

TEST_F(OfferTest, TheActivityPanelOpensOnceADayWithTheServersScores) {
    // The reference is kept over the sync. That its score changes below shows that the entry is
    // filled in place and not replaced by another.
    AllActivityVarItem& weekend = AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(1);
    weekend.exchangeIsActive = 1;
    set({{"profile", {{"activityList", {{{"activityId", 1}, {"score", 42}}, {{"activityId", 9}, {"score", 1}}}}}}});
    EXPECT_TRUE(AllActivityVarSystem::Instance()->IsShowActivityPanel());
    Promotions::Instance()->GetNewPlayerCardDataLogic();
    // The question whether to show the panel turns to false once it has been opened, which is what
    // limits it to once a day.
    ASSERT_TRUE(visit.until([] { return !AllActivityVarSystem::Instance()->IsShowActivityPanel(); }));
    EXPECT_EQ(weekend.score, 42);
    EXPECT_EQ(ActivityConstant::shared().CurChooseActivityId, 1);
    Promotions::Instance()->GetNewPlayerCardDataLogic();
    // The second call asks 203 again, so waiting for its third request proves that the call has
    // done its work. Only then does it mean something that 215 was asked just once.
    ASSERT_TRUE(visit.until([&] { return server.asked(203) == 3; }));
    EXPECT_EQ(server.asked(215), 1u);
}

TEST_F(OfferTest, OneOpensAfterASyncTheMostImportantFirstAndNoneTwiceADay) {
    visit.phone.hasShop = true;
    // With both counters at the limit, neither of these two offers can be forced open in front of
    // the panels that are tested here.
    for (const auto* counter : {Promotions::FOUI_NEW_PLAYER_NUM, Promotions::FOUI_FIRST_PAY_NUM})
        NativeDataManager::Instance()->save(counter, Promotions::FOUI_FORCE_LIMIT);
    AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(1).exchangeIsActive = 1;
    DoubleRecharge::shared().doubleRechargeDataConfig = {.rechargeIsActive = 1, .panelIsActive = 1};
    // This is the order of importance. The first round opens the activity, the second the recharge
    // panel, and in the third both have been shown today, so the lobby stays on top.
    for (const UIType next : {UI_DoubleDenierPanel, UI_RechargeActivityPanel, UI_Start}) {
        UIManager::goHome();
        Promotions::Instance()->GetNewPlayerCardDataLogic();
        // A fixed time instead of a wait for a panel, because the last round has to show that
        // nothing opens.
        visit.pass(3);
        EXPECT_EQ(UIManager::GetStackTopUIType(), next);
    }
}

TEST_F(OfferTest, MoreDiamondsLeadIntoTheStoreAlsoAfterTheFirstPurchase) {
    visit.phone.hasShop = true;
    profile().setHasFirstCharge(true);
    // The new player's offer is used up and the first purchase is made, so the recharge panel is
    // what remains to be opened.
    NativeDataManager::Instance()->save(Promotions::FOUI_NEW_PLAYER_NUM, Promotions::FOUI_FORCE_LIMIT);
    DoubleRecharge::shared().doubleRechargeDataConfig = {.rechargeIsActive = 1, .panelIsActive = 1};
    Promotions::Instance()->GetNewPlayerCardDataLogic();
    ASSERT_TRUE(visit.untilTop(UI_RechargeActivityPanel));
    // A tap returns an empty text when it has hit. It is repeated because the button may not be
    // within reach as soon as the panel is on top.
    EXPECT_TRUE(visit.until([&] { return finger::tap(visit.game, "all/buy").empty(); }));
    EXPECT_TRUE(visit.untilTop(UI_DiamondStore));
}

TEST_F(OfferTest, TheSaleOfAHeroShowsItsRemainingTime) {
    visit.phone.hasShop = true;
    BuyHeroActivitiesDataManager& sale = *BuyHeroActivitiesDataManager::Instance();
    sale.setIsOpen(true);
    // 90063 seconds are 25 * 3600 + 60 + 3, so the count starts at 25h:01m:03s and shows the
    // awaited text one second later. Hours go on beyond 24 and do not turn into days.
    sale._countDownTime = 90063;
    sale.StartCountDown();
    EXPECT_TRUE(visit.until([] { return findText("25h:01m:02s") != nullptr; }));
}

TEST_F(OfferTest, ClosingAPanelForcesAnOfferHalfOfTheTimeUpToALimit) {
    visit.phone.hasShop = true;
    NativeDataManager& saved = *NativeDataManager::Instance();
    int forced = 0;
    for (int i = 0; i < 400; ++i)
        forced += Promotions::Instance()->StartForceLogic("panel", Promotions::LOGIN_GAME_TYPE);
    // Of 400 throws with an even chance 200 are expected, with a standard deviation of 10. A
    // tolerance of 60 is six deviations, so chance alone practically never fails the test.
    EXPECT_NEAR(forced, 200, 60);
    // Marks the panel as done for today, after which closing it must not force an offer.
    KqOptimization::setToday("panel");
    EXPECT_FALSE(Promotions::Instance()->StartForceLogic("panel", Promotions::LOGIN_GAME_TYPE));
    // Both offers have now been forced as often as allowed. With nothing left to open, the call
    // must return false and report no event to the phone.
    saved.save(Promotions::FOUI_NEW_PLAYER_NUM, 5);
    saved.save(Promotions::FOUI_FIRST_PAY_NUM, 5);
    visit.phone.calls.clear();
    EXPECT_FALSE(Promotions::Instance()->StartForceLogic("", Promotions::LOGIN_GAME_TYPE));
    EXPECT_TRUE(visit.phone.take("event").empty());
}

TEST_F(OfferTest, WhoHasPaidIsOfferedNoFirstPurchase) {
    visit.phone.hasShop = true;
    profile().setHasFirstCharge(true);
    Promotions::Instance()->openFirstCharge();
    // The call is answered with this one message and not with the panel.
    EXPECT_EQ(Visit::toasts(), std::vector<std::string>{"This event is over"});
}

TEST_F(OfferTest, ANewPlayerCardInItsLastSecondStillEnds) {
    set({{"card", {{"activityStatus", 1}, {"cardStatus", 1}, {"remainingtime", "300"}}}});
    NewPlayerCard::look();
    ASSERT_TRUE(visit.until([] { return NewPlayerCard::Instance()->GetNewCardIsOpen(); }));
    // The test sends nothing more, so the card has to close by its own countdown after it has been
    // seen open.
    EXPECT_TRUE(visit.until([] { return !NewPlayerCard::Instance()->GetNewCardIsOpen(); }));
}

TEST_F(OfferTest, EachOfferOpensFiveTimesAndNoMore) {
    visit.phone.hasShop = true;
    // Leaves the new player's panel as the one offer that can still be forced, so every opening
    // below counts for the same counter.
    NativeDataManager::Instance()->save(Promotions::FOUI_FIRST_PAY_NUM, Promotions::FOUI_FORCE_LIMIT);
    int opened = 0;
    // An offer comes about half of the time, so 100 attempts are far more than five openings need.
    // Those after the fifth must all be refused.
    for (int i = 0; i < 100; ++i) {
        if (!Promotions::Instance()->StartForceLogic("", Promotions::LOGIN_GAME_TYPE)) continue;
        ASSERT_TRUE(visit.untilTop(UI_NewPlayerPanel));
        ++opened;
        UIManager::goHome();
    }
    EXPECT_EQ(opened, Promotions::FOUI_FORCE_LIMIT);
}

TEST(ActivityTest, AServerThatOnlyKnowsTheWeekendFillsTheSameList) {
    const Game game;
    auto& activities = *AllActivityVarSystem::Instance();
    using Activities = AllActivityVarSystem;
    // An active exchange alone makes the activity count as open.
    activities.takeSynced({Activities::itemOf(WeekendActivityAllData{.weekendExchangeIsActive = 1})});
    EXPECT_TRUE(activities.HaveHasOpenActivity()) << "though it has no goods";

    // The same activity is synced a second time with other values. It must not become a second
    // entry, hence the size of 1 below.
    activities.takeSynced({Activities::itemOf(
        WeekendActivityAllData{.weekendActivityIsActive = 1,
                               .weekendScore = 7,
                               .weekendExchangeContent = {{{1, 0, 0}, {2, 0, 1}, {3, 0, 2}, {4, 5, 1}}},
                               .activityGame = ActivityConstant::MATCH_TIME_ID})});
    EXPECT_EQ(activities.GetActivityVarItems().size(), 1u);
    AllActivityVarItem& weekend = activities.GetAllActivityVarItemOfKey(ActivityConstant::WEEKEND_ACTIVITY_TYPE);
    // Both lookups must lead to the same object, or a change made through one would be missed by
    // the other.
    EXPECT_EQ(&weekend, &activities.GetAllActivityVarItemOfActivityGameType(ActivityConstant::MATCH_TIME_ID));
    EXPECT_EQ(weekend.score, 7);

    // An exchange must change the shop's own entry, not a copy.
    weekend.GetAllOrderExchangeItems().front()->exchangeStatus = 0;
    // Status 1 comes first, then 0, and status 2 is left out. That gave 2, 4, 1 at first, so the
    // front was 2. With its status now 0, the new order is 4, 1, 2.
    std::vector<int> order;
    for (const auto* exchange : weekend.GetAllOrderExchangeItems()) order.push_back(exchange->exchangeId);
    EXPECT_EQ(order, (std::vector{4, 1, 2}));
}

TEST(ActivityTest, RowsAreSortedByWhatCanBeDoneWithThem) {
    const Game game;
    auto& weekend = *WeekendActivityVarManger::Instance();
    // Id 2 is put twice, and the first entry must hold. With the later status 0 it would stand
    // behind 4.
    for (const auto& [id, status] : {std::pair{1, 0}, {2, 1}, {3, 2}, {4, 1}, {2, 0}})
        weekend.PutWeekendItem({id, status, 0});
    std::vector<int> order;
    for (const auto& row : weekend.GetAllOrderWeekendExchangeItemsOfWeekend()) order.push_back(row.exChangeId);
    EXPECT_EQ(order, (std::vector{2, 4, 1}));

    auto& festival = *DoubleEggActivityVarDataManger::Instance();
    for (const auto& [id, status] : {std::pair{1, 3}, {2, 1}, {3, 2}, {4, 2}})
        festival.PutAchievementItemData({id, "", status});
    order.clear();
    for (const auto& row : festival.GetAchievementItemsOfDoubleEgg()) order.push_back(row.achievementId);
    // Here status 2 comes first, then 1, then 3, and equal ones keep the order in which they were
    // put: 3 and 4, then 2, then 1.
    EXPECT_EQ(order, (std::vector{3, 4, 2, 1}));
    festival.isActive = 2;
    // A value of 2 is reported as 0, so it does not count as active.
    EXPECT_EQ(festival.DoubleEggActivityActive(), 0);
}

}  // namespace

/*
 * Follows a paid order from the phone's report to the player's profile and checks that its goods
 * arrive exactly once. A report is JSON sent as "payCallBack", with a status, a product, an order
 * id and the total of diamonds after the purchase. Because the count is a total, the tests add it
 * up themselves when several orders follow one another. A Visit runs the game for a LearntPlayer,
 * and making a new Visit for the same player stands for a restart. Later tests add a server whose
 * replies are late, cut, doubled or refused, and compare its account with the profile.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "game/activities/BuyHeroActivitiesDataManager.h"
#include "game/core/Day.h"
#include "game/core/NativeDataManager.h"
#include "game/core/TimeHelper.h"
#include "game/core/text/JsonObject.h"
#include "game/data/live/WeekCards.h"
#include "game/net/online/LobbyTerms.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/GamePurchaseManager.h"
#include "game/platform/StoreDataManager.h"
#include "game/ui/Promotions.h"
#include "game/ui/UIManager.h"
#include "tests/unit/visits/Guest.h"

namespace {

// What was paid for arrives, wherever the player is by then.

struct Sold {
    std::string_view product;
    UIType seller;
    int hero;      // 0: none
    bool isFirst;  // counts as the first purchase, which also brings a hero
};
// GoogleTest finds this by the type's namespace and prints the product in place of the raw bytes
// of the struct.
void PrintTo(const Sold& sold, std::ostream* name) { *name << sold.product; }
constexpr int firstHero = 137, saleHero = BuyHeroActivitiesDataManager::HeroID;
// The two entries with false bring their goods but leave the first purchase open, so the hero that
// comes with it must stay locked.
constexpr Sold all[]{{"diamonds_60", UI_FirstCharge, 0, true},
                     {"yiyuan_activity", UI_OneDollarPanel, 0, false},
                     {"gold_skins_trial_card", UI_NewPlayerPanel, 0, false},
                     {"summer_hero_2", UI_BuyHeroPanel, 154, true},
                     {"nyear_hero_1", UI_BuyHeroActivities, saleHero, true},
                     {"senior_weekly_card", UI_DiamondStore, 0, true}};

// In all but the first case the panel that sold the product is closed before the report arrives.
enum When { thePanelIsOpen, itWasClosed, theGameStartsAgain, itIsToldTwice };

class PurchaseTest : public testing::TestWithParam<std::tuple<Sold, When>> {
protected:
    // Declared before visit, because the visit is built from it and members are initialised in
    // this order.
    const LearntPlayer player;
    // Optional, so that a test can end the game and start another one.
    std::optional<Visit> visit{player};

    static int diamondsOf(std::string_view product) {
        const auto row = StoreDataManager::Instance()->product(product);
        // A product that the table does not know counts as zero diamonds.
        return row ? row->count : 0;
    }
    /// Reports a purchase by a player who had no diamonds.
    void tell(std::string_view product, int status) {
        const Json result{
            {"status", status}, {"count", diamondsOf(product)}, {"productId", product}, {"orderId", "order 1"}};
        visit->phone.tell("payCallBack", textOf(result));
        visit->game.step();
    }
};

TEST_P(PurchaseTest, APurchaseBringsItsGoodsOnce) {
    const auto& [sold, when] = GetParam();
    LobbyTerms::now().summerActivity.emplace();
    ASSERT_TRUE(UIManager::CreateUI(sold.seller));
    visit->game.step();
    if (when != When::thePanelIsOpen) UIManager::RemoveUI(sold.seller);
    if (when == When::theGameStartsAgain) {
        // The old game ends before the new one starts on the same player. What was bought must
        // then arrive although no panel has been opened since.
        visit.reset();
        visit.emplace(player);
    }
    tell(sold.product, when == When::theGameStartsAgain ? GamePurchaseManager::PAY_SUCESSED_RECOVERY
                                                        : GamePurchaseManager::PAY_SUCESSED);
    const auto check = [&](int diamonds) {
        EXPECT_EQ(profile().DiamondNum(), diamonds);
        // The first part is false as long as nothing is known about the first purchase, which
        // counts as "not made" here.
        EXPECT_EQ(profile().isFirstChargeKnown() && profile().HasFirstCharge(), sold.isFirst);
        EXPECT_EQ(profile().getIsUnlockSkinId(firstHero), sold.isFirst);
        EXPECT_TRUE(sold.hero == 0 || profile().getIsUnlockSkinId(sold.hero));
    };
    const int brought = diamondsOf(sold.product);
    check(brought);
    if (when != When::itIsToldTwice) return;
    // The diamonds are spent before the order is reported two more times. Had a repeated report
    // paid again, or had its total been taken over, the balance would rise from 0.
    profile().costDiamonds(brought);
    tell(sold.product, GamePurchaseManager::PAY_SUCESSED);
    tell(sold.product, GamePurchaseManager::PAY_SUCESSED_RECOVERY);
    check(0);
}

// Six products in four situations give 24 runs.
INSTANTIATE_TEST_SUITE_P(Shop, PurchaseTest,
                         testing::Combine(testing::ValuesIn(all),
                                          testing::Values(When::thePanelIsOpen, When::itWasClosed,
                                                          When::theGameStartsAgain, When::itIsToldTwice)));

/// Buys everything that the phone's shop sells, while each of these panels is open.
TEST_F(PurchaseTest, GoodsFollowTheProductWhateverPanelIsOpen) {
    constexpr std::array panels{UI_Start,           UI_DiamondStore,    UI_GlodCoinStore,         UI_OneDollarPanel,
                                UI_BuyHeroPanel,    UI_NewPlayerPanel,  UI_BuyHeroActivities,     UI_FirstCharge,
                                UI_ChooseHeroPanel, UI_ChooseSkinPanel, UI_RechargeActivityPanel, UI_TeamSelectTips};
    for (const UIType panel : panels) {
        SCOPED_TRACE(panelKinds()[panel].name);
        // Each panel gets a new player. Otherwise goods from the previous round would hide that
        // one did not arrive.
        const LearntPlayer other;
        visit.reset();
        visit.emplace(other);
        LobbyTerms::now().summerActivity.emplace();
        int balance = 0, order = 0;
        for (const DiamondItemData& sold : StoreDataManager::Instance()->getDiamondDataList()) {
            SCOPED_TRACE(sold.id);
            // The panel is created again before each sale, so it is open even if the last purchase
            // closed it.
            UIManager::CreateUI(panel);
            visit->game.step();
            // The count of each report is the sum so far: packs of a and then b diamonds are
            // reported as a and a + b.
            balance += sold.count;
            const Json result{
                {"status", 100}, {"count", balance}, {"productId", sold.id}, {"orderId", std::to_string(++order)}};
            visit->phone.tell("payCallBack", textOf(result));
            visit->game.step();
            EXPECT_EQ(profile().DiamondNum(), balance);
            // Only for products with isShow 3 is picId the number of a hero. The order of the
            // condition keeps std::stoi away from other texts, on which it could throw.
            EXPECT_TRUE(sold.isShow != 3 || profile().getIsUnlockSkinId(std::stoi(sold.picId)));
        }
        EXPECT_TRUE(profile().getIsUnlockSkinId(firstHero));
        EXPECT_TRUE(WeekCards::haveBreakThroughCard() && WeekCards::haveIncreaseGoldencoinsCard() &&
                    WeekCards::haveIncreaseLuckyboxCard());
        EXPECT_EQ(NativeDataManager::Instance()->getIntValue("KEY_WEEK_CARD_COMMON", 0), 1);
        EXPECT_EQ(NativeDataManager::Instance()->getIntValue("KEY_WEEK_CARD_ADVANCE", 0), 1);
    }
}

TEST_F(PurchaseTest, HeroesOnSaleShowTheTablesPriceUntilTheShopTellsItsOwn) {
    UIManager::CreateUI(UI_BuyHeroPanel);
    visit->game.step();
    EXPECT_TRUE(findText("18"));
    visit->phone.tell("sendPurchaseInfo", R"([{"productId":"summer_hero_2","price":"$2.99"}])");
    visit->game.step();
    EXPECT_TRUE(findText("$2.99"));
    // The shop named a price for one product only, so another hero must go on showing the 18 of
    // the table.
    EXPECT_TRUE(findText("18")) << "nothing was said about the others";
}

TEST_F(PurchaseTest, ASaleIsNotOverBecauseThePhonesClockIsAhead) {
    const Clock& clock = visit->game.clock();
    // The server's time is five days behind the phone, and the sale ended three days ago by the
    // phone's clock. By the server's clock two days are left, which after two seconds of waiting
    // shows as 1d:23h.
    Day::Instance()->hearServer(clock.unixSeconds() - 5 * TimeHelper::day);
    LobbyTerms::now().summerActivity.emplace().summerHeroEndTime =
        TimeHelper::GetTime(std::to_string(clock.unixSeconds() - 3 * TimeHelper::day));
    UIManager::CreateUI(UI_BuyHeroPanel);
    visit->wait(2);
    EXPECT_EQ(findWidget("time")->get<Label>()->text(), "1d:23h");
}

TEST_F(PurchaseTest, ThePlayerHearsOfABoughtCardWithoutWaitingForTheServer) {
    UIManager::CreateUI(UI_NewPlayerPanel);
    // No server runs in this test, so the message has to come from the phone's report alone.
    tell("gold_skins_trial_card", GamePurchaseManager::PAY_SUCESSED);
    EXPECT_TRUE(findText("Purchase complete!"));
}

TEST_F(PurchaseTest, TheHeroesDoNotOfferTheFirstPurchaseAgain) {
    visit->phone.hasShop = true;
    // The offer appears only for a player with a shop who is known not to have bought anything.
    // The purchase then has to remove it from the panel that is already open.
    profile().setHasFirstCharge(false);
    UIManager::CreateUI(UI_ChooseHeroPanel);
    visit->game.step();
    EXPECT_TRUE(findWidget("ways/firstPurchase"));
    tell("diamonds_60", GamePurchaseManager::PAY_SUCESSED);
    EXPECT_FALSE(findWidget("ways/firstPurchase"));
}

TEST_F(PurchaseTest, AnOlderOrderReportedAgainPaysNothing) {
    // Unlike tell(), this takes the total and the order id from the caller, so that several orders
    // can follow one another.
    const auto tellOrder = [this](std::string_view product, int total, const char* order, int status) {
        const Json result{{"status", status}, {"count", total}, {"productId", product}, {"orderId", order}};
        visit->phone.tell("payCallBack", textOf(result));
        visit->game.step();
    };
    const int one = diamondsOf("diamonds_60");
    tellOrder("diamonds_60", one, "order 1", 100);
    tellOrder("diamonds_60", 2 * one, "order 2", 100);
    EXPECT_EQ(profile().DiamondNum(), 2 * one);
    // The repeated report carries the old total of one pack. Adding the pack would give three, and
    // taking the total over would fall back to one; the balance has to stay at two.
    tellOrder("diamonds_60", one, "order 1", 100);
    EXPECT_EQ(profile().DiamondNum(), 2 * one) << "an older order";
}

/// Totals from before and after the order are under way at that moment.
TEST_F(PurchaseTest, AnOrderCountsOnceWhateverHappensToOtherRequests) {
    // These numbers are the keys by which the server tells requests apart, as the search for
    // "key=40" shows.
    constexpr int sync = 40, firstPurchase = 62, trialCard = 203;
    for (const int request : {sync, firstPurchase, trialCard})
        for (const char* fault : {"late", "doubled", "cut", "refused"}) {
            SCOPED_TRACE(std::to_string(request) + " " + fault);
            const LearntPlayer other;
            const GameServer server;
            server.fault(request, fault, 1, 200);
            visit.reset();
            visit.emplace(other, &server);
            visit->phone.hasShop = true;
            // The request for the first purchase is sent only when the offer is opened. The other
            // two come without help.
            if (request == firstPurchase) Promotions::Instance()->openFirstCharge();
            // The order must be placed while this request is under way, so the test waits until
            // the server has seen it.
            ASSERT_TRUE(visit->until([&] { return !server.seen("key=" + std::to_string(request)).empty(); }));
            // The server books the purchase and returns the report that the phone passes on, so
            // both sides know the same order.
            const Json told = server.buy(DeviceHelper::getDeviceId(), "diamonds_60");
            visit->phone.tell("payCallBack", textOf(told));
            ASSERT_TRUE(visit->untilAnswered());
            // The same report comes a second time after the answers are in. A profile that was
            // replaced by a reply must not make the order look new.
            visit->phone.tell("payCallBack", textOf(told));
            EXPECT_EQ(visit->sync(), AccountSync::synced);
            EXPECT_EQ(profile().DiamondNum(), diamondsOf("diamonds_60"));
            // After the sync both sides must hold one pack. A difference would show that the order
            // was lost or counted twice on one of them.
            EXPECT_EQ(server.account(profile().UserId())["profile"]["gamedata"]["diamond"], profile().DiamondNum());
            EXPECT_TRUE(profile().getIsUnlockSkinId(firstHero) && profile().HasFirstCharge());
        }
}

TEST_F(PurchaseTest, AnOrderSurvivesAKillDuringARequest) {
    // The guest brings a visit of its own, so the fixture's game has to end first.
    visit.reset();
    const GameServer server;
    Guest guest(server, Json::object());
    server.fault(40, "late", 1, 1000);
    // Syncs that ran earlier are counted already. The wait below therefore ends with the new
    // request and not with an old one.
    const std::size_t before = server.asked(40);
    AccountSync::Instance()->syncUserData();
    ASSERT_TRUE(guest.visit().until([&] { return server.asked(40) > before; }));
    guest.visit().phone.tell("payCallBack", textOf(server.buy(Guest::device, "diamonds_60")));
    // The game is restarted shortly after the report, while the delayed request had little time to
    // be answered. The order must have been saved by then.
    guest.wait(0.1);
    guest.restart();
    guest.expectAgreement();
    EXPECT_EQ(profile().DiamondNum(), diamondsOf("diamonds_60"));
}

/// Otherwise the next profile would tell the server that they were spent.
TEST_F(PurchaseTest, AnOrderWithoutAReadableTotalBringsItsPack) {
    // The first total is 2^32 + 100. Cut to 32 bits it would be 100 and look like a real balance.
    // The others are a text and no count at all, and in each case the product's own pack is added.
    for (const std::string_view total : {R"("count":4294967396,)", R"("count":"many",)", ""}) {
        const int before = profile().DiamondNum();
        // The length of the inserted text serves as the order id: 19, 15 and 0. Equal ids would
        // make the later reports repetitions that bring nothing.
        visit->phone.tell("payCallBack", fmt::format(R"({{"status":100,{}"productId":"diamonds_60","orderId":"{}"}})",
                                                     total, total.size()));
        EXPECT_EQ(profile().DiamondNum(), before + diamondsOf("diamonds_60")) << total;
    }
    // Deeply nested brackets could exhaust the stack of a parser that calls itself for each level.
    // No check follows; it is enough that the call returns.
    visit->phone.tell("payCallBack", std::string(200'000, '['));
}

TEST_F(PurchaseTest, FailedPurchasesBringNothing) {
    // Among these are a paid status without a product and a status given as text instead of a
    // number. Status 101 with a product but no count brings nothing either, while status 100
    // without a count brought the pack in the test above.
    for (const std::string_view result :
         {R"({"status":200})", R"({"status":203})", R"({"status":204,"productId":"diamonds_60","count":99})",
          R"({"status":100,"count":99})", R"({"status":"100","count":99,"productId":"diamonds_60","orderId":"1"})",
          R"({"status":101})", R"({"status":101,"productId":"diamonds_60","orderId":"1"})",
          R"({"status":102,"count":99})", "[]", "", "{"}) {
        visit->phone.tell("payCallBack", std::string(result));
        visit->game.step();
        EXPECT_EQ(profile().DiamondNum(), 0) << result;
        // A failed purchase must also leave open whether there has been a first one, or the offer
        // could disappear without a sale.
        EXPECT_FALSE(profile().isFirstChargeKnown()) << result;
    }
}

}  // namespace

/*
 * Buys things from a festival's shop and an egg machine by pressing their buttons, and demands
 * that the game and the test server agree afterwards. A row of the deals table supplies the purse,
 * the panel, the button and the number of the request. account() turns it into the account a Guest
 * arrives with, and press() carries the purchase out. The tests then disturb this path with faulty
 * replies, restarts, a festival that ends early or random taps. Faults have to be armed before the
 * press that sends the request they are meant for.
 */
#include <gtest/gtest.h>

#include <random>

#include "game/activities/BoxEggActivityVarSystem.h"
#include "game/ui/Openings.h"
#include "game/ui/text/LanguageManager.h"
#include "tests/Fair.h"
#include "tests/unit/visits/Guest.h"

namespace {

using Json = GameServer::Json;
using Lines = std::vector<std::string>;

/// Something to pay for at the fair, with the button that buys it and a purse that holds just enough.
struct Deal {
    std::string name;
    UIType panel;
    std::string button;
    // Both the count of requests and the faults go by this number. Rows share it (two use 211,
    // four use 214), so a count is only useful as a difference within one case.
    int request;
    int coins, diamonds;
    // An id and an amount joined by a colon: one egg comes with "500:1", ten eggs with "500:10".
    // It goes into the account's goods as it stands.
    std::string props;
    bool hasVideo = false;
};
// Some tests pick rows by position: 0 for the pieces, 2 for the single egg, 4 for the egg for
// coins. Add new rows at the end, or those tests will quietly buy something else.
const Deal deals[]{
    {"pieces for points", UI_DoubleDenierPanel, "ExchangeItem1/SureButton", 211, 0, 0, "602:30"},
    {"a hero for points", UI_DoubleDenierPanel, "ExchangeItem0/SureButton", 211, 0, 0, "602:480"},
    {"an egg", UI_ActivityEggPanel, "buttons/OneEggBtn", 214, 0, 0, "500:1"},
    {"ten eggs", UI_ActivityEggPanel, "buttons/TenEggBtn", 214, 0, 0, "500:10"},
    {"an egg for coins", UI_ActivityEggPanel, "AdsEggBtn", 214, 100, 0, "500:0"},
    {"an egg for a video", UI_ActivityEggPanel, "AdsEggBtn", 214, 0, 0, "500:0", true},
};

// The festival and the eggs are "rich" for every deal, so accounts differ only in coins, diamonds
// and goods.
Json account(const Deal& deal) {
    const Json money{{"coin", deal.coins}, {"diamond", deal.diamonds}, {"skinList", "1"}};
    return {{"festival", {{"christmas", "rich"}}},
            {"eggs", {{"weekend", "rich"}}},
            {"profile", {{"gamedata", money}}},
            {"goods", deal.props}};
}

struct FairTest : testing::Test {
    // One server serves all the guests that a test creates in its loops, so its request counts
    // keep growing from case to case.
    GameServer server;

    /// Presses the button twice, and watches the video to its end if there is one.
    static void press(Guest& guest, const Deal& deal) {
        const ScriptedPhone& phone = guest.visit().phone;
        // The ad is made ready before the panel opens, so nothing the panel does while opening can
        // meet a phone without one.
        if (deal.hasVideo) guest.visit().phone.readyAds = {AdUnit::rewardedVideo};
        guest.open(deal.panel);
        guest.tap(deal.button);
        finger::tap(guest.visit().game, deal.button);  // the button may be gone by now
        if (!deal.hasVideo) return;
        // The reward is told before the closing. The test with random taps also sends a closing
        // without a reward.
        phone.tell({AdUnit::rewardedVideo, AdEvent::rewarded});
        phone.tell({AdUnit::rewardedVideo, AdEvent::closed});
    }
};

TEST_F(FairTest, APlayerPaysOnceAndGetsTheGoodsWhateverHappensToTheReply) {
    // Flips with every case. There are nine faults, an odd number, so a given fault runs with the
    // panels closed for one deal and left open for the next.
    bool isClosed = false;
    for (const Deal& deal : deals) {
        for (const char* fault : {"", "late", "doubled", "cut", "half", "bare", "quoted", "500", "refused"}) {
            isClosed = !isClosed;
            SCOPED_TRACE(deal.name + ", " + fault + (isClosed ? ", closed" : ""));
            Guest guest(server, account(deal));
            const std::size_t before = server.asked(deal.request);
            // The empty string stands for an honest reply: no fault is armed, and in return
            // expectBrought() is demanded further down.
            if (*fault) server.fault(deal.request, fault, 1, 300);
            press(guest, deal);
            guest.wait(0.4);
            if (isClosed) UIManager::goHome();
            if (!*fault) guest.expectBrought();
            guest.expectAgreement();
            // Two presses may cost one request, and a spoilt reply must not be made good by
            // sending the purchase again. The count is taken after expectAgreement(), so a repeat
            // sent during that call would show up as well.
            EXPECT_EQ(server.asked(deal.request), before + 1);
        }
    }
}

/// Kills the game at several moments between the press and the end of the reveal.
TEST_F(FairTest, AKillAtAnyMomentLosesNothing) {
    // How long the game plays between the press and the restart. With the 0 in the loop that makes
    // four moments for each of six deals, or 24 restarts.
    constexpr float soon = 0.5f, answered = 1, revealing = 2.5f;
    for (const Deal& deal : deals)
        for (const float moment : {0.0f, soon, answered, revealing}) {
            SCOPED_TRACE(deal.name + " after " + std::to_string(moment));
            Guest guest(server, account(deal));
            press(guest, deal);
            guest.play(moment);
            guest.restart();
            guest.expectAgreement();
        }
}

/// Even if an offer is about to open by itself while the server is asked for the player's points.
TEST_F(FairTest, TheFestivalButtonInTheLobbyLeadsThere) {
    constexpr int scores = 215;
    Guest guest(server, account(deals[0]));
    // The festival's panel opens once by itself. Waiting for it and then returning to UI_Start
    // ensures that the panel found at the end is not this greeting.
    ASSERT_TRUE(guest.visit().until([] { return UIManager::GetUI(UI_DoubleDenierPanel); })) << "the day's greeting";
    guest.open(UI_Start);
    server.fault(scores, "late", 1, 1500);
    guest.tap("row/festival");
    // The settings panel plays the part of the offer. It is queued while the answer to 215 is
    // still delayed, so it has the chance to get in front.
    Openings::Instance()->wait(Openings::offer, [] { return UIManager::CreateUI(UI_SettingPanel) != nullptr; });
    // Waits for whatever replaces the lobby rather than for the festival, so an offer that came
    // first would fail the next check.
    ASSERT_TRUE(guest.visit().until([] { return UIManager::GetStackTopUIType() != UI_Start; }));
    EXPECT_EQ(UIManager::GetStackTopUIType(), UI_DoubleDenierPanel);
}

TEST_F(FairTest, AFestivalShowsItsGoodsBeforeItsShopOpens) {
    Guest guest(server, account(deals[0]));
    AllActivityVarItem& festival =
        AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(ActivityConstant::DOUBLE_ACTIVITY_TYPE);
    festival.exchangeIsActive = 0;
    const std::vector<AllActivityExchangeItem*> goods = festival.GetAllOrderExchangeItems();
    // The items are pointers into the festival, so this changes what the festival itself holds.
    // Only the first is marked, which gives the panel a reason to speak of a swap; the text about
    // the closed shop must win.
    for (AllActivityExchangeItem* item : goods) item->exchangeStatus = item == goods.front();
    guest.open(UI_DoubleDenierPanel);
    ASSERT_TRUE(guest.visit().until([] { return findWidget("ExchangeItem0/SureButton"); })) << "with their prices";
    EXPECT_TRUE(guest.visit().until([] { return findText(text("not_open_now"_tid)); })) << "not that it was swapped";
}

/// The game only learns from the refusal that the server has closed the festival.
TEST_F(FairTest, AFestivalThatEndsWhileOpenCostsNothing) {
    for (const Deal& deal : deals) {
        SCOPED_TRACE(deal.name);
        Guest guest(server, account(deal));
        // Has to follow the creation of the guest, who arrives while both are still open and
        // therefore finds the button to press.
        server.setAccount(Guest::device,
                          {{"festival", {{"christmas", "finished"}}}, {"eggs", {{"weekend", "finished"}}}});
        press(guest, deal);
        ASSERT_TRUE(guest.visit().until([] { return !Visit::toasts().empty(); })) << "no button ends in silence";
        // Looked for only after the toast has appeared; earlier, its absence would prove nothing.
        EXPECT_EQ(findWidget("oneGo/0"), nullptr);
        EXPECT_TRUE(guest.visit().until([&] { return !findWidget(deal.button); })) << "it is offered no longer";
        guest.expectAgreement();
        EXPECT_EQ(profile().CoinNum(), deal.coins);
    }
}

// With 200 diamonds and no egg coins, the tap on ten eggs must send no draw (214) but offer a
// purchase. Buying sends one 217, after which the draw starts without another tap.
TEST_F(FairTest, MissingEggCoinsCanBeBoughtOnTheWay) {
    constexpr int price = 20;
    Guest guest(server, account({.diamonds = 10 * price, .props = "500:0"}));
    guest.open(UI_ActivityEggPanel);
    guest.tap("buttons/TenEggBtn");
    guest.wait(0.3);
    EXPECT_EQ(server.asked(214), 0u);
    guest.tap("buyEggNumsPanel/frame/ways/buyBtn");
    ASSERT_TRUE(guest.visit().until([] { return findText("Ten more"); })) << "the draw begins by itself";
    // Checks only that something was paid; the exact sum is left to expectAgreement().
    EXPECT_LT(profile().DiamondNum(), 10 * price);
    EXPECT_EQ(server.asked(217), 1u);
    guest.expectAgreement();
}

TEST_F(FairTest, TheMachineShowsWhatIsLeftAfterALateAnswer) {
    constexpr float patience = 11;
    // The first pair is spelled out because the nested braces after it have no type to deduce
    // from. The label differs by payment: egg coins in one case, the number under the ads button
    // in the other.
    for (const auto& [deal, shown] : {std::pair(deals[2], "eggCoin_label"), {deals[4], "ads/lastNum"}}) {
        SCOPED_TRACE(deal.name);
        Guest guest(server, account(deal));
        guest.open(UI_ActivityEggPanel);
        // Finds the widget anew on each call, so no pointer is kept while the panel may change.
        const auto text = [shown] { return findWidget(shown)->get<Label>()->text(); };
        const std::string before = text();
        server.fault(214, "held");
        guest.tap(deal.button);
        guest.play(patience);
        EXPECT_EQ(text(), before);
        server.release(214);
        EXPECT_TRUE(guest.visit().until([&] { return text() != before; }));
    }
}

TEST_F(FairTest, AGoalPaysOnce) {
    constexpr int coins = 5, goal = 1, reward = 100;
    for (const std::string fault :
         {"", "late", "doubled", "cut", "half", "bare", "quoted", "500", "refused", "killed"}) {
        SCOPED_TRACE(fault);
        Guest guest(server, {{"profile", {{"gamedata", {{"coin", coins}}}}}, {"goals", Json::array({goal})}});
        const std::size_t before = server.asked(212);
        const bool isKilled = fault == "killed";
        // "killed" is no fault of the server. It runs as a late reply, which leaves time to
        // restart the game before the answer arrives.
        if (!fault.empty()) server.fault(212, isKilled ? "late" : fault, 1, 300);
        Game& game = guest.visit().game;
        const Object& cell = hangGoal(game, goal);
        const Object& take = cell.at("GetRewardButton");
        // An empty result means that the tap went through. The second tap's result is ignored,
        // since the button may already refuse it.
        EXPECT_EQ(finger::tap(game, &take), "");
        finger::tap(game, &take);
        // A killed game must not wait for a toast, because by then the reply would have been read;
        // it waits just until the server has been asked.
        const auto isTold = [&] { return isKilled ? server.asked(212) > before : !Visit::toasts().empty(); };
        ASSERT_TRUE(guest.visit().until(isTold));
        if (isKilled) guest.restart();
        guest.expectAgreement();
        EXPECT_EQ(server.asked(212), before + 1);
        // Starting from 5 coins, a refusal leaves 5 and every other case ends at 105, even if the
        // reply was lost.
        EXPECT_EQ(profile().CoinNum(), coins + (fault == "refused" ? 0 : reward));
        if (fault.empty()) EXPECT_TRUE(cell.at("finishedSprite").isActive());
    }
}

/// A child at the fair presses whatever it can reach, while replies go wrong.
TEST_F(FairTest, RandomTapsLeaveTheSamePurseAsOnTheServer) {
    const char* wanted = std::getenv("VANTRA_TAPS");
    const int taps = wanted ? std::atoi(wanted) : 150;
    std::mt19937 dice{11};
    const auto roll = [&](int sides) { return std::uniform_int_distribution(0, sides - 1)(dice); };
    // Taps are counted across guests but compared only after a round of 50: 150 taps make three
    // rounds, 160 would make four.
    for (int done = 0; done < taps;) {
        const Deal& rich = deals[roll(std::size(deals))];
        Guest guest(server, account(rich));
        std::string did;
        for (int i = 0; i < 50; ++i, ++done) {
            constexpr std::array requests{211, 214, 215, 217};
            constexpr std::array kinds{"late", "doubled", "cut", "half", "500", "refused", "dropped"};
            if (roll(4) == 0)
                server.fault(requests[static_cast<std::size_t>(roll(requests.size()))],
                             kinds[static_cast<std::size_t>(roll(kinds.size()))], 1, 200);
            const UIType top = UIManager::GetStackTopUIType();
            if (top != UI_DoubleDenierPanel && top != UI_ActivityEggPanel)
                guest.open(roll(2) == 0 ? UI_DoubleDenierPanel : UI_ActivityEggPanel);
            did += guest.tapAnything(roll(1 << 16)) + "\n";
            if (roll(3) == 0) guest.visit().phone.tell({AdUnit::rewardedVideo, AdEvent::rewarded});
            guest.visit().phone.tell({AdUnit::rewardedVideo, AdEvent::closed});
            // Usually plays for 0 or 1, but one time in eight for anything from 0 to 13, so that
            // long waits occur too.
            guest.play(static_cast<float>(roll(roll(8) == 0 ? 14 : 2)));
        }
        // A count of 0 disarms faults that no request has used up, so that the final comparison
        // gets honest replies.
        for (const int request : {211, 214, 215, 217}) server.fault(request, "late", 0);
        guest.expectAgreement();
        ASSERT_FALSE(HasFailure()) << did;
    }
}

}  // namespace

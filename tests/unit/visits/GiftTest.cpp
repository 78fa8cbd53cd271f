/*
 * Takes gifts from the week's logins, the Christmas boxes and the hunt, and demands that each is
 * paid exactly once. A row of the gifts table says how to reach a gift and what the player owns
 * afterwards; account() prepares the server, take() goes there from the lobby and expectTaken()
 * compares the amounts. Taking a gift twice is the usual check, as the second attempt must add
 * nothing to a paid gift but may still fetch a refused one. GreetingTest covers gifts that would
 * open by themselves during a match.
 */
#include <gtest/gtest.h>

#include <random>

#include "game/activities/SevenLogin.h"
#include "game/data/ActivityConstant.h"
#include "game/liveops/gifts/ChristmasPanel.h"
#include "game/match/Match.h"
#include "game/ui/Openings.h"
#include "tests/Hunt.h"
#include "tests/unit/visits/Guest.h"
#include "tests/unit/visits/InRoom.h"

namespace {

using Json = GameServer::Json;

void openWeek() { UIManager::CreateUI(UI_SevenLoginActivity); }
// Taps an entry of the lobby, so it needs the lobby in front; take() goes home and waits before it
// opens a gift.
void openChristmas() { finger::tap(Game::current(), "entries/row/christmas"); }
void openHunt() { Openings::Instance()->run(lookAtHunt()); }

/// A gift, the way to it, and what the player has after taking it.
struct Gift {
    std::string_view name;
    Json there;
    void (*open)();
    UIType panel;
    std::string_view button;  ///< empty if the gift opens by itself
    int request;
    // What the player holds in the end, not what is added; the two are equal because account()
    // starts from zero. A hero of 0 means that the gift has none.
    int coins = 0, diamonds = 0, hero = 0, eggCoins = 0;
};
// Tests look rows up by name and use the result without checking that it was found, so a renamed
// row has to be renamed there as well.
const Gift gifts[]{
    {"egg coins", {{"week", "rich"}}, openWeek, UI_SevenLoginActivity, "item_1/button_ok", 52, 0, 0, 0, 5},
    {"a hero", {{"week", "rich"}}, openWeek, UI_SevenLoginActivity, "item_2/button_ok", 52, 0, 0, 15},
    {"coins", {{"week", "rich"}}, openWeek, UI_SevenLoginActivity, "item_3/button_ok", 52, 300},
    {"diamonds", {{"week", "rich"}}, openWeek, UI_SevenLoginActivity, "item_4/button_ok", 52, 0, 20},
    {"the first box", {{"christmas", "new"}}, openChristmas, UI_ChristmasPanel, "", 51, 110},
    {"a box and the snowman",
     {{"christmas", "rich"}},
     openChristmas,
     UI_ChristmasPanel,
     "item_3/button_ok",
     51,
     280,
     0,
     204},
    {"a chest", {{"hunt", "rich"}}, openHunt, UI_NianShouPanel, "reward2/noReceiveIcon", 262, 200, 0, 0, 2},
};

struct GiftTest : testing::Test {
    GameServer server;

    static Json account(const Gift& gift) {
        Json there{{"week", "finished"}};  // an unfinished week would open by itself
        // Overwrites the finished week if the gift belongs to the week, and otherwise adds to it:
        // the first box gives {"week": "finished", "christmas": "new"}.
        there.update(gift.there);
        return {{"gifts", there},
                {"profile", {{"gamedata", {{"coin", 0}, {"diamond", 0}, {"skinList", "1"}}}}},
                {"goods", "500:0"}};
    }
    /// Opens the panel of the gift and double-taps its button.
    static void take(Guest& guest, const Gift& gift) {
        UIManager::goHome();
        guest.wait(0.6);  // until the lobby shows its entries
        EXPECT_TRUE(guest.visit().until([] { return !findWidget("NewHero(Clone)/dark"); })) << "a feast ends by itself";
        gift.open();
        // A failed ASSERT leaves only take(), not the test that called it. The test goes on, so
        // the loop over all gifts checks HasFailure() itself.
        ASSERT_TRUE(guest.visit().until([&] { return UIManager::GetUI(gift.panel); }))
            << panelKinds()[UIManager::GetStackTopUIType()].name << " is in front";
        guest.wait(0.3);
        if (gift.button.empty()) return;
        // The results of the taps are ignored, because on a second visit the button may rightly be
        // gone.
        for (int taps = 0; taps < 2; ++taps) finger::tap(guest.visit().game, gift.button);
    }
    /// The gift was paid exactly once, whatever happened before.
    static void expectTaken(const Gift& gift) {
        EXPECT_EQ(profile().CoinNum(), gift.coins);
        EXPECT_EQ(profile().DiamondNum(), gift.diamonds);
        EXPECT_EQ(Guest::held(ActivityConstant::PROP_ID_EGG_NIU), gift.eggCoins);
        if (gift.hero) EXPECT_TRUE(profile().getIsUnlockSkinId(gift.hero));
    }
};

TEST_F(GiftTest, EachGiftIsPaidOnceWhateverHappensToTheReply) {
    bool isClosed = false;
    for (const Gift& gift : gifts)
        for (const char* fault : {"", "late", "doubled", "cut", "half", "bare", "quoted", "dropped", "refused"}) {
            // Alternates as the cases go by. With nine faults per gift, a fault that meets a
            // closed panel for one gift meets an open one for the next.
            isClosed = !isClosed;
            SCOPED_TRACE(std::string(gift.name) + ", " + fault + (isClosed ? ", closed" : ""));
            Guest guest(server, account(gift));
            if (*fault) server.fault(gift.request, fault, 1, 300);
            take(guest, gift);
            if (isClosed) UIManager::goHome();
            if (!*fault) guest.expectBrought();
            // Lets both sides settle before the second attempt, which then starts from a known
            // state.
            guest.expectAgreement();
            take(guest, gift);  // a refused gift can still be taken, a paid one cannot
            guest.expectAgreement();
            // A double payment would show here even if both sides agreed on it: 600 coins instead
            // of 300.
            expectTaken(gift);
            ASSERT_FALSE(HasFailure());
        }
}

TEST_F(GiftTest, AKillWhileAGiftArrivesDoesNotLoseIt) {
    // Killed straight after the taps, after the reply has arrived unread, or after it has been
    // read. The trace prints these as 0, 1 and 2.
    enum Moment { asked, arriving, answered };
    for (const Gift& gift : gifts)
        for (const Moment moment : {asked, arriving, answered}) {
            SCOPED_TRACE(std::string(gift.name) + ", " + std::to_string(moment));
            Guest guest(server, account(gift));
            if (moment != answered) server.fault(gift.request, "late", 1, 300);
            const auto asks = [&] { return server.seen("what=request&key=" + std::to_string(gift.request)).size(); };
            // The server outlives the guests, so requests from earlier cases must not be mistaken
            // for this one.
            const auto before = asks();
            take(guest, gift);
            if (moment == arriving) {  // the reply comes, but no frame reads it
                ASSERT_TRUE(guest.visit().until([&] { return asks() > before; }));
                // Longer than the delay of 300 set above, and no step of the game runs meanwhile,
                // so the restart discards a reply that is already there.
                std::this_thread::sleep_for(std::chrono::milliseconds(500));
            }
            if (moment == answered) guest.play(1);
            guest.restart();
            // If the payment was already made, this must not add to it; if it was not, this has to
            // bring it.
            take(guest, gift);
            guest.expectAgreement();
            expectTaken(gift);
        }
}

TEST_F(GiftTest, ABoxThatIsOpeningIsNotClaimedAgain) {
    const Gift& box = *std::ranges::find(gifts, "the first box", &Gift::name);
    Guest guest(server, account(box));
    server.fault(51, "held");
    // This box has no button, so opening the panel is what claims it. The second visit opens it
    // again while the first claim is still unanswered.
    take(guest, box);
    take(guest, box);
    server.release(51);
    EXPECT_EQ(server.asked(51), 1u);
    ASSERT_TRUE(guest.visit().until([] { return findText("+110"); })) << "the new panel shows what it brought";
}

TEST_F(GiftTest, ChristmasLeavesTheLobbyWhenItIsOver) {
    Guest guest(server, {{"gifts", {{"christmas", "finished"}, {"week", "finished"}}}});
    // Both halves are needed: before the question has been asked, isKnown() being false would say
    // nothing about the answer.
    ASSERT_TRUE(guest.visit().until([&] { return server.asked(50) > 0 && !ChristmasLogin::Instance()->isKnown(); }));
    EXPECT_EQ(guest.visit().sync(), AccountSync::synced);
    UIManager::goHome();
    // As long as take() waits for the entries to appear, so a missing entry is not merely one that
    // is still to come.
    guest.wait(0.6);
    EXPECT_FALSE(findWidget("entries/row/christmas"));
}

TEST_F(GiftTest, AtMidnightTheBoxOfTheNewDayOpens) {
    const Gift& box = *std::ranges::find(gifts, "the first box", &Gift::name);
    Guest guest(server, account(box));
    UIManager::goHome();
    guest.wait(0.1);
    openChristmas();
    ASSERT_TRUE(guest.visit().until([] { return UIManager::GetUI(UI_ChristmasPanel); }));
    // Adds 24 hours to the real time, so the server reaches the next day at whatever hour the test
    // runs. The panel is already open and has to notice by itself.
    const auto now = std::chrono::system_clock::now() + std::chrono::days(1);
    server.setDate(std::chrono::duration_cast<std::chrono::milliseconds>(now.time_since_epoch()).count());
    ASSERT_TRUE(guest.visit().until([] { return findText("+120"); })) << "that of the second day";
    guest.expectAgreement();
}

TEST_F(GiftTest, TheOpenHuntCountsTheDaysLeftForItsRewards) {
    const Gift& chest = *std::ranges::find(gifts, "a chest", &Gift::name);
    // Gives the server the same date as the game's clock before the guest arrives, so the first
    // count of 8 does not depend on the day the test runs.
    server.setDate(Visit::usualClock()->unixMilliseconds());
    Guest guest(server, account(chest));
    take(guest, chest);
    EXPECT_TRUE(findText("Days left for rewards: 8"));
    // Moves only the game's clock. The panel stays open and gets a little over a second to count
    // again.
    static_cast<SetClock&>(guest.visit().game.clock()).set(2026, 3, 2, 12, 0);
    guest.wait(1.1);
    EXPECT_TRUE(findText("Days left for rewards: 7"));
}

TEST_F(GiftTest, AGiftWhoseReplyWasLostShowsAsTaken) {
    for (const std::string_view name : {"coins", "a box and the snowman"}) {
        const Gift& gift = *std::ranges::find(gifts, name, &Gift::name);
        Guest guest(server, account(gift));
        // Spoils two replies, so one repeated question is not enough to get a whole answer.
        server.fault(gift.request, "cut", 2);
        take(guest, gift);
        // Both gifts chosen above sit in item_3 of their panels, so one path serves for both.
        const std::string done = "item_3/button_complete";
        EXPECT_TRUE(guest.visit().until([&] { return findWidget(done); })) << name;
    }
}

TEST_F(GiftTest, AGiftThatWasTakenOnAnotherDeviceShowsAsTaken) {
    const Gift& coins = *std::ranges::find(gifts, "coins", &Gift::name);
    Guest guest(server, account(coins));
    // Changed behind the game's back: the guest has arrived with a rich week and still offers the
    // coins when tapped.
    server.setAccount(Guest::device, {{"gifts", {{"week", "finished"}}}});
    take(guest, coins);
    EXPECT_TRUE(guest.visit().until([] { return findWidget("item_3/button_complete"); }));
}

/// A child presses whatever it can reach, while replies go wrong.
TEST_F(GiftTest, RandomTapsBringExactlyWhatTheServerPaid) {
    constexpr int rounds = 6, taps = 25;
    constexpr std::array requests{50, 51, 52, 261, 262};
    constexpr std::array kinds{"late", "doubled", "cut", "half", "500", "refused", "dropped"};
    std::mt19937 dice{5};
    const auto roll = [&](int sides) { return std::uniform_int_distribution(0, sides - 1)(dice); };
    for (int round = 0; round < rounds; ++round) {
        Guest guest(server, {{"gifts", {{"week", "rich"}, {"christmas", "rich"}, {"hunt", "rich"}}}});
        std::string did;
        for (int i = 0; i < taps; ++i) {
            if (roll(3) == 0) server.fault(requests.at(roll(requests.size())), kinds.at(roll(kinds.size())), 1, 200);
            const UIType top = UIManager::GetStackTopUIType();
            // Any panel from the table will do, not just the one opened last. From elsewhere the
            // player goes home and opens a random row, which is the week in four of seven cases.
            if (std::ranges::find(gifts, top, &Gift::panel) == std::end(gifts)) {
                UIManager::goHome();
                guest.play(0.2f);
                gifts[roll(std::size(gifts))].open();
                guest.play(0.5f);
            }
            did += guest.tapAnything(roll(1 << 16)) + "\n";
            // Between 0 and 0.9 in steps of a tenth, so taps often fall while a reply delayed by
            // 200 is under way.
            guest.play(static_cast<float>(roll(10)) / 10);
        }
        // Disarms what is left, or the comparison itself could run into a faulty reply.
        for (const int request : requests) server.fault(request, "late", 0);
        guest.expectAgreement();
        ASSERT_FALSE(HasFailure()) << did;
    }
}

/// Gifts that greet the player once a sync has been answered, whenever that is.
struct GreetingTest : InRoom {
    void meetGifts() {
        server.setAccount(DeviceHelper::getDeviceId(), {{"gifts", {{"week", "new"}}}, {"profile", {{"isNewUser", 1}}}});
        // Held before the sync is sent, so the test decides whether the answer comes before or
        // during a match.
        server.fault(40, "held");
        AccountSync::Instance()->syncUserData();
    }
};

TEST_F(GreetingTest, NoGiftOpensOverAMatchButInTheNextLobbyOfTheDay) {
    meetGifts();
    play();
    server.release(40);
    // Shows that the reply has been taken in; only then does the absence of the panel during the
    // next two seconds' worth of steps mean anything.
    ASSERT_TRUE(visit.until([] { return SevenLogin::Instance()->CanAcceptGift(); }));
    for (int i = 0; i < 2 * Game::stepsPerSecond; ++i) visit.game.step();
    EXPECT_FALSE(UIManager::GetUI(UI_SevenLoginActivity));
    EXPECT_TRUE(SevenLogin::Instance()->isCurDayFirstInGame()) << "nobody has seen it yet";

    Match::Instance()->resetAndPause();
    UIManager::PopAll();
    // A new lobby is what triggers the greeting that was put off, and showing it uses up the day's
    // first visit.
    UIManager::CreateUI(UI_Start);
    ASSERT_TRUE(visit.until([] { return UIManager::GetUI(UI_SevenLoginActivity); }));
    EXPECT_FALSE(SevenLogin::Instance()->isCurDayFirstInGame());
}

TEST_F(GreetingTest, ALateReplyOpensNothingOverAMatch) {
    server.setAccount(DeviceHelper::getDeviceId(), {{"gifts", {{"christmas", "new"}, {"hunt", "new"}}}});
    // Both answers are held until the match has begun, although both openings were started before
    // it.
    for (const int request : {50, 261}) server.fault(request, "held");
    Openings::Instance()->run(ChristmasPanel::GetChristmasActivityData(false));
    openHunt();
    play();
    for (const int request : {50, 261}) server.release(request);
    // Without this wait the panels could be missing simply because the replies had not been read.
    ASSERT_TRUE(visit.untilAnswered());
    for (const UIType panel : {UI_ChristmasPanel, UI_NianShouPanel}) EXPECT_FALSE(UIManager::GetUI(panel));
}

}  // namespace

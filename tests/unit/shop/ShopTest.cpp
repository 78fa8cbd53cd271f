/*
 * Plays the shop against a clock that can be set, a scripted phone and stored texts, and checks
 * what a player can claim, buy or choose. The tests of free diamonds, summer offers and hero
 * origins call the game's functions directly. The shop tests open real panels instead, press
 * widgets through the touch input and then compare the purse and the owned heroes. Input and clock
 * changes take effect as the game is stepped, so a wait follows them before the result is read.
 */
#include <gtest/gtest.h>

#include "engine/draw/text/LaidTexts.h"
#include "engine/motion/Tween.h"
#include "engine/widget/Panels.h"
#include "game/core/Day.h"
#include "game/core/EventDispatcher.h"
#include "game/core/text/Fill.h"
#include "game/data/heroes/HeroSkinManager.h"
#include "game/data/live/NewPlayerCard.h"
#include "game/net/SummerActivityContent.h"
#include "game/platform/StoreDataManager.h"
#include "game/store/FreeDiamonds.h"
#include "game/store/StorePanelManager.h"
#include "game/store/heroes/ChooseSkinPanelManager.h"
#include "game/store/heroes/HeroOrigin.h"
#include "game/ui/UIManager.h"
#include "game/ui/motion/FlyingPieces.h"
#include "game/ui/shop/StoreFront.h"
#include "tests/Finger.h"
#include "tests/unit/platform/Phone.h"
#include "tests/unit/visits/Visit.h"

namespace {

struct FreeDiamondsTest : Phone {};

// A claim blocks the next one for 23 hours, measured so that neither a clock set ahead nor a mark
// from the future brings the reward back early.
TEST_F(FreeDiamondsTest, DailyDiamondsComeBackAfter23Hours) {
    using FreeDiamonds::CanShowDailyReward;
    EXPECT_TRUE(CanShowDailyReward());
    FreeDiamonds::takeDaily();  // on the first of March at noon
    struct Moment {
        int day, hour, minute;
        bool isReady;
    };
    // Taken on day 1 at 12:00, the reward returns 23 hours later, on day 2 at 11:00, so 10:59 is
    // still too early. Day 1 at 3:00 lies before the claim and must not count as ready either.
    constexpr Moment moments[]{{1, 12, 0, false}, {1, 23, 59, false}, {2, 10, 59, false},
                               {2, 11, 0, true},  {1, 3, 0, false},   {9, 12, 0, true}};
    for (const Moment& moment : moments) {
        clock.set(2026, 3, moment.day, moment.hour, moment.minute);
        EXPECT_EQ(CanShowDailyReward(), moment.isReady) << moment.day << " " << moment.hour;
    }
    // The loop has left the clock at noon on 9 March; this moment serves as the server's time
    // below.
    const std::int64_t real = clock.unixSeconds();
    FreeDiamonds::takeDaily();
    clock.set(2030, 1, 1);
    Day::Instance()->hearServer(real);
    EXPECT_FALSE(CanShowDailyReward()) << "the clock was set ahead";
    clock.set(2026, 3, 9, 12, 0);
    EXPECT_FALSE(CanShowDailyReward()) << "the clock was set right, and the server is silent";
    Day::Instance()->hearServer(real);
    EXPECT_FALSE(CanShowDailyReward()) << "it says so, too";
    // A mark in the future must not lock the reward until 2030. It blocks for 23 hours from the
    // check at noon on 9 March, hence the reward is back on 10 March at 11:00.
    store.setText("Reward_Claim_Datetime", "2030-01-01 12:00");
    EXPECT_FALSE(CanShowDailyReward()) << "taken while the clock stood in 2030";
    clock.set(2026, 3, 10, 11, 0);
    EXPECT_TRUE(CanShowDailyReward());
    // A mark that cannot be read as a time counts as not ready, so damaged data gives nothing
    // away.
    store.setText("Reward_Claim_Datetime", "soon");
    EXPECT_FALSE(CanShowDailyReward());
}

// Cards are numbered from 0 and follow each other seven days apart. CheckWeeklyReward gives the
// number of the card that is due, or cardTaken while the last claim is less than a week old.
TEST_F(FreeDiamondsTest, EachWeekHasOneCardEvenIfTheClockIsSetBack) {
    using namespace FreeDiamonds;
    for (int card = 0; card < 5; ++card) {
        clock.set(2026, 3, 1 + 7 * card, 12, 0);
        EXPECT_EQ(CheckWeeklyReward(), card);
        takeWeekly(card);
        EXPECT_EQ(CheckWeeklyReward(), cardTaken);
        EXPECT_EQ(cardsTaken(), card + 1);
        clock.set(2026, 3, 7 + 7 * card, 23, 59);
        EXPECT_EQ(CheckWeeklyReward(), cardTaken);
    }
    // Just the first round plants the mark, a time and a card number joined by an underscore. The
    // later rounds write back what is stored, so anything the check changed is kept. The week then
    // runs from 20 February: the 26th is too early, and the 27th offers card 0 + 1 = 1.
    for (const auto& [month, day, card] : {std::tuple{2, 20, cardTaken}, {2, 26, cardTaken}, {2, 27, 1}}) {
        store.setText("WeeklyReward", month == 2 && day == 20 ? "2030-01-01 12:00_0" : store.getText("WeeklyReward"));
        clock.set(2026, month, day, 12, 0);
        EXPECT_EQ(CheckWeeklyReward(), card) << "taken while the clock stood in 2030";
    }
    takeWeekly(4);
    clock.set(2027, 1, 1, 12, 0);
    EXPECT_EQ(CheckWeeklyReward(), cardTaken) << "there are no more than five";
    // The time is unreadable, the card number is absent, or it is not a number. Such marks give
    // cardLocked, which differs from the cardTaken of a proper claim.
    for (const char* mark : {"yesterday_1", "2026-03-01 12:00:00", "2026-03-01 12:00:00_x"}) {
        store.setText("WeeklyReward", mark);
        EXPECT_EQ(CheckWeeklyReward(), cardLocked) << mark;
    }
}

TEST(SummerTest, TheServersNumberListsTheDoubleOffersAlreadyBought) {
    struct Case {
        int bought, products;
        std::string_view record;
    };
    // The number is a set of bits, written lowest bit first: 5 is binary 101 and fills seven
    // places as 1010000. With 6 and two products the text grows to three characters, so a set bit
    // beyond the product count is not dropped.
    for (const auto& [bought, products, record] : {Case{5, 7, "1010000"}, {0, 3, "000"}, {6, 2, "011"}, {1, 1, "1"}}) {
        SummerActivityContent summer{.userDiamondStalls = products, .userDiamondDouble = bought};
        summer.ParserDoubleRecord();
        EXPECT_EQ(summer.summerUserDiamondDoubleRecord, record);
    }
}

TEST(SummerTest, RemainingTimeIsWrittenBriefly) {
    // Below a day the text has hours, minutes and seconds; from 86400 seconds on it has days and
    // hours alone. For example, 190800 = 2 * 86400 + 5 * 3600 gives 2d:5h.
    for (const auto& [seconds, shown] : std::map<std::int64_t, std::string>{
             {0, "0h:0m:0s"}, {3725, "1h:2m:5s"}, {86399, "23h:59m:59s"}, {86400, "1d:0h"}, {190800, "2d:5h"}})
        EXPECT_EQ(GetDountDown(seconds), shown);
}

/// Nobody can earn diamonds there.
TEST(HeroOriginTest, WithoutAServerALegendHasAPriceOnlyForWhoCanPayIt) {
    const LearntPlayer player;
    Visit visit{player};
    visit.phone.hasAds = false;
    const SkinItemConfig& ninja = *HeroSkinManager::getSkinItemConfig(117);
    EXPECT_EQ(originOf(ninja), HeroOrigin::closed);
    // Having exactly the price is enough to turn the origin from closed to diamonds.
    profile().setDiamondNum(ninja.skinPrice);
    EXPECT_EQ(originOf(ninja), HeroOrigin::diamonds);
}

/// A player with a network, but a server that never answers.
struct PlayerOnTheRoad : LearntPlayer {
    // The temporary stream is closed at the end of the statement, so the settings are on disk
    // before a Visit is built from this player.
    PlayerOnTheRoad() { std::ofstream(*this / "settings.txt") << "server = http://localhost:1\n"; }
};

/// A player in the hero shop, with money for one hero.
struct HeroShopTest : testing::Test {
    // Must stay above visit: members are built in the order of declaration, and visit is made from
    // player.
    const PlayerOnTheRoad player;
    Visit visit{player};

    // Converts seconds to whole steps, rounding down, and refreshes the panels after each step so
    // that searches for widgets see the current state.
    void wait(float seconds) {
        for (int left = static_cast<int>(seconds * Game::stepsPerSecond); left > 0; --left) {
            visit.game.step();
            visit.game.part<Panels>().refresh();
        }
    }
    void SetUp() override {
        // Enough for one hero at 300 but not for two: 200 remain after the first purchase.
        profile().setCoinNum(500);
        UIManager::CreateUI(UI_ChooseSkinPanel);
        wait(1);
    }
    /// Taps the price of the first hero and confirms, each with a double tap within one step.
    void buy() {
        const Object* price = findText("300");
        ASSERT_TRUE(price);
        hit(*price);
        wait(0.5f);
        // The button is missing when the shop refuses at once for lack of money, so its absence is
        // no failure here.
        if (const Object* yes = findWidget("bg/Confirm_button")) hit(*yes);
        wait(0.1f);
    }
    // No game step runs between the two taps, so the second one arrives before the game has
    // reacted to the first. A failed assertion leaves this helper but not the calling test.
    void hit(const Object& target) {
        const Aim aim = aimAt(target);
        ASSERT_EQ(aim.fault, "");
        for (int i = 0; i < 2; ++i) {
            visit.game.part<Touches>().press(0, aim.at);
            visit.game.part<Touches>().release(0, aim.at);
        }
    }
    static int heroes() {
        const auto& all = HeroSkinManager::Instance()->skinSystemList();
        return static_cast<int>(std::ranges::count_if(all, [](const auto& hero) { return hero.isHasHero(); }));
    }
};

TEST_F(HeroShopTest, ScrollingDoesNotLayOutTextsAgain) {
    visit.game.part<Panels>().setHurried(true);
    const LaidTexts& texts = visit.game.part<LaidTexts>();
    const Transform& price = findText("300")->transform();
    wait(4);  // until all cards are there
    // The count of laid-out texts is taken after all cards have appeared; from here on, scrolling
    // there and back must not raise it.
    const std::uint64_t before = texts.laid();
    ASSERT_GT(before, 0u);
    for (const float way : {300, -300}) {
        const float height = price.worldPosition().y;
        EXPECT_EQ(finger::drag(visit.game, UIManager::GetUI(UI_ChooseSkinPanel), {0, way}), "");
        wait(1);
        // Proves that the list really moved, without which the unchanged count below would say
        // nothing.
        EXPECT_GT(std::abs(price.worldPosition().y - height), 100);
    }
    EXPECT_EQ(texts.laid(), before);
}

TEST_F(HeroShopTest, EveryPieceOfAPrizeFliesFromWhereItWasWon) {
    HeroCard& card = *UIManager::GetUI(UI_ChooseSkinPanel)->allInChildren<HeroCard>().front();
    // Start and goal are the same card, so during the whole second no piece has a reason to be 150
    // or more away from it.
    flyPieces(card, "prefab/Animator/diamond_ani"_template, card.object(), card.object(), 100);
    for (int i = 0; i < Game::stepsPerSecond; ++i) {
        visit.game.step();
        for (const FlyTween* piece : card.object().allInChildren<FlyTween>())
            ASSERT_LT(glm::distance(piece->transform().worldPosition(), card.transform().worldPosition()), 150);
    }
}

TEST_F(HeroShopTest, ADoubleTapBuysOneHeroAndNoneWithoutMoney) {
    const int before = heroes();
    buy();
    // 500 - 300 = 200: the second tap on the price and on the button cost nothing more.
    EXPECT_EQ(profile().CoinNum(), 200);
    EXPECT_EQ(heroes(), before + 1);
    wait(3);
    // 200 coins do not cover another 300, so the tap gives a message and the shop stays the top
    // panel.
    buy();
    EXPECT_EQ(profile().CoinNum(), 200);
    EXPECT_EQ(heroes(), before + 1);
    EXPECT_TRUE(findText("Not enough coins"));
    EXPECT_EQ(UIManager::GetStackTopUIType(), UI_ChooseSkinPanel) << "no question is asked";
}

TEST_F(HeroShopTest, LegendsStandInTheOrderOfTheWaysToGetThem) {
    constexpr int superhero = 137, ghost = 201, peacock = 205, reindeer = 207, beast = 206, santa = 203, snowman = 204,
                  reaper = 22, lion = 15;
    visit.phone.hasShop = true;
    profile().setUnlockSkinId(reaper, true);
    UIManager::PopUI();
    // The flag is set before any step of the new panel has run, and the first wait comes
    // afterwards.
    UIManager::open<ChooseSkinPanelManager>(UI_ChooseSkinPanel)->isSuper = true;
    wait(1);
    std::vector<int> shown;
    for (const HeroCard* card : UIManager::GetUI(UI_ChooseSkinPanel)->allInChildren<HeroCard>())
        shown.push_back(card->hero().id);
    // Just the first nine places are compared. If there were fewer cards, resize would pad with
    // zeros and the comparison would fail cleanly.
    shown.resize(9);
    EXPECT_EQ(shown, (std::vector{superhero, ghost, peacock, reindeer, beast, santa, snowman, reaper, lion}));
}

/// The new-player card lends every hero that costs coins.
TEST_F(HeroShopTest, AHeroThatTheCardLendsIsChosenWithoutPaying) {
    NewPlayerCard::Instance()->newPlayerCardDataConfig = NewPlayerCardData{.cardStatus = 1};
    // The open shop learns of the lent heroes through this event; afterwards the price has given
    // way to the button for choosing.
    EventDispatcher::shared().InvokeEvent(eEventRefreshSkinShopRedDot);
    wait(0.1f);
    EXPECT_FALSE(findText("300"));
    hit(*findText("Choose"));
    EXPECT_NE(profile().getSkinId(), 1);
    EXPECT_EQ(profile().CoinNum(), 500);
}

// The purse is checked again on confirming, not just when the question is asked: 299 is one coin
// short of 300, so neither coins nor heroes change.
TEST_F(HeroShopTest, APlayerWhoseMoneyIsGoneBeforeConfirmingBuysNothing) {
    const int before = heroes();
    hit(*findText("300"));
    wait(0.5f);
    profile().setCoinNum(299);
    hit(*findWidget("bg/Confirm_button"));
    wait(0.1f);
    EXPECT_EQ(profile().CoinNum(), 299);
    EXPECT_EQ(heroes(), before);
}

TEST_F(HeroShopTest, AnOpenStoreHasTheDiamondsOfTheDayAndTheCardOfTheWeekAgain) {
    FreeDiamonds::takeDaily();
    StoreFront::open(UI_DiamondStore, UI_Start);
    wait(1);
    EXPECT_TRUE(findWidget("received"));
    // The store stays open while the time jumps, and a little over a second of game time is enough
    // for it to notice. The cast to a reference throws if the visit has another kind of clock.
    dynamic_cast<SetClock&>(visit.game.clock()).set(2026, 3, 2, 12, 0);
    wait(1.1f);
    EXPECT_FALSE(findWidget("received"));
    FreeDiamonds::takeWeekly(0);
    StorePanelManager::opened()->DelayOpenActivityCard();
    wait(1);
    EXPECT_FALSE(findWidget("Free_button"));
    // Card 0 was taken on 2 March, so seven days later card 1 is due, which is the senior one.
    dynamic_cast<SetClock&>(visit.game.clock()).set(2026, 3, 9, 12, 0);
    wait(1.1f);
    EXPECT_TRUE(findWidget("senior_weekly_card/Free_button"));
}

TEST_F(HeroShopTest, TheCardsOfTheStoreSayWhenThereIsOne) {
    // Goes home and opens the store anew for the given day, then looks for the named button on
    // both cards.
    const auto expect = [this](int day, const char* first, const char* second) {
        dynamic_cast<SetClock&>(visit.game.clock()).set(2026, 3, day, 12, 0);
        UIManager::goHome();
        StoreFront::open(UI_DiamondStore, UI_Start);
        StorePanelManager::opened()->DelayOpenActivityCard();
        wait(0.5f);
        EXPECT_TRUE(findWidget(std::string("common_weekly_card/") + first)) << day;
        EXPECT_TRUE(findWidget(std::string("senior_weekly_card/") + second)) << day;
    };
    expect(1, "Free_button", "Lock_button");
    FreeDiamonds::takeWeekly(0);
    // Six days after the claim on the 1st both cards show as received, though the second was never
    // taken; on the 8th it becomes free.
    expect(7, "Received_button", "Received_button");
    expect(8, "Received_button", "Free_button");
    FreeDiamonds::takeWeekly(1);
    // 22 days after the second claim a later card is due, but these two remain received.
    expect(30, "Received_button", "Received_button");
}

TEST_F(HeroShopTest, ADoubleTapBuysOnePackOfCoins) {
    profile().setDiamondNum(200);
    StoreFront::open(UI_GlodCoinStore, UI_Start);
    wait(1);
    hit(*findText("60"));
    wait(0.1f);
    // The double tap pays once: 200 - 60 = 140 diamonds, and 500 + 300 = 800 coins.
    EXPECT_EQ(profile().DiamondNum(), 140);
    EXPECT_EQ(profile().CoinNum(), 800);
    wait(1);
    EXPECT_EQ(std::ranges::count(visit.phone.heard, "exp", &ScriptedPhone::Heard::clip), 8) << "coins in the purse";
    hit(*findText("160"));  // too expensive: leads to free diamonds
    wait(0.5f);
    EXPECT_EQ(profile().DiamondNum(), 140);
}

}  // namespace

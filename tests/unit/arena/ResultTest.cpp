/*
 * Plays an offline match to the hero's fall and checks the choice between revival and the result,
 * together with the money that changes hands. fall() leads to the first panel, tap() presses a
 * widget and lets the game react, and top() tells which panel the player now faces. Prices,
 * countdowns and protection from hasty presses depend on game time, so the waits between the steps
 * are part of what is tested. The table at the end checks Earnings::bonus by itself, without a
 * match.
 */
#include "game/combat/SkillManager.h"
#include "game/core/GameConfigs.h"
#include "game/core/Settings.h"
#include "game/hero/LevelManager.h"
#include "game/hero/skills/SkillController.h"
#include "game/match/Match.h"
#include "game/match/end/Earnings.h"
#include "game/match/panels/UIRelivePanel.h"
#include "game/net/TempNetData.h"
#include "game/ui/UIManager.h"
#include "tests/Finger.h"
#include "tests/unit/visits/Visit.h"

namespace {

/// A player in the middle of a match without a network.
struct ResultTest : testing::Test {
    ResultTest() {
        profile().setIsFirstGame();
        profile().setCoinNum(150);
        // One less than the 50 diamonds a first revival costs, while the 150 coins cover its price
        // of 100.
        profile().setDiamondNum(49);
        Match::Instance()->playOffline(eLow, "Fox");
        wait(0.5);
    }
    void wait(double seconds) { visit.wait(seconds); }
    void fall() {
        PlayerEvent::own()->playFellGround();
        // The panel does not come up in the same moment as the fall, so time runs until something
        // is on the stack.
        visit.until([] { return UIManager::GetStackTopUIType() != UI_Null; });
        wait(0.3);
    }
    void tap(std::string_view what) {
        // An empty answer means that the tap arrived; otherwise the text says why it did not.
        EXPECT_EQ(finger::tap(visit.game, what), "") << what;
        wait(0.3);
    }
    static UIType top() { return UIManager::GetStackTopUIType(); }

    // Has to stand before the visit, which is built from it and, as members are destroyed in
    // reverse order, also ends before it.
    const Folder player;
    Visit visit{player};
};

TEST_F(ResultTest, ARevivalIsPaidOnceAndContinuesTheMatch) {
    PlayerEvent::own()->skills().switchSkillType(Ability_AddHit1, ELearnSkillType::eLevel);
    profile().setCoinNum(250);
    fall();
    ASSERT_EQ(top(), UI_RelivePanel);
    // Pressed without tap(), whose wait of 0.3 seconds would give the panel time to vanish before
    // the second press.
    EXPECT_EQ(finger::tap(visit.game, "bg/coins"), "");
    EXPECT_NE(finger::tap(visit.game, "bg/coins"), "") << "it is gone at once";
    EXPECT_EQ(profile().CoinNum(), 150);
    EXPECT_EQ(top(), UI_Null);
    ASSERT_TRUE(PlayerEvent::own());
    EXPECT_TRUE(PlayerEvent::own()->skills().knows(Ability_AddHit1));
    EXPECT_TRUE(TempNetData::Instance()->isInGame);
    EXPECT_TRUE(SkillManager::Instance()->SkillObject->isShown()) << "and to another skill";

    fall();
    EXPECT_FALSE(SkillManager::Instance()->SkillObject->isShown());
    const auto& dearer = *UIManager::find<UIRelivePanel>(UI_RelivePanel);
    // A second revival in the same match costs more: 60 diamonds instead of 50, and 150 coins
    // instead of 100.
    EXPECT_EQ(dearer.reviveDiamonsNew, 60);
    EXPECT_EQ(dearer.reviveCoinNew, 150);
}

TEST_F(ResultTest, WhereNobodySellsMoneyOnlyAPlayerWhoCanPayIsOfferedARevival) {
    for (const bool isOnADesktop : {false, true}) {  // at first, there is no network
        SCOPED_TRACE(isOnADesktop);
        // The second round has a server address but no ads. It starts a new match from the result
        // that the first round ended with.
        if (isOnADesktop) {
            visit.phone.hasAds = false;
            Settings::shared().set("server", "http://localhost:1");
            tap("again");
        }
        // Just enough for a first revival. That it suffices in the second round too shows that a
        // new match begins with the low price again.
        profile().setCoinNum(100);
        fall();
        EXPECT_NE(finger::tap(visit.game, "bg/diamonds"), "");
        tap("bg/coins");
        // All coins are spent and the next revival would cost 150, so the result has to come
        // without any choice by the player.
        fall();
        ASSERT_TRUE(visit.until([] { return top() == UI_GameOver; }));
        wait(1);
    }
}

TEST_F(ResultTest, APlayerShortOfMoneyReturnsToTheChoice) {
    Settings::shared().set("server", "http://localhost:1");
    fall();
    wait(2);
    tap("bg/diamonds");  // one diamond short
    EXPECT_EQ(top(), UI_CommonTips);
    // Three times as long as the choice lasts: the countdown must stand still under the tip, and
    // then under the store as well.
    wait(30);
    tap("frame/center");
    ASSERT_EQ(top(), UI_DiamondStore);
    wait(100);
    tap("StorePanel(Clone)/corner/close");
    ASSERT_EQ(top(), UI_RelivePanel);
    // Of ten seconds, fall() and wait(2) have used at least 2.3, so a value near 71 fits tenths of
    // a second. The 130 seconds spent on the tip and in the store are not counted.
    EXPECT_NEAR(UIManager::find<UIRelivePanel>(UI_RelivePanel)->m_nCountDownTime, 71, 5) << "time stood still";
    // The game goes to the background and comes back, which must not end the choice either.
    for (const bool isAway : {true, false}) visit.game.world().pause(isAway);
    ASSERT_EQ(top(), UI_RelivePanel) << "it is not too late";
    for (const auto* price : {"bg/diamonds", "bg/coins"}) {
        // One coin short of the price, as the diamonds still are, so both buttons lead to the tip,
        // and its left button leads back here.
        profile().setCoinNum(99);
        tap(price);
        tap("frame/left");
        ASSERT_EQ(top(), UI_RelivePanel) << price;
    }
    profile().setCoinNum(150);
    tap("bg/coins");
    EXPECT_EQ(top(), UI_Null) << "the match goes on";
    EXPECT_EQ(profile().CoinNum(), 50);
}

TEST_F(ResultTest, OnlyAScoreThatBeatsAnEarlierOneIsPraisedButEachIsComparedWithAllPlayers) {
    // The first match has no earlier score to beat.
    for (const auto& [score, beaten, isBest] :
         {std::tuple(9, "1%", false), {0, "1%", false}, {120, "4%", true}, {120, "4%", false}}) {
        // Written directly, because points gained through addExp would not give such exact scores.
        LevelManager::Instance()->totalCount = score;
        fall();
        wait(5);
        tap("bg/Return");
        ASSERT_EQ(top(), UI_GameOver);
        wait(1.5);
        EXPECT_EQ(findWidget("GameOverPanel(Clone)/card/best/trophy") != nullptr, isBest) << score;
        EXPECT_TRUE(findText("Better than " + std::string(beaten) + " of all players!")) << score;
        tap("again");
        wait(0.5);
    }
}

TEST_F(ResultTest, TheCoinsOfTheMatchAndTheDiamondsForItsScoreStandApart) {
    // With this kind of reward the bonus is paid in diamonds, 49 + 100 = 149, and the coins hold
    // only what the match itself earned.
    profile().rewadType = 2;
    LevelManager::Instance()->addExp(250);
    fall();
    wait(5);
    tap("bg/Return");
    ASSERT_EQ(top(), UI_GameOver);
    wait(1);
    EXPECT_EQ(profile().DiamondNum(), 149);
    EXPECT_TRUE(findText("+ 100"));
    EXPECT_TRUE(findText("+ " + std::to_string(profile().CoinNum() - 150)));
}

TEST_F(ResultTest, TheChoiceLastsTenSeconds) {
    LevelManager::Instance()->addExp(5);
    fall();
    // fall() has already waited 0.3 seconds, so this makes 9.7 of the ten, and the next wait goes
    // to 10.3.
    wait(9.4);
    EXPECT_EQ(top(), UI_RelivePanel);
    wait(0.6);
    EXPECT_EQ(top(), UI_GameOver);
    EXPECT_EQ(profile().getFinalScore(), LevelManager::Instance()->totalCount);
}

TEST_F(ResultTest, AVideoRevivesOnlyWhenWatchedToTheEnd) {
    visit.phone.readyAds = {AdUnit::rewardedVideo};
    fall();
    tap("bg/video");
    // Closed without a reward before it: the video was broken off, so the hero stays down.
    visit.phone.tell({AdUnit::rewardedVideo, AdEvent::closed});
    // Longer than the whole countdown, which must not end the choice after a video was broken off.
    wait(12);
    ASSERT_EQ(top(), UI_RelivePanel) << "it waits for another decision";
    tap("bg/video");
    // A video covers the game, so the panel is paused and resumed before the reward arrives, and
    // must still accept it.
    UIManager::find<UIRelivePanel>(UI_RelivePanel)->onPause();
    UIManager::find<UIRelivePanel>(UI_RelivePanel)->onResume();
    // The reward is reported before the closing, and this order is what tells a finished video
    // from an abandoned one.
    visit.phone.tell({AdUnit::rewardedVideo, AdEvent::rewarded});
    visit.phone.tell({AdUnit::rewardedVideo, AdEvent::closed});
    EXPECT_TRUE(PlayerEvent::own());
    EXPECT_EQ(top(), UI_Null);
    EXPECT_EQ(profile().CoinNum(), 150);
}

/// The thumb that was shooting comes down on a price, or on the way into another match.
TEST_F(ResultTest, NothingIsPressedThatHasOnlyJustAppeared) {
    Touches& touches = visit.game.part<Touches>();
    // Presses at the widget's place whether or not it accepts that yet. finger::tap is avoided,
    // since the touch has to come at a set time after the widget appeared.
    const auto shoot = [&](std::string_view under) {
        wait(0.1);
        const vec2 place = aimAt(*findWidget(under)).at;
        touches.press(0, place);
        wait(0.5);
        touches.release(0, place);
        wait(0.1);
    };
    fall();
    shoot("bg/coins");
    EXPECT_EQ(top(), UI_RelivePanel);
    EXPECT_EQ(profile().CoinNum(), 150);
    visit.until([] { return top() == UI_GameOver; });  // the choice is over
    shoot("again");
    EXPECT_EQ(top(), UI_GameOver);
    tap("home");
    shoot("matches/offline");
    EXPECT_EQ(top(), UI_Start);
    // The same button works for an ordinary tap, so it was only the haste that was refused.
    tap("matches/offline");
    visit.until([] { return top() == UI_Null; });
}

TEST_F(ResultTest, TheFirstOfTwoFingersDecides) {
    const auto both = [this](std::string_view one, std::string_view other) {
        // Both presses have to be late enough to count, or the test would pass because neither did
        // anything.
        wait(LookFirst::pause);
        Touches& touches = visit.game.part<Touches>();
        // Both places are found before the first press, as that press may already remove the other
        // widget.
        const vec2 places[]{aimAt(*findWidget(one)).at, aimAt(*findWidget(other)).at};
        // Both fingers are down before either is lifted, and finger 0 comes first each time, so
        // the widget named first has to win.
        for (const int finger : {0, 1}) touches.press(finger, places[finger]);
        for (const int finger : {0, 1}) touches.release(finger, places[finger]);
        wait(0.3);
    };
    profile().setDiamondNum(500);
    fall();
    both("bg/coins", "bg/diamonds");
    EXPECT_EQ(top(), UI_Null);
    EXPECT_EQ(profile().CoinNum(), 50);
    EXPECT_EQ(profile().DiamondNum(), 500);

    fall();
    wait(5);
    both("bg/Return", "bg/diamonds");
    ASSERT_EQ(top(), UI_GameOver);
    // Had the second finger counted too, a revival would have cost 60 diamonds.
    EXPECT_EQ(profile().DiamondNum(), 500);
    both("again", "home");
    EXPECT_EQ(top(), UI_Null);
    EXPECT_TRUE(TempNetData::Instance()->isInGame);
}

TEST_F(ResultTest, TheResultLeadsToAnotherMatchOrHome) {
    LevelManager::Instance()->addExp(120);  // 1200 points and more: a good first match
    fall();
    wait(5);
    tap("bg/Return");
    ASSERT_EQ(top(), UI_GameOver);
    EXPECT_EQ(profile().CoinNum(), 262) << "100 for the new best score, 12 for the level";
    wait(1);
    for (const char* shown : {"+ 12", "New record", "+ 100"}) EXPECT_TRUE(findText(shown)) << shown;
    EXPECT_TRUE(findWidget("card/best/trophy"));
    EXPECT_TRUE(findText(std::to_string(profile().getFinalScore())));

    tap("again");
    EXPECT_TRUE(PlayerEvent::own());
    EXPECT_FALSE(TempNetData::Instance()->QuitByPlayer);
    // Ends the match without a fall, so no revival is offered and the result follows directly.
    GameConfigs::GameOver(GameConfigs::GameOverType::GameOver);
    GameConfigs::GameOver(GameConfigs::GameOverType::GameOver);  // a second end changes nothing
    wait(0.3);
    EXPECT_EQ(top(), UI_GameOver);
    EXPECT_FALSE(findText("New record"));
    tap("home");
    EXPECT_EQ(top(), UI_Start);
    EXPECT_FALSE(TempNetData::Instance()->isInGame);
}

// The rows fit two rules. A score equal to the best pays the full 101 for each whole thousand:
// 2001 gives 2 * 101 = 202. A higher score pays half of it for each whole 500 of the lead: 501
// gives 101 / 2 = 50, and 1001 gives 2 * 101 / 2 = 101, so halving comes after multiplying. A
// score or lead exactly on a step pays nothing.
TEST(Reward, GrowsWithTheLeadAndIsZeroExactlyAtEachStep) {
    struct Case {
        int score, best, reward;
    };
    for (const auto& [score, best, reward] : std::initializer_list<Case>{{900, 900, 0},
                                                                         {1000, 1000, 0},
                                                                         {1500, 1500, 101},
                                                                         {2000, 2000, 0},
                                                                         {2001, 2001, 202},
                                                                         {10, 5000, 0},
                                                                         {1500, 1000, 0},
                                                                         {1501, 1000, 50},
                                                                         {2000, 1000, 0},
                                                                         {2001, 1000, 101},
                                                                         {3000, 1000, 0},
                                                                         {3001, 1000, 202}})
        EXPECT_EQ(Earnings::bonus(score, best, 101), reward) << score << " after " << best;
}

}  // namespace

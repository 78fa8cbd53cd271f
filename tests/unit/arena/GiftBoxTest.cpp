/*
 * Plays short matches against a test server and follows their coins from the gift box through the
 * report to the server's account and the player's profile. A typical test calls play(), waits for
 * the box, takes or closes it and waits for the result panel. A restart is made by destroying the
 * visit and making a new one for the same player. The rule behind these tests is that a match pays
 * once, even when the game, the network or the server fails in between.
 */
#include "game/core/GameConfigs.h"
#include "game/hero/LevelManager.h"
#include "game/hero/skills/SkillController.h"
#include "game/match/Match.h"
#include "game/match/panels/GiftBoxPanelManager.h"
#include "game/ui/UIManager.h"
#include "tests/Finger.h"
#include "tests/copyStore.h"
#include "tests/unit/visits/Visit.h"

namespace {

/// A player with a server, whose matches are good enough to end with a gift box.
struct GiftBoxTest : testing::Test {
    static constexpr int worth = 12, forScore = 100;  // coins: for reaching level 5, and for a best score of 1500

    // Player and server are declared before the visit and outlive it, so a new visit finds what
    // the last one left.
    const LearntPlayer player;
    const GameServer server;
    std::optional<Visit> visit;

    void SetUp() override { start(); }
    void start() {
        visit.emplace(player, &server);
        ASSERT_TRUE(visit->untilAnswered());
    }
    /// Plays a match to its end.
    void play(int score = 1500, int skill = Ability_AddHit1) {
        Match::Instance()->playOffline(eLow, "Fox");
        steps(30);
        PlayerEvent::own()->skills().switchSkillType(skill, ELearnSkillType::eLevel);
        for (LevelManager& own = *LevelManager::Instance(); own.getLevel() < 5;) own.addExp(10);
        // Written after the experience was added, so that the test's own number stands when the
        // match ends.
        LevelManager::Instance()->totalCount = score;
        GameConfigs::GameOver(GameConfigs::GameOverType::GameOver);
    }
    void take() {
        ASSERT_TRUE(until(UI_GIFT_BOX));
        steps(90);  // until the chest has opened
        EXPECT_EQ(finger::tap(visit->game, "scaleContainer/take"), "");
    }
    void steps(int count) {
        while (count-- > 0) visit->game.step();
    }
    bool until(UIType panel) {
        return visit->until([=] { return UIManager::GetStackTopUIType() == panel; });
    }
    GameServer::Json account() const { return server.account(profile().UserId()); }
    int paid() const { return account()["match_coins"]; }  // coins for all matches of the day
    // A sync that was joined may have begun before the latest coins, so only the result of the
    // second one counts.
    void expectAgreement() {
        visit->sync();  // this may join a sync that is already under way
        EXPECT_EQ(visit->sync(), AccountSync::synced);
        EXPECT_EQ(profile().CoinNum(), account()["profile"]["gamedata"]["coin"]);
    }
};

TEST_F(GiftBoxTest, TheCoinsOfAMatchArePaidOnce) {
    play();
    ASSERT_TRUE(until(UI_GIFT_BOX));
    steps(60);
    auto& box = *UIManager::find<GiftBoxPanelManager>(UI_GIFT_BOX);
    EXPECT_EQ(box.finalReward, worth);
    box.OnCloseClick();
    // The second click must change nothing: one report is sent, and the profile gets 12 + 100 =
    // 112 coins.
    box.OnCloseClick();
    ASSERT_TRUE(until(UI_GameOver));
    EXPECT_EQ(server.asked(37), 1u);
    EXPECT_EQ(paid(), worth);
    ASSERT_TRUE(visit->until([] { return profile().CoinNum() == worth + forScore; }));

    // A second box comes for certain only with a better score. The day's limit covers both boxes.
    server.setAccount(DeviceHelper::getDeviceId(), {{"match_coin_limit", worth + 5}});
    // The limit is 17 and 12 are paid already, so this match brings 5. The report still asks for
    // 12.
    play(1600);
    take();
    ASSERT_TRUE(until(UI_GameOver));
    EXPECT_EQ(paid(), worth + 5);
    EXPECT_EQ(server.seen("what=request&key=37").back()["content"]["coinNum"], worth) << "the server has the last word";
}

// A limit of 5 does not lower the 12 coins in the box while nothing has been paid.
TEST_F(GiftBoxTest, TheFirstMatchOfADayHasNoLimit) {
    server.setAccount(DeviceHelper::getDeviceId(), {{"match_coin_limit", 5}});
    play();
    ASSERT_TRUE(until(UI_GIFT_BOX));
    steps(60);
    EXPECT_EQ(UIManager::find<GiftBoxPanelManager>(UI_GIFT_BOX)->finalReward, worth);
}

TEST_F(GiftBoxTest, TheScoreIsUploadedAndSurvivesAStartWithoutANetwork) {
    play(1500);
    take();
    ASSERT_TRUE(until(UI_GameOver));
    expectAgreement();
    EXPECT_EQ(server.seen("what=request&key=40").back()["content"]["finalScore"], 1500);
    visit.reset();
    visit.emplace(player);  // without the server
    EXPECT_EQ(profile().getFinalScore(), 1500);
    EXPECT_EQ(profile().arenaData().arenaList.at(eLow).maxofflineScore, 1500);
    EXPECT_EQ(profile().arenaData().arenaList.at(eLow).gameNumber, 1);
}

TEST_F(GiftBoxTest, OnlyTheBestScoreOfTheDayIsPraised) {
    // The third score is lower and still brings a box, but without the praise.
    for (const int score : {1500, 1600, 900}) {
        play(score);
        ASSERT_TRUE(until(UI_GIFT_BOX));
        EXPECT_EQ(findText("Best score today") != nullptr, score != 900) << score;
        take();
        ASSERT_TRUE(until(UI_GameOver));
    }
}

TEST_F(GiftBoxTest, AMatchWithoutCoinsIsReportedButPromisesNoChest) {
    // Not play(), since reaching level 5 would earn coins.
    Match::Instance()->playOffline(eLow, "Fox");
    steps(30);
    LevelManager::Instance()->totalCount = 1500;
    GameConfigs::GameOver(GameConfigs::GameOverType::GameOver);
    bool hadBox = false;
    ASSERT_TRUE(visit->until([&] {
        // Noted at each check, or a box that came and went before the result would be missed.
        hadBox |= UIManager::GetStackTopUIType() == UI_GIFT_BOX;
        return UIManager::GetStackTopUIType() == UI_GameOver;
    }));
    EXPECT_FALSE(hadBox);
    EXPECT_EQ(server.asked(37), 1u);
}

TEST_F(GiftBoxTest, TheCoinsAreMultipliedByAPiggyBankAndOnceByAVideo) {
    // Half as much again: 12 * 3 / 2 = 18.
    constexpr int more = worth * 3 / 2;
    visit->phone.readyAds = {AdUnit::rewardedVideo};
    play(1500, Ability_CoinAdd);
    ASSERT_TRUE(until(UI_GIFT_BOX));
    steps(60);
    auto& box = *UIManager::find<GiftBoxPanelManager>(UI_GIFT_BOX);
    // The second video must add nothing: the box ends at 3 * 18 = 54 coins, not at 162.
    for (int i = 0; i < 2; ++i) {
        box.OnVedioClick();
        visit->phone.tell({AdUnit::rewardedVideo, AdEvent::rewarded});
        visit->phone.tell({AdUnit::rewardedVideo, AdEvent::closed});
        steps(2);
    }
    EXPECT_EQ(box.finalReward, 3 * more);
    box.OnCloseClick();
    ASSERT_TRUE(until(UI_GameOver));
    EXPECT_EQ(paid(), 3 * more);
    visit->phone.readyAds = {};
    play(1600);
    take();
    ASSERT_TRUE(until(UI_GameOver));
    EXPECT_EQ(paid(), 3 * more + worth) << "neither counts for the next match";
}

TEST_F(GiftBoxTest, AVideoPromisesNoMoreThanTheDayAllows) {
    visit->phone.readyAds = {AdUnit::rewardedVideo};
    int score = 1500;
    // A limit of 500 leaves room for the threefold reward. In the second round 12 coins are paid
    // and the box holds 12 more, so a limit of 29 leaves 5 for the video.
    for (const auto& [limit, promise] : {std::pair(500, "X3"), {2 * worth + 5, "+5"}}) {
        server.setAccount(DeviceHelper::getDeviceId(), {{"match_coin_limit", limit}});
        play(score += 100);
        ASSERT_TRUE(until(UI_GIFT_BOX));
        steps(60);
        EXPECT_TRUE(findText(promise)) << limit;
        UIManager::find<GiftBoxPanelManager>(UI_GIFT_BOX)->OnCloseClick();
        ASSERT_TRUE(until(UI_GameOver));
    }
}

TEST_F(GiftBoxTest, TheResultComesAndIsPaidOnceWhateverHappensToTheReplies) {
    struct Case {
        int key;
        const char* kind;
        int delay = 0;  // milliseconds
    };
    int expected = 0, score = 1500;
    for (const auto& [key, kind, delay] : {Case{61, "missing"},
                                           {61, "late", 400},
                                           {61, "doubled"},
                                           {61, "500"},
                                           {61, "half"},
                                           {61, "bare"},
                                           {61, "quoted"},
                                           {37, "dropped"},
                                           {37, "late", 400},
                                           {37, "doubled"},
                                           {37, "500"},
                                           {37, "half"},
                                           {37, "bare"},
                                           {37, "quoted"}}) {
        SCOPED_TRACE(std::to_string(key) + " " + kind);
        server.fault(key, kind, 1, delay);
        play(score += 100);
        take();
        ASSERT_TRUE(until(UI_GameOver));
        expected += worth;
        // A second payment that comes late could slip past this wait, but would spoil the next
        // round or the final total of 14 * 12 = 168.
        EXPECT_TRUE(visit->until([&] { return paid() == expected; }));
    }
    expectAgreement();
    EXPECT_EQ(paid(), expected);
}

TEST_F(GiftBoxTest, WithoutANetworkAtTheEndTheResultComesAtOnce) {
    play();
    ASSERT_TRUE(until(UI_GIFT_BOX));
    visit->phone.online = false;
    steps(60);
    EXPECT_EQ(UIManager::GetStackTopUIType(), UI_GameOver);
    // No report went out, so the profile has the 100 coins for the score, but not the 12 of the
    // box.
    EXPECT_EQ(server.asked(37), 0u);
    EXPECT_EQ(profile().CoinNum(), forScore);
}

TEST_F(GiftBoxTest, APlayerWhoLeavesBeforeTheResultIsPaidAtTheNextStart) {
    play();
    ASSERT_TRUE(until(UI_GIFT_BOX));
    steps(2);
    EXPECT_EQ(profile().CoinNum(), 0);
    // The first start adds the 100 coins, and the second must not add them again.
    for (int i = 0; i < 2; ++i) {
        visit.reset();
        visit.emplace(player);  // without the server, whose own total would replace this one
        EXPECT_EQ(profile().CoinNum(), forScore);
    }
}

TEST_F(GiftBoxTest, APlayerWhoLeavesOnTheOpenBoxGetsItsCoinsOnceAtTheNextStart) {
    play();
    ASSERT_TRUE(until(UI_GIFT_BOX));
    steps(60);
    // The open box has paid nothing yet, so its report has to come from the next start.
    EXPECT_EQ(paid(), 0);
    for (int i = 0; i < 2; ++i) {
        visit.reset();
        start();
        ASSERT_TRUE(visit->until([&] { return paid() == worth; }));
        steps(60);
    }
    EXPECT_EQ(server.asked(37), 1u);

    // A box that was taken is not paid again either.
    play(1700);
    take();
    ASSERT_TRUE(until(UI_GameOver));
    visit.reset();
    start();
    steps(60);
    EXPECT_EQ(server.asked(37), 2u);
}

TEST_F(GiftBoxTest, AServerThatTakesNoResultsIsAskedLessAndLess) {
    server.fault(37, "down", 100);
    play();
    take();
    // Moves the clock ahead by that many seconds and returns the number of requests so far, not
    // just the new ones.
    const auto asked = [&](double later) {
        visit->game.clock().step(later);
        visit->pass(5);
        return server.asked(37);
    };
    // The totals show that the pauses grow: the second try comes within one step of 30 seconds,
    // the third takes two.
    EXPECT_EQ(asked(0), 1);
    EXPECT_EQ(asked(30), 2);
    EXPECT_EQ(asked(30), 2);
    EXPECT_EQ(asked(30), 3);
    visit.reset();
    start();
    EXPECT_EQ(asked(0), 3) << "a restart ends no pause";
    server.fault(37, "down", 0);
    // Ten minutes outlast the pause, and the report that was kept all along is paid.
    visit->game.clock().step(600);
    EXPECT_TRUE(visit->until([&] { return paid() == worth; }));
}

TEST_F(GiftBoxTest, AKilledGameStillPaysItsCoinsOnce) {
    int matches = 0;
    for (const int frames : {1, 2, 5, 30, 90})
        for (const bool takes : {false, true}) {
            SCOPED_TRACE(std::to_string(frames) +
                         (takes ? " frames after the box was taken" : " frames after the end"));
            // The score rises by one each round, so each match is a new best and earns 112 coins:
            // 1120 after the tenth round.
            play(1500 + ++matches);
            if (takes) take();
            steps(frames);
            const Folder left;
            // Copied while the game still runs, as a kill would leave the store. Whatever the end
            // of the visit writes is then replaced by this copy, so the copy back has to come
            // after the reset and before the start.
            copyStore(player, left);
            visit.reset();
            copyStore(left, player);
            start();
            EXPECT_TRUE(visit->until([&] { return profile().CoinNum() == matches * (worth + forScore); }));
            expectAgreement();
            // Checked again after the syncs, as a second payment could arrive after the wait.
            EXPECT_EQ(profile().CoinNum(), matches * (worth + forScore));
        }
}

}  // namespace

/*
 * Leads a player through the ranked mode: gathering a team, seeking mates and rivals, the match,
 * its result and the reward of a season. The helpers gather(), seekMates(), seekRivals() and
 * fight() each stop at one stage, by telling the server how long it takes to find somebody. Tests
 * then spoil a request or change the account and check the screen, the client's own state and the
 * number of requests. Coins, diamonds and scores are mostly compared with the server's account,
 * since that is what the game has to agree with in the end.
 */
#include <gtest/gtest.h>

#include "engine/widget/controls/BackKey.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/match/end/Outcome.h"
#include "game/modes/QualifyingSelectPanelComponent.h"
#include "game/net/battle/NetDataCache.h"
#include "tests/unit/visits/InSides.h"

namespace {

// The numbers under which the server counts and spoils the requests of this mode.
constexpr int reward = 90, start = 92, status = 93, leave = 94, result = 95;

/// A player in the ranked queue, in its match, or at the end of a season.
struct RankedTest : InSides {
    QualifyingDataManager& ranked = *QualifyingDataManager::Instance();

    // Keeps the countdown before a match short. A test that needs a long one sets it again.
    RankedTest() { server.setRooms({{"counts_down", 1}}); }

    // Returns the whole account, so scores are found under "profile", whereas set() adds that
    // level itself.
    Json account() { return server.account(profile().UserId()); }
    void set(const Json& fields) { server.setAccount(Player::deviceId(), {{"profile", fields}}); }

    bool untilLeft() { return InSides::untilLeft({"Confirm_button", "corner/close", "right/buttons/cancel"}); }
    /// Opens the ranked team. If the server is still searching for the last one, the player leaves that first.
    void gather() {
        // Does nothing if the team is already open. Otherwise the first try may land in a search
        // that still goes on, which the second try leaves before it starts again.
        for (int tries = 0; tries < 2 && !findWidget("right/buttons/start"); ++tries) {
            EXPECT_TRUE(untilLeft()) << panelKinds()[UIManager::GetStackTopUIType()].name;
            Entrance::find("Ranked")->start();
            EXPECT_TRUE(visit.until([] { return UIManager::GetStackTopUIType() != UI_Start; }));
            visit.pass(0.3);  // the panel still moves, and no finger is that fast
        }
        // A failed ASSERT ends only this helper and not the test. Tests that go on with the screen
        // therefore check HasFatalFailure() after entering.
        ASSERT_EQ(UIManager::GetStackTopUIType(), UI_QualifyingReady);
    }
    void seekMates() {
        // Mates are not found for a long time, so the player stays in the search for them.
        server.setRooms({{"finds_mates", often}});
        gather();
        press("right/buttons/start");
        ASSERT_TRUE(visit.until([] { return findWidget("right/buttons/cancel") != nullptr; }));
    }
    void seekRivals() {
        // Mates are there at once but rivals are not, which holds the player on the screen where
        // heroes are chosen.
        server.setRooms({{"finds_mates", 0}, {"finds_rivals", often}});
        gather();
        press("right/buttons/start");
        ASSERT_TRUE(visit.untilTop(UI_QualifyingSelect));
    }
    void fight() {
        // Nobody has to be waited for, so the way leads straight into the match.
        server.setRooms({{"finds_mates", 0}, {"finds_rivals", 0}});
        gather();
        press("right/buttons/start");
        ASSERT_TRUE(untilFighting());
    }
};

TEST_F(RankedTest, TheBackKeyAsksBeforeItLeavesTheSearch) {
    seekMates();
    ASSERT_TRUE(BackKey::leave());
    // The key opens a question first, and the search is left once that is confirmed.
    ASSERT_TRUE(visit.untilTop(UI_TeamSelectTips));
    press("Confirm_button");
    EXPECT_TRUE(visit.untilTop(UI_Start));
}

TEST_F(RankedTest, EachScreenCanBeLeftWhateverHappensToItsRequests) {
    // Seven faults on three screens make 21 cases, each of which starts from wherever the last one
    // has left the player.
    for (const char* fault : {"missing", "dropped", "refused", "not json", "late", "doubled", "repeated"})
        for (const auto& [name, enter] :
             {std::pair("team", &RankedTest::gather), std::pair("search", &RankedTest::seekMates),
              std::pair("heroes", &RankedTest::seekRivals)}) {
            SCOPED_TRACE(std::string(fault) + " among the " + name);
            (this->*enter)();
            ASSERT_FALSE(HasFatalFailure());
            // The faults begin after the screen was entered, since entering needs the same
            // requests. They are taken back below, or the next case could not even begin.
            for (const int request : {start, status, leave}) server.fault(request, fault, often, 300);
            EXPECT_TRUE(untilLeft());
            // Being home is not enough: the client must also have forgotten its search, or it
            // would take up the old state when the mode is opened again.
            EXPECT_EQ(ranked.CurClientStatus, QualifyingClientStatus::NONE);
            for (const int request : {start, status, leave}) server.fault(request, fault, 0);
        }
}

TEST_F(RankedTest, WhoHasNoPointsLeftSeesTheResultToo) {
    server.setRooms({{"counts_late", often}});  // the server would not let the score fall to 0
    fight();
    set({{"qualifyingScore", 0}});
    closeRoom();
    EXPECT_TRUE(visit.untilTop(UI_QualifyingSettlement));
}

TEST_F(RankedTest, ABeginnerWhoHasLostIsPaidToo) {
    set({{"qualifyingScore", 1}});
    fight();
    // Read during the match, so that the difference is what the result has paid.
    const int before = profile().CoinNum();
    closeRoom();
    ASSERT_TRUE(visit.untilTop(UI_QualifyingSettlement));
    EXPECT_GT(profile().CoinNum(), before);
    // The coins shown must be those of the server, not a sum worked out by the game alone.
    EXPECT_EQ(profile().CoinNum(), account()["profile"]["gamedata"]["coin"]);
}

TEST_F(RankedTest, TheResultWaitsForTheScoreThoughOtherCoinsCome) {
    set({{"qualifyingScore", 100}});
    fight();
    set({{"gamedata", {{"coin", 50}}}});
    // The account has just got other coins. Such a change must not be taken for the result of the
    // match, which is still to come.
    closeRoom();
    ASSERT_TRUE(visit.untilTop(UI_QualifyingSettlement));
    // The defeat costs 20 of the 100 points. The outcome and the manager must both hold the new
    // score of 80.
    EXPECT_EQ(Outcome::last().paid->ranked, 80);
    EXPECT_EQ(ranked.QualifyingScore(), 80);
}

TEST_F(RankedTest, ARewardOfSeveralHeroesSaysHowMany) {
    // The two heroes are separated by a bar, so the panel has to show the number 2.
    ranked.mQualifyingRewardCfgList = {{.rewards = {{.type = "3", .skinIds = "24|200"}}}};
    UIManager::CreateUI(UI_QualifyingRewardInfo);
    EXPECT_TRUE(visit.until([] { return findText("2"); }));
}

TEST_F(RankedTest, TheServerEndsTheSearchAndThePlayerIsTold) {
    // These two are states that the server can report. The 0 in the list below stands for neither
    // and makes the request itself fail instead.
    constexpr int isClosed = 6, isFull = 7;
    for (const auto& enter : {&RankedTest::seekMates, &RankedTest::seekRivals})
        for (const int said : {isClosed, isFull, 0}) {
            SCOPED_TRACE(said);
            (this->*enter)();
            ASSERT_FALSE(HasFatalFailure());
            said ? server.setRooms({{"ranked_says", {said}}}) : void(server.fault(status, "refused"));
            ASSERT_TRUE(visit.untilTop(UI_Start));
            const auto toasts = Visit::toasts();
            EXPECT_NE(std::ranges::find(toasts, "The search has ended. Try again!"), toasts.end());
            // Counted once the player is home. If 150 further steps add no question, the repeated
            // asking has really stopped.
            const std::size_t questions = server.asked(status);
            for (int i = 0; i < 150; ++i) visit.game.step();
            EXPECT_EQ(server.asked(status), questions) << "nobody waits any more";
        }
}

TEST_F(RankedTest, GoingElsewhereLeavesTheQueue) {
    for (const auto& enter : {&RankedTest::gather, &RankedTest::seekRivals}) {
        (this->*enter)();
        ASSERT_FALSE(HasFatalFailure());
        // Leaving is counted from here, as the search before it may have ended with a request of
        // its own.
        const std::size_t before = server.asked(leave);
        UIManager::goHome();  // as an accepted invitation does
        // Exactly one request to leave is expected. The steps after it show that no late reply
        // pulls the player out of the lobby again.
        EXPECT_TRUE(visit.until([&] { return server.asked(leave) == before + 1; }));
        for (int i = 0; i < 150; ++i) visit.game.step();
        EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Start);
    }
    // Also in the frame in which the server reports the state of the search
    seekRivals();
    ASSERT_FALSE(HasFatalFailure());
    const std::size_t before = server.asked(leave), questions = server.asked(status);
    // Waits for a new question about the state, so that a reply to it is on its way.
    ASSERT_TRUE(visit.until([&] { return server.asked(status) > questions; }));
    // Real time passes here without a step of the game.
    std::this_thread::sleep_for(std::chrono::milliseconds(100));  // the reply has arrived, but was not read yet
    UIManager::goHome();
    // This step reads the reply after the player has gone home. It must not open the screen of the
    // search again.
    visit.game.step();
    EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Start);
    EXPECT_TRUE(visit.until([&] { return server.asked(leave) == before + 1; }));
}

TEST_F(RankedTest, ATeammateWhoLeavesDisappearsFromTheTeam) {
    auto* heroes = UIManager::open<QualifyingSelectPanelComponent>(UI_QualifyingSelect);
    ASSERT_TRUE(heroes);
    // The player's own entry has no nick, yet "Bo" has to be shown below, so the name cannot come
    // from this list. Bea gets another user id, or both would be the same member.
    const TeamMemModel own{.userId = profile().UserId()}, bea{.nick = "Bea", .userId = own.userId + 1};
    // The first list has both players and the second only one. The icon filled before must be
    // emptied, not just left as it was.
    for (const bool isThere : {true, false}) {
        heroes->RefreshPlayerIcon(isThere ? std::vector{own, bea} : std::vector{own});
        visit.game.step();
        EXPECT_EQ(findText("Bea") != nullptr, isThere);
        EXPECT_TRUE(findText("Bo"));
    }
}

TEST_F(RankedTest, AMatchThatIsFarOffIsCountedDownOnceUnlessRivalsAreSoughtAgain) {
    constexpr int seeksRivals = 2;
    // The match is 25 away, long enough for many status replies to arrive during one countdown.
    server.setRooms({{"finds_mates", 0}, {"finds_rivals", 0}, {"counts_down", 25}});
    gather();
    press("right/buttons/start");
    ASSERT_TRUE(visit.untilTop(UI_QualifyingSelect));
    int begun = 0, left = 0;
    // A countdown only falls, so each rise of the time is a new beginning. From 0 to 25 counts as
    // one, from 25 to 24 as none. Both counters live outside the lambda, so its second use
    // continues the first.
    const auto countsUntil = [&](auto so) {
        return visit.until([&] {
            begun += ranked.CountDownTime > std::exchange(left, ranked.CountDownTime) ? 1 : 0;
            // Once rivals are found the player can no longer leave, so the close button must be
            // absent for as long as this screen is on top.
            EXPECT_FALSE(UIManager::GetStackTopUIType() == UI_QualifyingSelect && findWidget("corner/close"));
            return so();
        });
    };
    const std::size_t questions = server.asked(status);
    // More than 18 replies with a time in them must not start the countdown anew.
    ASSERT_TRUE(countsUntil([&] { return server.asked(status) > questions + 18; }));
    EXPECT_EQ(begun, 1);
    // The server falls back to seeking rivals, which is the one case in which a second countdown
    // is right.
    server.setRooms({{"ranked_says", {seeksRivals}}});
    EXPECT_TRUE(countsUntil([&] { return match.isInRoom(); }));
    EXPECT_EQ(begun, 2);
}

TEST_F(RankedTest, UnchangedRepliesAndFramesRedrawNoText) {
    // Nobody moves or grows, so nothing that the screens show as text has a reason to change.
    server.setRooms({{"strangers_do", "stand"}, {"level", 1}});
    seekRivals();
    // The first frames do lay out text. This shows that the counter works and keeps these frames
    // out of the count that follows.
    EXPECT_GT(laid(120), 0u);
    const std::size_t questions = server.asked(status);
    // More than three further replies arrive in this time, all with the same content.
    EXPECT_EQ(laid([&] { return server.asked(status) > questions + 3; }), 0u);
    EXPECT_TRUE(untilLeft());
    fight();
    laid(120);
    // The start time is captured when the lambda is made, so the wait lasts until the server's
    // time has moved on by more than 1000.
    EXPECT_EQ(laid([&, since = match.serverTime.load()] { return match.serverTime > since + 1000; }), 0u);
}

TEST_F(RankedTest, TheBestOfTheMatchStandsInTheFirstRowAndInTheLast) {
    server.setRooms({{"strangers_do", "stand"}});
    fight();
    InRoom::set(match.entityId, {{"kills", 5}});
    const auto kills = [](std::string_view row) {
        const Object* number = findWidget(std::string(row) + "/number");
        // A row that is not there yet gives an empty text, so the waiting below goes on without a
        // special case.
        return number ? number->get<Label>()->text() : "";
    };
    EXPECT_TRUE(visit.until([&] { return kills("rows/first") == "5" && kills("rows/me") == "5"; }));
    // The best player may stand in the first row and in their own, but must not fill the second as
    // well.
    EXPECT_NE(kills("rows/second"), "5");
}

TEST_F(RankedTest, APlayerWhoDropsOutOfTheMatchComesBackToTheSameHero) {
    fight();
    server.fault(status, "bare");  // the first question about the match
    dropOutAndComeBack("Ranked");
    ASSERT_FALSE(HasFatalFailure());
    // The match ends while the player is away
    server.fault("frame", "last");
    // With the link lost, the game offers the way back to the match. The room then closes before
    // the player takes it.
    ASSERT_TRUE(visit.untilTop(UI_Team5V5Return));
    closeRoom();
    EXPECT_TRUE(visit.until([&] {
        finger::tap(visit.game, "frame/back");  // again, if the server has failed
        return UIManager::GetStackTopUIType() == UI_Start;
    }));
    EXPECT_TRUE(findText("That match is over"));
    // The failed return must also clear the client's state, so that a new search can begin.
    EXPECT_EQ(ranked.CurClientStatus, QualifyingClientStatus::NONE);
}

TEST_F(RankedTest, TheResultComesFromTheServerHoweverLateItIsReady) {
    set({{"qualifyingScore", 290}});
    // The result is not ready for the first questions, so the game has to ask again.
    server.setRooms({{"counts_late", 2}});
    fight();
    InRoom::set(match.entityId, {{"kills", 20}});  // enough to win
    // The link may be cut only after the game has heard that the match is over. Earlier it would
    // be a lost match and not a finished one.
    ASSERT_TRUE(visit.until([] { return NetDataCache::Instance()->getTimeTriaEnd() == NetDataCache::isOver; }));
    server.fault("frame", "last");  // the link is no longer needed
    // One reply is spoiled in addition, which must not lead to a missing or a wrong result.
    server.fault(result, "cut");
    ASSERT_TRUE(visit.untilTop(UI_QualifyingSettlement));
    EXPECT_TRUE(visit.until([] { return findText("WIN") && findText("+30"); }));
    EXPECT_EQ(Outcome::last().own.killed, 20);
    EXPECT_EQ(ranked.QualifyingScore(), account()["profile"]["qualifyingScore"]);
    EXPECT_EQ(profile().CoinNum(), account()["profile"]["gamedata"]["coin"]);
    press("buttons/again");
    EXPECT_TRUE(visit.untilTop(UI_Start));
}

TEST_F(RankedTest, WithoutAResultASyncBringsTheScore) {
    fight();
    set({{"qualifyingScore", 777}});
    server.fault(result, "dropped", often);
    closeRoom();
    // Without an answer the game gives up waiting and goes to the lobby, without the panel of the
    // result.
    ASSERT_TRUE(visit.untilTop(UI_Start));
    server.fault(result, "dropped", 0);
    // Compared with the account and not with 777, because the match may change that score on the
    // server.
    EXPECT_TRUE(visit.until([&] { return ranked.QualifyingScore() == account()["profile"]["qualifyingScore"]; }));
}

TEST_F(RankedTest, TheHeroesOfASeasonAreThereAtOnce) {
    set({{"qualifyingScore", 2700}, {"canReceiveSeasonReward", 1}});
    Entrance::find("Ranked")->start();
    ASSERT_TRUE(visit.untilTop(UI_QualifyingSeasonSettlement));
    press("last/next/button");
    // Counted before the reward is taken, so that a sync during it can be noticed.
    const std::size_t syncs = server.asked(40);
    press("reward/box/button");
    ASSERT_TRUE(visit.until([] { return profile().DiamondNum() == 70; }));
    for (const int hero : {24, 200}) EXPECT_TRUE(profile().getIsUnlockSkinId(hero)) << hero;
    EXPECT_EQ(server.asked(40), syncs) << "a sync would repair what the reward forgot";
}

TEST_F(RankedTest, ASeasonPaysOnceWhateverHappensToTheReply) {
    set({{"qualifyingScore", 2700}, {"canReceiveSeasonReward", 1}});
    Entrance::find("Ranked")->start();
    ASSERT_TRUE(visit.untilTop(UI_QualifyingSeasonSettlement));
    press("last/next/button");
    server.fault(reward, "dropped");
    // The server handles this request, but its reply is lost. The panel can be closed all the
    // same.
    press("reward/box/button");
    press("reward/close");
    ASSERT_TRUE(visit.untilTop(UI_Start));
    // The reward now arrives by another way, the sync in the lobby, and has to be complete with
    // coins, diamonds and both heroes.
    EXPECT_TRUE(visit.until([] { return profile().DiamondNum() == 70 && profile().getIsUnlockSkinId(200); }));
    EXPECT_EQ(profile().CoinNum(), 700);
    for (const int hero : {24, 200}) EXPECT_TRUE(profile().getIsUnlockSkinId(hero)) << hero;
    UIManager::goHome();  // the season's end may have been shown again before the sync
    // The team opens instead of the end of the season, and the account still has 70 diamonds, not
    // twice as many.
    gather();
    EXPECT_EQ(account()["profile"]["gamedata"]["diamond"], 70);
}

}  // namespace

/*
 * Breaks the link between a game and the tests' server at chosen moments of a match, then checks
 * which panel the player ends on, what is said, what is paid and whether another match can follow.
 * One group of fixture helpers brings the player to a moment, another makes the server misbehave;
 * the tests combine the two, often with a shortened patience of NetManager, and let the game run
 * until it reacts. Match, panels and patience are shared by the rounds of a test, so whatever a
 * round changes has to be put back before the next.
 */
#include <gtest/gtest.h>

#include "game/core/NativeDataManager.h"
#include "game/match/GameLogic.h"
#include "game/match/Match.h"
#include "game/match/boards/UIRootController.h"
#include "game/match/end/MatchEnd.h"
#include "game/match/end/Settlement.h"
#include "game/match/panels/UIRelivePanel.h"
#include "game/net/battle/NetDataCache.h"
#include "game/ui/UIManager.h"
#include "game/ui/tips/TeamTipsSelected.h"
#include "tests/Finger.h"
#include "tests/unit/visits/InRoom.h"

namespace {

/// Every kind of broken link, at different moments of a match.
struct LostLinkTest : InRoom {
    // Large enough for a fault on the frames to last until mend() sets the count to 0.
    static constexpr int often = 100'000;

    // Where the player is

    void pairing() { enter(eOneUnlimitedRoomNew); }
    void playing() { play(eOneUnlimitedRoomNew); }
    // Reaches the arena of a timed room and also waits until its clock runs, because being inside
    // does not yet mean that the game knows about the time.
    void playingForTime() {
        play(eOneLimited);
        ASSERT_TRUE(visit.until([] { return NetDataCache::Instance()->getTimeTriaEnd() == NetDataCache::runs; }));
        NativeDataManager::Instance()->SetGiftBoxCountsDay(0);  // so the result comes at once
    }
    // The level has to be set before the hero is beaten, since the panel for the revival follows
    // from the fall.
    void fallen() {
        playing();
        match.ReliveLevel = 1;  // so that a revival is offered
        lose();
        ASSERT_TRUE(visit.untilTop(UI_RelivePanel));
    }
    // Returns without waiting for the new hero, so a fault that is called next strikes while the
    // revival is under way.
    void comingBack() {
        fallen();
        UIManager::find<UIRelivePanel>(UI_RelivePanel)->onClickReliveByCoin();
    }

    // What the server does

    void dismisses() { server.fault("frame", "status"); }
    void hangsUp() { server.fault("frame", "last"); }
    void saysTooMuch() { server.fault("frame", "huge"); }
    void saysNothing() { server.fault("frame", "missing", often); }
    void makesNoSense() { server.fault("frame", "cut", often); }
    // Stops the whole server instead of spoiling its frames, so it takes freeze(false) and not a
    // new frame fault to end this.
    void freezes() { server.freeze(true); }
    // The server goes and returns within one call, so the game meets a running server again and
    // has to connect anew.
    void forgets() {
        server.vanish();
        server.comeBack();
    }

    // Undoes the lasting faults and the short patience. Without it the next round would have to
    // enter its room with only 500 ms of patience and no readable frames.
    void mend() {
        server.freeze(false);
        server.fault("frame", "missing", 0);
        NetManager::Instance()->patience = std::chrono::seconds(10);
    }
};

// Each row names a moment, a fault and the panel that must be on top afterwards. All rows run in
// the same game, so remains of one match would disturb the following row or the offline match at
// the end.
TEST_F(LostLinkTest, TheMatchEndsSoonWithAMessageAndTheNextOneStartsClean) {
    using Me = LostLinkTest;
    struct Case {
        const char* name;
        void (Me::*moment)();
        void (Me::*fault)();
        // Rows that leave this out end in the lobby; the timed rooms name the result view instead.
        UIType end = UI_Start;
    };
    server.setRooms({{"open_time", 10}, {"forgets_time", true}});
    // The balance is compared after every row. One row chooses a revival for coins that never
    // arrives, and even then 1000 must be left.
    profile().setCoinNum(1000);
    for (const auto& [name, moment, fault, end] :
         {Case{"a frame that puts the player out", &Me::playing, &Me::dismisses},
          {"a huge frame", &Me::playing, &Me::saysTooMuch},
          {"no frame any more", &Me::playing, &Me::saysNothing},
          {"frames that nobody can read", &Me::playing, &Me::makesNoSense},
          {"no frame at all", &Me::pairing, &Me::saysNothing},
          {"a frozen server", &Me::playing, &Me::freezes},
          {"put out while fallen", &Me::fallen, &Me::dismisses},
          {"silence after a way back was chosen", &Me::comingBack, &Me::saysNothing},
          {"a timed room that hangs up", &Me::playingForTime, &Me::hangsUp, UI_SingleLimitedResultView},
          {"a timed room that falls silent", &Me::playingForTime, &Me::saysNothing, UI_SingleLimitedResultView},
          {"a server that begins anew", &Me::playing, &Me::forgets}}) {
        SCOPED_TRACE(name);
        (this->*moment)();
        // An ASSERT inside a helper leaves only that helper, so the test has to look for its
        // failure itself.
        ASSERT_FALSE(HasFatalFailure());
        // Shortened only now, because on the way into the room a slow answer could already exceed
        // half a second.
        NetManager::Instance()->patience = std::chrono::milliseconds(500);
        (this->*fault)();
        // The panel alone would not do: the match must be over too, and in the row that fails
        // while pairing the search for a room must have stopped.
        ASSERT_TRUE(visit.until([&] {
            return UIManager::GetStackTopUIType() == end && !match.isInGame && !BattleStartNet::Instance()->isSeeking();
        }));
        EXPECT_EQ(Visit::toasts(), end == UI_Start ? Lines{"No network connection"} : Lines{});
        EXPECT_EQ(profile().CoinNum(), 1000);
        mend();
        // The check above compares the whole list of toasts, so a message still on show would be
        // counted against the next row.
        ASSERT_TRUE(visit.until([] { return Visit::toasts().empty(); }));
    }
    Match::Instance()->playOffline(eLow, "Bo");
    visit.pass(3);
    // UI_Null on top means that no panel of the broken matches lies over the arena.
    EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Null);
    EXPECT_TRUE(PlayerEvent::own() && !PlayerEvent::own()->getIsDead());
}

/// In the first mode the server has said how long the match lasts, in the second it only answers questions.
TEST_F(LostLinkTest, AMatchThatGoesOnWithoutThePlayerCanBeRejoinedOrLeft) {
    const int coins = profile().CoinNum();
    for (const EModeType mode : {eOneLimited, eTeamLimited}) {
        SCOPED_TRACE(mode);
        play(mode);
        // Returning has to come first: both rounds use the same match, and the second one leaves
        // it.
        for (const bool goesBack : {true, false}) {
            NetManager::Instance()->patience = std::chrono::milliseconds(500);
            saysNothing();
            ASSERT_TRUE(visit.untilTop(UI_TeamSelectTips));
            server.fault("socket", "refuse");
            ASSERT_TRUE(visit.until([&] { return finger::tap(visit.game, "Confirm_button").empty(); }));
            // Once the refused attempt is on the server's list, the question awaited next is the
            // one after that attempt, not the one just confirmed.
            ASSERT_TRUE(visit.until([&] { return server.seen("what=connect").back()["fault"] == "refuse"; }));
            ASSERT_TRUE(visit.untilTop(UI_TeamSelectTips)) << "a try in vain ends no match";
            mend();
            const auto time = match.serverTime.load();
            ASSERT_TRUE(visit.until(
                [&] { return finger::tap(visit.game, goesBack ? "Confirm_button" : "Cancel_button").empty(); }));
            // Frames made in these tests are 50 apart, so an advance of more than 200 takes over
            // four such steps; one late frame does not pass for a return.
            ASSERT_TRUE(visit.until([&] {
                return goesBack ? match.serverTime > time + 200 : UIManager::GetStackTopUIType() == UI_Start;
            }));
            EXPECT_EQ(match.isInRoom(), goesBack);
        }
        EXPECT_EQ(profile().CoinNum(), coins) << "only a match that is over pays";
        ASSERT_TRUE(visit.until([] { return Visit::toasts().empty(); }));
    }
}

// Lets the end of the match and the player's cancel meet while the question is still open.
TEST_F(LostLinkTest, WhoGivesUpInTheMomentOfTheEndIsPaidOnce) {
    play(eOneLimited);
    NetManager::Instance()->patience = std::chrono::milliseconds(500);
    saysNothing();
    ASSERT_TRUE(visit.untilTop(UI_TeamSelectTips));
    // Fetched before the end is declared, so that its button can still be pressed afterwards.
    auto& question = *UIManager::find<TeamTipsSelected>(UI_TeamSelectTips);
    MatchEnd::Instance()->over(MatchEnd::Type::GameOver);
    // Calls the handler instead of using the finger, so the game takes no step between the end and
    // the cancel.
    question.buttonClicked(*question.Button_Cancel);
    ASSERT_TRUE(visit.until([&] {
        // The button may not be there yet, so the result is ignored and the tap is repeated until
        // the result view comes.
        finger::tap(visit.game, "scaleContainer/take");
        return UIManager::GetStackTopUIType() == UI_SingleLimitedResultView;
    }));
    // The end and the cancel together may send request 37 only once.
    EXPECT_EQ(server.asked(37), 1);
}

/// The server gives up the hero of a player who is away for long, and ranks only the others.
TEST_F(LostLinkTest, WhoComesBackTooLateGetsTheResult) {
    playingForTime();
    saysNothing();
    visit.pass(0.2);  // lets frames already on their way arrive
    const ScoreData rival{.eid = 77, .rank = 2, .name = "Ada", .killed = 2};
    // This is the last ranking that contains the player. The frames further down list only the
    // rival, so the result has to be kept from here: rank 1, with Bo first.
    tell({{.eid = match.entityId, .rank = 1, .name = "Bo", .killed = 4}, rival});
    NetManager::Instance()->patience = std::chrono::milliseconds(500);
    ASSERT_TRUE(visit.untilTop(UI_TeamSelectTips));
    // Long patience keeps the question from coming back while the test waits for the result.
    NetManager::Instance()->patience = std::chrono::minutes(5);
    ASSERT_TRUE(visit.until([&] { return finger::tap(visit.game, "Confirm_button").empty(); }));
    const double back = visit.game.time();
    // Feeds a newer frame at every step in place of the silent server. None of them holds a hero,
    // so the player's own stays away.
    ASSERT_TRUE(visit.until([&] {
        HerosList frame;
        frame.timestamp = match.serverTime += 50;
        frame.ranks = std::make_shared<const std::vector<ScoreData>>(1, rival);
        NetDataCache::Instance()->InsertNetData(std::make_shared<const HerosList>(frame));
        return UIManager::GetStackTopUIType() == UI_SingleLimitedResultView;
    }));
    // An absence of five seconds can be an ordinary fall, so the game may give the hero up only
    // later, here after more than eight.
    EXPECT_GT(visit.game.time(), back + 8) << "a fallen hero returns after five seconds";
    EXPECT_EQ(Outcome::last().own.rank, 1);
    EXPECT_EQ(Outcome::last().ranks.at(0).name, "Bo");
}

// A revived hero has a new entity, and a connection made after that must ask for the new one, not
// for the hero that fell.
TEST_F(LostLinkTest, AfterAFallTheLineComesBackForTheNewHero) {
    constexpr int newLife = 99;
    profile().setCoinNum(1000);
    fallen();
    saysNothing();
    visit.pass(0.2);  // lets frames already on their way arrive
    UIManager::find<UIRelivePanel>(UI_RelivePanel)->onClickReliveByCoin();
    ASSERT_TRUE(visit.until([&] {
        HerosList frame;
        frame.timestamp = match.serverTime += 50;
        // The user id is what marks this hero as the player's own, as entity 99 is unknown to the
        // game until now.
        frame.heros[newLife] = {.entityId = newLife, .hp = 100, .hpMax = 100, .userId = profile().UserId()};
        NetDataCache::Instance()->InsertNetData(std::make_shared<const HerosList>(frame));
        return match.entityId == newLife;
    }));
    forgets();
    ASSERT_TRUE(visit.until([&] { return !server.seen("what=connect").empty(); }));
    EXPECT_EQ(server.seen("what=connect").back()["entity"], newLife);
}

TEST_F(LostLinkTest, AShortSilenceDoesNotEndTheMatch) {
    playing();
    const auto entity = match.entityId;
    // The frozen server is silent for 200 ms against a patience of 10 s. The sleeping app is away
    // for the same 200 ms against only 100 ms, yet that time must not count as silence.
    for (const bool sleeps : {false, true}) {
        // The app may sleep for longer than a room may be silent.
        NetManager::Instance()->patience = std::chrono::milliseconds(sleeps ? 100 : 10'000);
        sleeps ? visit.game.world().pause(true) : server.freeze(true);
        std::this_thread::sleep_for(std::chrono::milliseconds(200));
        sleeps ? visit.game.world().pause(false) : server.freeze(false);
        NetManager::Instance()->patience = std::chrono::seconds(10);
        const auto time = match.serverTime.load();
        ASSERT_TRUE(visit.until([&] { return match.serverTime > time + 200; }));
        EXPECT_TRUE(match.isInGame && PlayerEvent::own());
        EXPECT_EQ(match.entityId, entity);
    }
}

TEST_F(LostLinkTest, LyingFramesBreakNothing) {
    const FaultCatcher faults;
    for (const EModeType mode : {eOneUnlimitedRoomNew, eOneLimited, eOneUnlimited}) {
        play(mode);
        constexpr int frames = 30;
        server.fault("frame", "lying", frames);
        // 30 frames at 50 each put the end 1500 ahead. A lie may also finish the match earlier,
        // and then the time would never get there.
        const auto end = match.serverTime + frames * 50;
        ASSERT_TRUE(visit.until([&] { return match.serverTime > end || !match.isInGame; }));
        // The lies may leave the match and the panels in any state, so both are cleared by hand
        // before the next mode.
        Match::Instance()->resetAndPause();
        UIManager::PopAll();
    }
    EXPECT_EQ(faults.all(), "");
}

TEST_F(LostLinkTest, QuittingWaitsOnlyAMomentForTheServer) {
    playing();
    NativeDataManager::Instance()->SetGiftBoxCountsDay(0);
    // Request 19 gets no answer, so the game over panel has to come when the wait runs out: at
    // most Settlement::longestWait, with one second to spare.
    server.fault(19, "missing");
    const double now = visit.game.time();
    GameLogic::shared().UIRootController()->OnQuitGameBtnClick();
    ASSERT_TRUE(visit.untilTop(UI_GameOver));
    EXPECT_LT(visit.game.time(), now + Settlement::longestWait + 1);
    playing();
}

// The first match gives the server an answer to request 12 that it can repeat. After the phone's
// id has changed, that answer belongs to somebody else and must be turned down.
TEST_F(LostLinkTest, TheRoomOfAnotherPlayerIsNotEntered) {
    playing();
    Match::Instance()->resetAndPause();
    visit.phone.id = "another phone";
    server.fault(12, "repeated");
    pairing();
    ASSERT_TRUE(visit.until([] { return !Visit::toasts().empty(); }));
    EXPECT_EQ(Visit::toasts(), Lines{"No network connection"});
    EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Start);
    EXPECT_FALSE(match.isInGame || BattleStartNet::Instance()->isSeeking());
    playing();
}

// Here the repeated answer leads to the player's own room, but that match has already been lost
// and settled.
TEST_F(LostLinkTest, AFinishedMatchIsNotEnteredAgain) {
    playing();
    NativeDataManager::Instance()->SetGiftBoxCountsDay(0);
    lose();
    ASSERT_TRUE(visit.untilTop(UI_GameOver));
    server.fault(12, "repeated");
    pairing();
    ASSERT_TRUE(visit.until([] { return !BattleStartNet::Instance()->isSeeking(); }));
    EXPECT_FALSE(match.isInGame);
    EXPECT_EQ(Visit::toasts(), Lines{"No network connection"});
    EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Start);
    playing();
}

TEST_F(LostLinkTest, APlayerInTheSettingsIsTakenIntoTheRoom) {
    pairing();
    ASSERT_TRUE(visit.until([&] { return match.gameState == E_Game_Paring; }));
    EXPECT_TRUE(UIManager::CreateUI(UI_SettingPanel));
    ASSERT_TRUE(visit.until([] { return PlayerEvent::own() != nullptr; }));
    // The settings were open when the hero appeared, so the game must have closed them.
    EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Null);
}

TEST_F(LostLinkTest, AServerThatKeepsRefusingIsNotAskedForever) {
    server.setRooms({{"refusal", -22}});
    enter(eOneUnlimitedRoomNew);
    ASSERT_TRUE(visit.until([] { return !BattleStartNet::Instance()->isSeeking(); }));
    EXPECT_EQ(Visit::toasts(), Lines{"Something went wrong. Try again soon."});
    // One request and one more try, then the search stops with a message.
    EXPECT_EQ(server.asked(12), 2u);
    server.setRooms({{"refusal", 0}});
    playing();
}

}  // namespace

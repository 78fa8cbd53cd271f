/*
 * Plays whole battle royale matches through the client against a test server and checks how they
 * are entered, how they end and what they pay. The fixture supplies the steps: a search is
 * started, polled until the own hero and the rivals are there, and ended by beating the rivals or
 * by losing. The tests place room settings and reply faults on the server before the step they
 * should affect, then step the game until the expected state shows. Payment is judged by comparing
 * the client's coins with fixed amounts or with the account the server holds.
 */
#include <gtest/gtest.h>

#include "engine/widget/Sight.h"
#include "game/activities/AllActivityVarSystem.h"
#include "game/arena/map/GrassMapController.h"
#include "game/combat/EnemyManager.h"
#include "game/core/text/Fill.h"
#include "game/hero/look/Look.h"
#include "game/hero/skills/SkillController.h"
#include "game/match/Entrance.h"
#include "game/match/Match.h"
#include "game/match/end/MatchEnd.h"
#include "game/match/end/Outcome.h"
#include "game/match/end/Settlement.h"
#include "game/modes/UIBattleRoyalePanel.h"
#include "game/net/online/Royale.h"
#include "game/platform/DeviceHelper.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"
#include "tests/Finger.h"
#include "tests/copyStore.h"
#include "tests/unit/visits/InRoom.h"

namespace {

/// A player of battle royale against two rivals.
struct RoyaleTest : InRoom {
    // The own hero is not counted, so a full room has rivals + 1 = 3 heroes, and whoever falls
    // first takes rank 3.
    static constexpr int rivals = 2;

    RoyaleTest() {
        // The crowd includes the own hero, and the company names as many others as there are
        // rivals; change these together.
        server.setRooms({{"crowd", rivals + 1},
                         {"gathers", 0},
                         {"company", {{{"name", "Al"}, {"skin", 7}}, {{"name", "Cy"}, {"skin", 4}}}}});
        profile().setNickName("Bo");
    }

    // Only starts the search and does not wait for it, so callers have to poll for the state they
    // need.
    static void seek() { Entrance::find("BattleRoyale")->start(); }
    /// Whether all heroes are there and the server has reported how many are left.
    bool isIn() {
        return PlayerEvent::own() && match.isInGame && Royale::now().EscapeAlivePlayer == rivals + 1 &&
               EnemyManager::Instance()->getAllEnemys().size() == rivals;
    }
    // A failed assertion returns from this method only, not from the test that called it. Callers
    // that go on to use the match check HasFatalFailure() first.
    void play() {
        ASSERT_TRUE(visit.until([&] {
            // Evaluated on each poll: a running search or an open queue panel means that a new
            // search would come on top of the present one.
            const bool isOnTheWay = BattleStartNet::Instance()->isSeeking() || UIManager::GetUI(UI_BattleRoyalePanel);
            if (!isOnTheWay && !match.isInGame) seek();  // again, if the server has failed
            return isIn();
        }));
    }
    void win() {
        // The room list is copied once, so beating heroes does not disturb the loop. Only heroes
        // with user 0 in the own room are beaten, which leaves the player as the last one alive.
        const Json rooms = server.rooms();
        for (const Json& room : rooms)
            for (const Json& one : room["heroes"])
                if (room["number"] == match.roomId && one["user"] == 0) beat(one["entity"]);
    }
    void standInGas() {
        constexpr float farOut = 55;
        // The pace of 100 holds while the match is entered and drops to 1 only after play() has
        // returned, just before the hero is moved.
        server.setRooms({{"pace", 100}});
        play();
        server.setRooms({{"pace", 1}});
        // If play() failed, there may be no own hero, and the next line would dereference null.
        ASSERT_TRUE(PlayerEvent::own());
        PlayerEvent::own()->transform().setPosition({farOut, PlayerEvent::playerY, 0});
        set(match.entityId, {{"entered", 0}});  // newcomers are protected from the gas
        // Callers get a hero that has already lost health, not one that merely stands far out.
        EXPECT_TRUE(visit.until([&] { return me()["health"] < me()["most"]; }));
    }
    void learnToComeBack() {
        constexpr int comesBack = 401;
        PlayerEvent::own()->skills().switchSkillType(comesBack, ELearnSkillType::eLevel);
        // Waits until the skill is recorded for the hero; a fall before that could be handled as
        // if it had not been learned.
        ASSERT_TRUE(visit.until([&] { return me()["skills"]["1"] == Json::array({comesBack}); }));
    }
    // The result panel has to be on top; one covered by another panel does not count.
    bool hasEnded() const { return UIManager::GetStackTopUIType() == UI_BattleRoyaleEndPanel; }
    // Reads the server's account, while profile().CoinNum() is the client's number, so comparing
    // the two shows whether they agree.
    int purse() const { return server.account(profile().UserId())["profile"]["gamedata"]["coin"]; }
};

// Even rounds are won and odd ones lost, so the coins grow by 60, then 40, and by 500 over ten
// matches. Nothing returns to the lobby in between: each new search starts from where the last
// result left the player.
TEST_F(RoyaleTest, OneMatchFollowsAnotherAndEachPaysOnce) {
    constexpr int matches = 10, forFirst = 60, forThird = 40;
    int coins = profile().CoinNum();
    std::size_t left = 0;
    for (int i = 0; i < matches; ++i) {
        SCOPED_TRACE(i);
        const bool wins = i % 2 == 0;
        play();
        ASSERT_FALSE(HasFatalFailure());
        // Leftovers of the previous match would have time to end this one here.
        visit.pass(1);
        ASSERT_TRUE(match.isInGame) << "it has only begun";
        wins ? win() : lose();
        ASSERT_TRUE(visit.until([&] { return hasEnded(); }));
        // The panel can open before the replies are in, and the paid amounts are compared below.
        ASSERT_TRUE(visit.untilAnswered());
        visit.pass(1);
        EXPECT_EQ(Royale::now().EscapeRank, wins ? 1 : rivals + 1);
        EXPECT_EQ(Outcome::last().paid.value_or(Paid()).coins, wins ? forFirst : forThird);
        coins += wins ? forFirst : forThird;
        EXPECT_EQ(profile().CoinNum(), coins);
        EXPECT_EQ(purse(), coins);
        // The server counts requests over the whole test, so i + 1 means exactly one per match; a
        // repeated request would fail here.
        EXPECT_EQ(server.asked(84), static_cast<std::size_t>(i + 1));
        EXPECT_EQ(server.asked(37), static_cast<std::size_t>(i + 1));
        const std::size_t objects = visit.game.world().objectCount();
        // The first two rounds, one won and one lost, set the highest object count allowed. Later
        // rounds must not exceed it, which reveals objects that pile up from match to match.
        if (i < 2) left = std::max(left, objects);
        EXPECT_LE(objects, left);
    }
}

/// Whatever the server answers, the player ends up in a room or in the lobby, and can try again.
TEST_F(RoyaleTest, AFailingQueueLeadsIntoTheRoomOrHome) {
    // The lobby alone is not enough, as a search still running behind it could lead into a match.
    const auto home = [] {
        return UIManager::GetStackTopUIType() == UI_Start && !BattleStartNet::Instance()->isSeeking();
    };
    const auto isWaiting = [] { return UIManager::GetStackTopUIType() == UI_BattleRoyalePanel; };
    const auto goHome = [&] {
        ASSERT_TRUE(visit.until([&] { return me()["echo"] != 0; })) << "until then the server keeps the place";
        // The match is still running here, so it is reset before going home; after a finished
        // match the other tests call goHome() alone.
        Match::Instance()->resetAndPause();
        MatchEnd::goHome();
    };
    for (const char* fault : {"cut", "refused"}) {
        SCOPED_TRACE(fault);
        server.setRooms({{"gathers", 0}});
        server.fault(80, fault);
        seek();
        ASSERT_TRUE(visit.until([&] { return !Visit::toasts().empty(); }));
        EXPECT_TRUE(home());
        // A toast left on screen could satisfy the same wait in the next round.
        ASSERT_TRUE(visit.until([&] { return Visit::toasts().empty(); }));
        play();  // the server has kept the place
        goHome();

        server.setRooms({{"gathers", 1}});
        seek();
        ASSERT_TRUE(visit.until(isWaiting));
        // The faults are set once the player already waits, so they hit a later question and not
        // the first one.
        server.fault(80, fault);
        server.fault(80, "late", 1, 100);
        // Polls isIn() and not play(), because play() would search again and hide a search that
        // had given up.
        ASSERT_TRUE(visit.until([&] { return isIn(); })) << "the next question finds it";
        goHome();
    }
    for (const char* fault : {"late", "doubled"}) {
        SCOPED_TRACE(fault);
        server.setRooms({{"gathers", 0}});
        server.fault(80, fault, 1, 100);
        play();
        // Leaves time for a second copy of the reply to arrive; it must not throw the player out.
        visit.pass(3);
        EXPECT_TRUE(isIn());
        goHome();
    }
}

TEST_F(RoyaleTest, TheResultComesAndThePurseIsRightWhateverHappensToTheReplies) {
    // Keeps the coin limit far above what these few wins at 60 coins bring, so it cannot cut the
    // payments.
    server.setAccount(DeviceHelper::getDeviceId(), {{"match_coin_limit", 100'000}});
    // "missing" has to stay last, since its round breaks out of the loop and a fault listed after
    // it would not be tried.
    for (const char* fault : {"late", "doubled", "cut", "refused", "missing"}) {
        SCOPED_TRACE(fault);
        play();
        ASSERT_FALSE(HasFatalFailure());
        for (const int request : {37, 84}) server.fault(request, fault, 1, 300);
        // Taken before the rivals fall, so the bound below also covers the time until the client
        // learns of its victory; the extra 3 seconds leave room for that.
        const double now = visit.game.time();
        win();
        ASSERT_TRUE(visit.until([&] { return hasEnded(); }));
        EXPECT_LT(visit.game.time(), now + Settlement::longestWait + 3);
        if (fault == std::string("missing")) break;  // those replies take much longer to fail
        ASSERT_TRUE(visit.untilAnswered());
        // Fetches the account anew, so both sides are compared after a lost or doubled reply has
        // been settled.
        EXPECT_EQ(visit.sync(), AccountSync::synced);
        EXPECT_EQ(profile().CoinNum(), purse());
    }
}

TEST_F(RoyaleTest, TheWinnersCoinsComeOnceEvenIfTheServerIsAwayAtTheEnd) {
    constexpr int forFirst = 60;
    for (const char* fault : {"", "dropped", "bare", "quoted"}) {
        SCOPED_TRACE(fault);
        const int before = profile().CoinNum();
        play();
        ASSERT_FALSE(HasFatalFailure());
        if (*fault) server.fault(84, fault);
        server.fault(37, "dropped");  // this answer tells the day's limit
        win();
        // The client must have heard that it is the last one alive before the server freezes,
        // otherwise it would have no victory to show.
        ASSERT_TRUE(visit.until([] { return Royale::now().EscapeAlivePlayer == 1; }));
        if (!*fault) server.freeze(true);
        // Steps by game time for at most 20 seconds. The result has to appear from what the client
        // already knows, even while the server stays silent.
        const double now = visit.game.time();
        while (!hasEnded() && visit.game.time() < now + 20) visit.game.step();
        EXPECT_TRUE(hasEnded());
        server.freeze(false);
        EXPECT_TRUE(visit.until([&] { return profile().CoinNum() == before + forFirst; }));
        EXPECT_TRUE(visit.until([] { return findText("+ 60"); }));
        EXPECT_EQ(Settlement::Instance()->worth(), forFirst) << "the next one may bring as much";
        MatchEnd::goHome();
    }
    // The waits above look at the client's number only; after this the server's account has to
    // show the same sum.
    visit.sync();
    EXPECT_EQ(profile().CoinNum(), purse());
}

/// Losing the server neither takes away a match that is already won nor starts a new one.
TEST_F(RoyaleTest, ALostLinkLeadsToTheResultOrToTheLobby) {
    // The moment brings the match to the point where the link is lost, and end is the panel that
    // must then be on top. The lambdas capture nothing, as a plain function pointer requires, so
    // the fixture is passed in.
    struct Case {
        const char* name;
        void (*moment)(RoyaleTest&);
        UIType end;
    };
    for (const auto& [name, moment, end] : {
             Case{"on the way in", [](RoyaleTest&) { seek(); }, UI_Start},
             Case{"in the match", [](RoyaleTest& test) { test.play(); }, UI_Start},
             Case{"in the gas", [](RoyaleTest& test) { test.standInGas(); }, UI_Start},
             Case{"as the last rival falls",
                  [](RoyaleTest& test) {
                      test.play();
                      test.win();
                      // The victory must be known before the link goes, or the case would be no
                      // different from losing it mid-match.
                      EXPECT_TRUE(test.visit.until([] { return Royale::now().EscapeAlivePlayer == 1; }));
                  },
                  UI_BattleRoyaleEndPanel},
             Case{"as the own hero falls",
                  [](RoyaleTest& test) {
                      test.play();
                      test.lose();
                      EXPECT_TRUE(test.visit.until([] { return PlayerEvent::own()->getIsDead(); }));
                  },
                  UI_BattleRoyaleEndPanel},
         })
        for (const char* fault : {"last", "status", "missing"}) {
            SCOPED_TRACE(std::string(name) + ", " + fault);
            moment(*this);
            ASSERT_FALSE(HasFatalFailure());
            // Shortened only after the moment is reached, so that entering the match is not cut
            // off by it, and set back to 10 seconds before the next round.
            NetManager::Instance()->patience = std::chrono::milliseconds(500);
            server.fault("frame", fault, 1000);
            // The end is copied into a capture of its own because C++17 does not let a lambda
            // capture a structured binding.
            ASSERT_TRUE(visit.until([&, panel = end] {
                return UIManager::GetStackTopUIType() == panel && !match.isInGame &&
                       !BattleStartNet::Instance()->isSeeking();
            }));
            NetManager::Instance()->patience = std::chrono::seconds(10);
            server.fault("frame", fault, 0);
            // With the link working again, a search or match that was merely delayed would show up
            // now.
            visit.pass(3);
            EXPECT_FALSE(match.isInGame || BattleStartNet::Instance()->isSeeking());
            EXPECT_EQ(UIManager::GetStackTopUIType(), end);
            if (end != UI_Start) MatchEnd::goHome();
        }
}

TEST_F(RoyaleTest, APlayerWhoLeavesTheQueueEntersNoMatch) {
    server.setRooms({{"gathers", 1}});
    seek();
    // Leaves at the latest point, when the room is found but the match has not begun; the server
    // has to drop that room too.
    ASSERT_TRUE(visit.until([&] { return match.gameState == E_Game_Paring; }));
    UIManager::find<UIBattleRoyalePanel>(UI_BattleRoyalePanel)->onClose();
    visit.pass(2);
    EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Start) << "the room was found already";
    EXPECT_TRUE(server.rooms().empty());
    for (const char* fault : {"late", "cut", "doubled", "refused"}) {
        SCOPED_TRACE(fault);
        server.setRooms({{"gathers", 2}});
        seek();
        ASSERT_TRUE(visit.until([] { return UIManager::GetUI(UI_BattleRoyalePanel) != nullptr; }));
        // The count covers the earlier rounds as well, so the wait below is relative to it: two
        // more questions are out, with late replies, when the panel closes.
        const std::size_t before = server.asked(80);
        server.fault(80, "late", 5, 200);  // these replies bring the room
        ASSERT_TRUE(visit.until([&] { return server.asked(80) == before + 2; }));
        server.fault(81, fault, 1, 200);
        UIManager::find<UIBattleRoyalePanel>(UI_BattleRoyalePanel)->onClose();
        visit.pass(3);
        EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Start);
        EXPECT_FALSE(match.isInGame || BattleStartNet::Instance()->isSeeking());
        // Five late replies were ordered and some may be unused; they must not leak into the next
        // round.
        server.fault(80, "late", 0);
    }
}

// Request 81 has to reach the server once for each of three ways to abandon the queue, so its
// count goes 1, 2, 3.
TEST_F(RoyaleTest, NobodyWaitsForAPlayerWhoNeverHeardOfTheQueue) {
    server.setRooms({{"gathers", 2}});
    server.fault(80, "held");
    seek();
    ASSERT_TRUE(visit.until([&] { return server.asked(80) == 1; }));
    Match::Instance()->playOffline(eLow, "Bo");
    EXPECT_TRUE(visit.until([&] { return server.asked(81) == 1; })) << "plays against bots";
    // The held answer arrives only now, when the player is already in an offline match.
    server.release(80);
    MatchEnd::goHome();
    server.fault(80, "cut");
    seek();
    EXPECT_TRUE(visit.until([&] { return server.asked(81) == 2; })) << "the answer was lost";
    server.setRooms({{"gathers", 0}});
    // Without the socket the client finds the room but cannot get into it, so it stays in the
    // pairing state long enough to leave.
    server.fault("socket", "missing");
    seek();
    ASSERT_TRUE(visit.until([&] { return match.gameState == E_Game_Paring; }));
    Match::Instance()->playOffline(eLow, "Bo");
    EXPECT_TRUE(visit.until([&] { return server.asked(81) == 3; })) << "the room had been found";
}

TEST_F(RoyaleTest, TallGrassHidesHeroes) {
    for (const int map : {27, 28}) {
        SCOPED_TRACE(map);
        server.setRooms({{"map", map}});
        play();
        ASSERT_FALSE(HasFatalFailure());
        // The reference is valid for this match only, so it is taken anew for each map.
        const PlayerEvent& rival = *EnemyManager::Instance()->getAllEnemys().front()->get<PlayerEvent>();
        const auto& grass = GrassMapController::Instance()->tiles();
        ASSERT_FALSE(grass.empty());
        // The ground plane is x and z on the client but x and y on the server, so tile.z is sent
        // as y.
        const vec3 tile = grass.begin()->second->transform().worldPosition();
        set(rival.eid, {{"x", tile.x}, {"y", tile.z}});
        EXPECT_TRUE(visit.until([&] { return !rival.look().isVisible(); }));
        PlayerEvent::own()->transform().setPosition({tile.x, PlayerEvent::playerY, tile.z});
        EXPECT_TRUE(visit.until([&] { return rival.look().isVisible(); })) << "from close by";
        Match::Instance()->resetAndPause();
        MatchEnd::goHome();
    }
}

TEST_F(RoyaleTest, TheWarningCountsDownToTheGasAndNotToZero) {
    play();
    ASSERT_FALSE(HasFatalFailure());
    // Times are in milliseconds: 43 of the 45 seconds are over, so 2 remain to be counted before
    // the second text.
    match.circleStartTime = match.serverTime - 43'000;  // the gas waits for 45 seconds
    // The check inside runs on each poll, so a zero shown even briefly between the countdown and
    // the final text fails the test.
    EXPECT_TRUE(visit.until([] {
        EXPECT_FALSE(findText(filled(text("broadcast_gas_spread_1"_tid), 0)));
        return findText(text("broadcast_gas_spread_2"_tid)) != nullptr;
    }));
}

TEST_F(RoyaleTest, ARevivalBySkillIsAwaitedForAMoment) {
    for (const bool isKept : {true, false}) {
        SCOPED_TRACE(isKept);
        play();
        ASSERT_FALSE(HasFatalFailure());
        server.setRoom({{"room", match.roomId}, {"brings_back", isKept}});
        // The reference turns empty when this hero is gone, so an empty one together with an own
        // hero means that a new hero has taken its place.
        const Ref<PlayerEvent> first = *PlayerEvent::own();
        learnToComeBack();
        lose();
        // If the server does not bring the hero back, the result must still come after the wait.
        // If it does, a second fall is needed, and in both cases the rank is 3.
        if (isKept) {
            ASSERT_TRUE(visit.until([&] { return !first && PlayerEvent::own(); }));
            EXPECT_EQ(Royale::now().EscapeAlivePlayer, rivals + 1) << "all the time";
            lose();
        }
        ASSERT_TRUE(visit.until([&] { return hasEnded(); }));
        EXPECT_EQ(Royale::now().EscapeRank, rivals + 1);
        MatchEnd::goHome();
    }
}

TEST_F(RoyaleTest, APlaceIsPaidEvenIfTheGameIsKilledRightAfterTheFall) {
    constexpr int forThird = 40;
    play();
    lose();
    ASSERT_TRUE(visit.until([] { return PlayerEvent::own()->getIsDead(); }));
    // The store is copied before the result is shown, so the payment cannot depend on that panel.
    EXPECT_FALSE(hasEnded());
    // Declared before the second visit and therefore destroyed after it, so the folder outlasts
    // the game that runs from it.
    const Folder left;
    copyStore(player, left);
    Visit again(left, &server);
    EXPECT_TRUE(again.until([] { return profile().CoinNum() == forThird; }));
}

// The first fall would be worth 40 as third place. Only the 60 for the victory may arrive, not
// 100, and with a single request.
TEST_F(RoyaleTest, WhoComesBackAndWinsIsPaidForTheVictoryAlone) {
    constexpr int forFirst = 60;
    play();
    ASSERT_FALSE(HasFatalFailure());
    const Ref<PlayerEvent> first = *PlayerEvent::own();
    learnToComeBack();
    lose();
    ASSERT_TRUE(visit.until([&] { return !first && PlayerEvent::own(); }));
    win();
    ASSERT_TRUE(visit.until([&] { return hasEnded(); }));
    ASSERT_TRUE(visit.untilAnswered());
    EXPECT_EQ(profile().CoinNum(), forFirst);
    EXPECT_EQ(server.asked(84), 1u);
}

TEST_F(RoyaleTest, AFestivalCountsEachMatchOnce) {
    constexpr int festival = 1, forFirst = 10;
    server.setAccount(DeviceHelper::getDeviceId(),
                      {{"profile", {{"activityList", {{"0", {{"activityIsActive", 1}, {"activityGame", 9}}}}}}}});
    // The client has to learn of the running festival before the first match.
    EXPECT_EQ(visit.sync(), AccountSync::synced);
    // Without a payment this gives a default Paid, whose festival has activityId 0; the last check
    // relies on that.
    const auto shown = [] { return Outcome::last().paid.value_or(Paid()).festival; };
    // The value doubles as the number of matches won so far, so the final score must be 10 and
    // then 20.
    for (const int matches : {1, 2}) {
        play();
        ASSERT_FALSE(HasFatalFailure());
        win();
        ASSERT_TRUE(visit.until([&] { return hasEnded(); }));
        ASSERT_TRUE(visit.untilAnswered());
        EXPECT_EQ(shown().activityId, festival);
        EXPECT_EQ(shown().changeScore, forFirst);
        EXPECT_EQ(shown().finalScore, forFirst * matches);
        EXPECT_EQ(AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(festival).score, shown().finalScore);
        MatchEnd::goHome();
    }
    play();
    // The reply with the payment is lost, so the result has no festival of its own and would show
    // 1 if the previous one were still kept.
    server.fault(84, "cut");
    win();
    ASSERT_TRUE(visit.until([&] { return hasEnded(); }));
    EXPECT_EQ(shown().activityId, 0) << "nothing of an earlier match";
}

}  // namespace

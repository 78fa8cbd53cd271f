/*
 * Plays the two team modes, five against five and the party, through the game's own screens,
 * against a test server whose answers can be refused, held, dropped or altered. The fixtures
 * supply steps that build on one another: open a room, start the pairing, wait for the match. A
 * test strings such steps together, spoils chosen requests and checks which screen, toast, stored
 * team or result follows. Invitations add a second user who has no screens here and speaks to the
 * server by plain requests. Order matters: a fault has to be in place before the request that it
 * should meet, and a held answer is released once the rival action is under way.
 */
#include <gtest/gtest.h>

#include "engine/net/Libraries.h"
#include "engine/widget/controls/TextInput.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Settings.h"
#include "game/core/text/Fill.h"
#include "game/match/Entrance.h"
#include "game/match/Match.h"
#include "game/match/end/MatchEnd.h"
#include "game/match/end/Settlement.h"
#include "game/match/panels/GiftBoxPanelManager.h"
#include "game/net/Ask.h"
#include "game/net/battle/NetDataCache.h"
#include "game/team/MessageTipsUIManager.h"
#include "game/team/Team5v5Manager.h"
#include "game/team/TeamReplies.h"
#include "game/team/party/TeamManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"
#include "tests/unit/visits/InSides.h"

namespace {

/// A player on the way into a match of five against five.
struct TeamTest : InSides {
    Team5v5Manager& team = *Team5v5Manager::Instance();

    // Hides the base's function of the same name, so the call inside must be qualified:
    // unqualified, it would find this version, which takes no list, and would not compile.
    bool untilLeft() {
        return InSides::untilLeft({"Confirm_button", "corner/close", "CreateTeamPanelManager(Clone)/close"});
    }
    // ASSERT_TRUE returns from this helper alone, not from the test that called it. A test that
    // must not go on without the room therefore checks HasFatalFailure() afterwards.
    void gather() {
        Entrance::find("Team5v5")->start();
        ASSERT_TRUE(visit.untilTop(UI_Team5V5Panel));
    }
    void meet() {
        Entrance::find("TeamBattle")->start();
        ASSERT_TRUE(visit.untilTop(UI_CreateTeam));
    }
    void makeParty() {
        meet();
        // The tap is part of the condition, so it is repeated at each check until the party's
        // screen is on top. A single tap could come before the button is ready and be lost.
        ASSERT_TRUE(visit.until([&] {  // taps again and again
            finger::tap(visit.game, "make");
            return UIManager::GetStackTopUIType() == UI_Team;
        }));
    }
    // The rooms are set before startPair(), because the search has to last: callers want to stay
    // on the matching screen and not slip on into a match.
    void seek() {
        server.setRooms({{"finds_rivals", often}});
        gather();
        team.startPair({});
        ASSERT_TRUE(visit.untilTop(UI_Team5V5Pre));
    }
    void fight() {
        gather();
        team.startPair({});
        ASSERT_TRUE(untilFighting());
    }
    // Ends the match from the server's side. The count has to be zero before the room closes, or
    // the gift box would come up where callers wait for the result.
    void endMatch() {
        NativeDataManager::Instance()->SetGiftBoxCountsDay(0);  // no gift box before the result
        closeRoom();
    }
};

TEST_F(TeamTest, FriendsCanBeInvitedUnlessTheMakersCloudSaysNo) {
    Settings::shared().set("invitation page", "https://example.org/");
    visit.phone.apps = {Sharing::App::system};
    for (const auto& [section, isShown] :
         {std::pair("", true), {R"({"show_invite":true})", true}, {R"({"show_invite":false})", false}}) {
        // The section is written before gather(), so that the room opens with it. The round leaves
        // the room at its end, which makes the next one open it anew with the next section.
        visit.phone.cloud["section_show_invite"] = section;
        gather();
        EXPECT_EQ(findWidget("channels/share") != nullptr, isShown) << section;
        ASSERT_TRUE(untilLeft());
    }
}

TEST_F(TeamTest, EachScreenCanBeLeftWhateverHappensToItsRequests) {
    // Seven faults on four screens make 28 rounds, and in each of them all ten requests are spoilt
    // at once.
    constexpr std::array requests{10, 15, 16, 17, 30, 31, 32, 33, 34, 36};
    struct Screen {
        const char* name;
        // A pointer to the fixture's own step, called on this test. All four steps take nothing
        // and return nothing, so one type fits them.
        void (TeamTest::*enter)();
        const char* next;  // the button to press there
    };
    for (const char* fault : {"missing", "dropped", "refused", "not json", "late", "doubled", "repeated"})
        for (const auto& [name, enter, next] : {Screen{"room", &TeamTest::gather, "right/buttons/start"},
                                                {"matching", &TeamTest::seek, ""},
                                                {"way to a party", &TeamTest::meet, "make"},
                                                {"party", &TeamTest::makeParty, "right/buttons/start"}}) {
            SCOPED_TRACE(std::string(fault) + " in the " + name);
            (this->*enter)();
            ASSERT_FALSE(HasFatalFailure());
            // The faults begin after the screen has been reached with sound answers. Set any
            // earlier, they could keep the round from getting there, and leaving would not be
            // tested.
            for (const int request : requests) server.fault(request, fault, often, 300);
            finger::tap(visit.game, next);
            EXPECT_TRUE(untilLeft());
            // Leaving has to clear both the manager's state and the stored pair data. Either one
            // left behind would carry the old team into the next round.
            EXPECT_EQ(team.Team_State(), Team5v5Manager::TEAM_STATE_None);
            EXPECT_EQ(NativeDataManager::Instance()->get5V5PairData(), "");
            // A count of zero takes the fault back, since the next round needs sound answers to
            // enter its screen.
            for (const int request : requests) server.fault(request, fault, 0);
        }
}

TEST_F(TeamTest, ATeamThatTheServerHasForgottenEnds) {
    for (const auto& [enter, question, why] :
         {std::tuple(&TeamTest::gather, 31, "team_closed"_tid), {&TeamTest::seek, 33, "end_of_5v5_tips"_tid}}) {
        SCOPED_TRACE(question);
        (this->*enter)();
        ASSERT_FALSE(HasFatalFailure());
        const UIType screen = UIManager::GetStackTopUIType();
        // Two refusals with -21 must be survived: the screen is still the same afterwards. The
        // same code without an end, further down, closes the team.
        server.refuse(question, -21, 2);  // a hiccup
        visit.pass(8);
        EXPECT_EQ(UIManager::GetStackTopUIType(), screen);
        server.refuse(question, -21, often);
        ASSERT_TRUE(visit.untilTop(UI_Start));
        // The whole list is compared, so the reason has to be told exactly once, however many
        // refusals came in.
        EXPECT_EQ(visit.toasts(), std::vector{text(why)});
        EXPECT_EQ(team.Team_State(), Team5v5Manager::TEAM_STATE_None);
        EXPECT_EQ(NativeDataManager::Instance()->get5V5PairData(), "") << "the next start would ask for it";
        // The second round passes through the room on its way to the matching screen, and the room
        // asks 31. A refusal left over from the first round would close it there.
        server.fault(question, "refused", 0);
    }
}

TEST_F(TeamTest, AnUnchangedRoomRedrawsNoText) {
    for (const auto& [enter, question] : {std::pair(&TeamTest::gather, 31), {&TeamTest::makeParty, 15}}) {
        SCOPED_TRACE(question);
        (this->*enter)();
        // Shows that the counter does see text being laid out here. Without this, the zero
        // expected below could also come from a counter that never moves.
        EXPECT_GT(laid(120), 0u);
        const std::size_t before = server.asked(question);
        server.fault(question, "bare");
        // Waits for at least four more questions: if 5 had been asked before, it runs until the
        // count is 9. Several answers have thus come in, the altered one among them, and no text
        // may have been laid out for them.
        EXPECT_EQ(laid([&] { return server.asked(question) > before + 3; }), 0u);
        EXPECT_TRUE(untilLeft());
    }
}

TEST_F(TeamTest, APlayerWhoDropsOutOfTheMatchComesBackToTheSameHero) {
    fight();
    server.fault(33, "bare");  // the first question about the match
    dropOutAndComeBack("Team5v5");
    ASSERT_FALSE(HasFatalFailure());
    endMatch();
    EXPECT_TRUE(visit.untilTop(UI_Team5V5Over));
    // Once the result is shown, the stored team has to be gone, or the next start would ask for a
    // match that is over.
    EXPECT_EQ(NativeDataManager::Instance()->get5V5PairData(), "");
}

TEST_F(TeamTest, ALinkLostAfterTheEndLeadsToTheResult) {
    fight();
    endMatch();
    // The end must have reached the cache before the frames fail. Were the link cut first, this
    // would be a match lost midway and not one already decided.
    ASSERT_TRUE(visit.until([] { return NetDataCache::Instance()->getTimeTriaEnd() == NetDataCache::isOver; }));
    server.fault("frame", "last");
    EXPECT_TRUE(visit.untilTop(UI_Team5V5Over));
}

TEST_F(TeamTest, TheFirstKillPutsAPlayerOnTheBoard) {
    fight();
    set(match.entityId, {{"kills", 1}});
    EXPECT_TRUE(visit.until([] {
        // The row may not exist yet while the board is still empty, so a missing widget counts as
        // not yet and not as a failure.
        const Object* name = findWidget("rank5v5/rows/own/name");
        return name && name->get<Label>()->text() == "Bo";
    }));
}

TEST_F(TeamTest, APauseTouchesNeitherTheLastScoreNorItsReward) {
    // A score set beforehand makes a change visible: if going away or coming back stored the
    // running match's score, 850 would be overwritten.
    profile().setFinalScore(850);
    fight();
    for (const bool isAway : {true, false}) visit.game.world().pause(isAway);
    EXPECT_EQ(profile().getFinalScore(), 850);
    EXPECT_FALSE(NativeDataManager::Instance()->getIsRewardOwed()) << "matches between teams have none";
}

TEST_F(TeamTest, TheResultCountsTheLastKillsEvenIfTheirFrameWasNotShownYet) {
    fight();
    NativeDataManager::Instance()->SetGiftBoxCountsDay(0);
    // With the server's frames stopped, the ranking put in by hand below stays the latest one.
    // Otherwise a real frame without the 70 kills could replace it.
    server.fault("frame", "missing", often);
    visit.pass(0.2);  // lets frames already on their way arrive
    const auto last = std::make_shared<HerosList>();
    last->timestamp = match.serverTime;
    last->ranks = std::make_shared<const std::vector<ScoreData>>(1, ScoreData{.eid = match.entityId, .killed = 70});
    NetDataCache::Instance()->InsertNetData(last);
    // Follows the insertion at once, with no time passed in between, so the game has had no chance
    // to show that ranking. The 70 kills can reach the outcome only from the cache.
    MatchEnd::Instance()->over(GameConfigs::GameOverType::GameOver);
    EXPECT_EQ(Outcome::last().own.killed, 70);
    EXPECT_TRUE(visit.untilTop(UI_Team5V5Over));
}

TEST_F(TeamTest, AFriendWhoLeavesStaysInTheResultAndNothingLeadsBack) {
    fight();
    server.fault("frame", "missing", often);
    visit.pass(0.2);
    const ScoreData own{.eid = match.entityId, .name = "Bo", .killed = 3};
    // Picks an id that differs from the player's own: 2 if that is 1, otherwise 1.
    const std::int64_t next = match.entityId == 1 ? 2 : 1;
    tell({own, {.eid = next, .name = "Ada", .killed = 5}});
    // The second ranking lacks Ada, as after she has left. Her 5 kills against the player's 3 must
    // still count, which makes the player second in the team.
    tell({own});
    // Ends the match through the cache and not with endMatch(), which would set the gift box count
    // to zero and so skip the box that is examined here.
    NetDataCache::Instance()->setTimeTriaEnd(NetDataCache::isOver);
    ASSERT_TRUE(visit.untilTop(UI_GIFT_BOX));
    EXPECT_EQ(NativeDataManager::Instance()->get5V5PairData(), "") << "the game may be killed here";
    auto& box = *UIManager::find<GiftBoxPanelManager>(UI_GIFT_BOX);
    // The reward is not there as soon as the box opens, so the exact sum is compared after it has
    // become positive.
    ASSERT_TRUE(visit.until([&] { return box.finalReward > 0; }));
    EXPECT_EQ(box.finalReward, 55) << "a victory, and the second of the team";
    box.OnCloseClick();
    ASSERT_TRUE(visit.untilTop(UI_Team5V5Over));
    EXPECT_TRUE(visit.until([] { return findText("Ada"); })) << "her card is there";
}

TEST_F(TeamTest, WhoIsLeftAloneByAPartyMayEndTheMatch) {
    makeParty();
    TeamManager::Instance()->startTeamBattle(false);
    ASSERT_TRUE(untilFighting());
    // With the count at zero no gift box comes up, and leaving leads straight to the party's
    // result.
    NativeDataManager::Instance()->SetGiftBoxCountsDay(0);
    ASSERT_TRUE(visit.until([] { return findWidget("wayOut/quit"); }));
    press("wayOut/quit");
    press("question/leave");
    EXPECT_TRUE(visit.untilTop(UI_RoomOver));
}

/// A server may keep the hero, and then the same match goes on.
TEST_F(TeamTest, WhoComesBackToAPartyIsPaidForALevelOnce) {
    makeParty();
    // The code is kept now because the player will be out of the party when it is typed in again.
    const std::string code = TeamManager::Instance()->TeamId();
    TeamManager::Instance()->startTeamBattle(false);
    ASSERT_TRUE(untilFighting());
    const auto entity = match.entityId;
    server.fault("frame", "last");
    press("Cancel_button");
    meet();
    press("join/input");
    // Typing goes to whatever has the focus, so the field has to be pressed first.
    visit.game.part<Touches>().focus()->type(code);
    press("join/enter");
    ASSERT_TRUE(untilFighting());
    EXPECT_EQ(match.entityId, entity);
    EXPECT_EQ(Outcome::last().paidBefore, 0) << "there was no result";

    ASSERT_TRUE(visit.until([] { return findWidget("wayOut/quit"); }));
    // Request 19 takes a hero out of a room. Refused, it leaves the hero there, so playing again
    // leads to the same entity, and the 6 already paid for level 3 must be known, or they would be
    // paid twice.
    server.fault(19, "refused");
    press("wayOut/quit");
    press("question/leave");
    press("scaleContainer/take");
    press("buttons/again");
    ASSERT_TRUE(untilFighting());
    EXPECT_EQ(match.entityId, entity);
    EXPECT_EQ(Outcome::last().paidBefore, 6) << "for level 3";
}

TEST_F(TeamTest, AQuitWhenTheTimeIsUpDoesNotEndTheNextMatch) {
    makeParty();
    TeamManager::Instance()->startTeamBattle(false);
    ASSERT_TRUE(untilFighting());
    ASSERT_TRUE(visit.until([] { return findWidget("wayOut/quit"); }));
    server.fault(61, "held");  // what the day still allows: until then, the arena stays in view
    // The request to leave gets no answer, so the first match's wait for it may still be running
    // when the next match begins.
    server.fault(19, "missing");
    MatchEnd::Instance()->over(GameConfigs::GameOverType::GameOver);
    press("wayOut/quit");
    press("question/leave");
    server.release(61);
    press("scaleContainer/take");
    press("buttons/again");
    ASSERT_TRUE(untilFighting());
    // Runs one longer than the longest wait of a settlement. A deadline left over from the first
    // match would have struck by then and thrown the player out of this one.
    visit.pass(Settlement::longestWait + 1);
    EXPECT_TRUE(match.isInRoom());
}

TEST_F(TeamTest, ATeamCreatedTooLateIsLeft) {
    server.fault(30, "held");
    Entrance::find("Team5v5")->start();
    // The request for a team has to be on its way before the player turns to the party, or there
    // would be no late answer to deal with.
    ASSERT_TRUE(visit.until([&] { return server.asked(30) > 0; }));
    makeParty();
    server.release(30);
    // Request 32 changes who is in a team. Seeing it shows that the game gives up the team that
    // arrived too late and does not just ignore it.
    ASSERT_TRUE(visit.until([&] { return server.asked(32) > 0; }));
    ASSERT_TRUE(visit.untilAnswered());
    EXPECT_EQ(NativeDataManager::Instance()->get5V5PairData(), "") << "it would open at the next start";
    EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Team);
}

/// Bea has a team, and invites the player.
struct InvitedTest : TeamTest {
    int bea = 0;
    std::string hers;

    // Runs after the base has been built, so server and game are already there. Bea registers
    // first, since makeTeam() sends the id that she gets here.
    InvitedTest() {
        bea = askAs<int>(-1, 10, R"({"userId":-1,"hardid":"bea","oldHardid":"","nickName":"Bea"})");
        makeTeam();
    }
    // Overwrites the id of her former team. A test that still needs the old one has to copy it
    // before calling this again.
    void makeTeam() {
        const std::string room = R"({"userId":)" + std::to_string(bea) + R"(,"roomType":2,"skinId":1})";
        hers = askAs<Team5v5Data>(bea, 30, room).teamId;
    }
    template <class Data>
    Data askAs(int user, int request, std::string_view content) {
        // Goes to the server directly, past the game's screens. The content is percent-encoded
        // because JSON holds quotes and braces, which a query cannot carry as they are. Request 30
        // for user 7 ends in "&key=30&protocolVer=27&user=7&checkout=1".
        const auto answer =
            askUrl<Data>(NetConfig::shared().HttpUrl + "/vantra/operation?content=" + percentEncoded(content) +
                         filled("&key={0}&protocolVer=27&user={1}&checkout=1", request, user));
        // EXPECT and not ASSERT, because a function that returns a value cannot use ASSERT.
        // Waiting through the visit keeps the game running while the answer is on its way.
        EXPECT_TRUE(visit.until([&] { return answer.await_ready(); }));
        return answer.await_resume().data.value();
    }
    // Joins the two ids with an underscore: user 5 with team 9 gives "5_9".
    void invite() const { visit.phone.tell("openInvite", std::to_string(bea) + "_" + hers); }
    void expectWithHer() {
        ASSERT_TRUE(visit.untilTop(UI_Team5V5Panel));
        // Reaching the room is not enough. A late answer could still open another screen or change
        // the team, so both are checked after some time has passed.
        visit.pass(3);
        EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Team5V5Panel);
        EXPECT_EQ(team.TeamId(), hers);
    }
    /// Plays a match in her team, up to its result.
    void playWithHer() {
        invite();
        ASSERT_TRUE(visit.untilTop(UI_Team5V5Panel));
        // Bea starts the match, and only once the player's room is open. Sooner, she might begin
        // without the player.
        askAs<bool>(bea, 36, R"({"userId":)" + std::to_string(bea) + R"(,"teamId":")" + hers + R"("})");
        ASSERT_TRUE(untilFighting());
        endMatch();
        ASSERT_TRUE(visit.untilTop(UI_Team5V5Over));
    }
    /// Plays a match with a friend, up to its result. Returns its room.
    int playWithParty() {
        server.setRooms({{"open_time", 10}});
        makeParty();
        server.callFriend("join", profile().UserId());
        TeamManager::Instance()->startTeamBattle(false);
        EXPECT_TRUE(untilFighting());
        // Read before the match ends, so that the caller can tell the next room from this one.
        const int room = match.roomId;
        endMatch();
        EXPECT_TRUE(visit.untilTop(UI_RoomOver));
        return room;
    }
};

TEST_F(InvitedTest, AnInvitationReplacesThePlayersFormerTeam) {
    gather();
    UIManager::goHome();  // leaves the team on the server, as a killed game does
    ASSERT_TRUE(visit.untilAnswered());
    for (const int request : {32, 33}) server.fault(request, "held");
    const std::size_t before = server.asked(32);
    AccountSync::Instance()->syncUserData();
    invite();
    // The join is now waiting at the server. Releasing 33 at this point puts the answer about the
    // old team between the question and the answer of the join, where it could lead the player
    // back.
    ASSERT_TRUE(visit.until([&] { return server.asked(32) > before; }));
    server.release(33);  // asks for the old team, and is answered while the player joins hers
    visit.pass(0.5);
    server.release(32);
    expectWithHer();
}

TEST_F(InvitedTest, WhoFollowsAnInvitationLeavesTheParty) {
    makeParty();
    invite();
    expectWithHer();
    EXPECT_EQ(server.asked(16), 1) << "or the server would keep it open";
}

TEST_F(InvitedTest, APlayerWhoEntersAnotherModeMeanwhileStaysThere) {
    server.setRooms({{"gathers", often}, {"finds_mates", often}});
    for (const auto& [mode, room] :
         {std::pair("TeamBattle", UI_Team), {"BattleRoyale", UI_BattleRoyalePanel}, {"Ranked", UI_QualifyingReady}}) {
        SCOPED_TRACE(mode);
        // Fetches the list anew at each call, as it grows from round to round. The count taken
        // before the invitation is what the two later steps are measured against.
        const auto changes = [&] { return server.seen("what=request&key=32"); };
        const std::size_t before = changes().size();
        server.fault(32, "held");
        invite();
        ASSERT_TRUE(visit.until([&] { return changes().size() == before + 1; }));
        Entrance::find(mode)->start();
        ASSERT_TRUE(visit.until([&, top = room] {
            finger::tap(visit.game, "make");
            return UIManager::GetStackTopUIType() == top;
        }));
        server.release(32);
        // The first new request was the join, the second has to take it back: from a count of 0
        // they are the first and the second, from 2 the third and the fourth. In such requests
        // opType 1 joins a team and 2 leaves it.
        ASSERT_TRUE(visit.until([&] { return changes().size() == before + 2; })) << "Bea waits for ever";
        EXPECT_EQ(changes().back()["content"]["opType"], 2);
        EXPECT_EQ(UIManager::GetStackTopUIType(), room);
        UIManager::goHome();
    }
}

TEST_F(InvitedTest, JoinLeadsOutOfThePlayersOwnTeamButALinkDoesNot) {
    gather();
    const std::string own = team.TeamId();
    invite();
    visit.pass(1);
    EXPECT_EQ(team.TeamId(), own);
    // Carries the same two ids as the link above, so the difference in outcome comes from the way
    // of inviting alone.
    UIManager::open<MessageTipsUIManager>(UI_MessageTips)->invite("Bea", bea, hers);
    visit.pass(0.5);
    for (int tap = 0; tap < 2; ++tap) EXPECT_EQ(finger::tap(visit.game, "accept"), "");
    ASSERT_TRUE(visit.until([&] { return team.TeamId() == hers; }));
    expectWithHer();
}

TEST_F(InvitedTest, WithoutANetworkJoinDoesNotBlameTheServer) {
    visit.phone.online = false;
    // Tried once from the menus and once during an offline match.
    for (const bool isFighting : {false, true}) {
        if (isFighting) Match::Instance()->playOffline(eLow, "Bo");
        UIManager::open<MessageTipsUIManager>(UI_MessageTips)->invite("Bea", bea, hers);
        visit.pass(0.5);
        EXPECT_EQ(finger::tap(visit.game, "accept"), "");
        ASSERT_TRUE(visit.until([&] { return !visit.toasts().empty(); }));
        EXPECT_EQ(visit.toasts(), std::vector{text("no_network_connection"_tid)});
        // The toast has to vanish first, or the second round would take the old one for its own.
        ASSERT_TRUE(visit.until([&] { return visit.toasts().empty(); }));
    }
}

TEST_F(InvitedTest, FriendsMeetInTheirTeamForAnotherMatch) {
    playWithHer();
    Match::Instance()->again();
    expectWithHer();
}

TEST_F(InvitedTest, WhoComesTooLateForTheNextMatchIsToldSo) {
    playWithHer();
    constexpr int isPlaying = -12, unknown = -1;
    // The code -12 has a text of its own, while -1 stands for a refusal with no special meaning
    // and gets the general one.
    for (const auto& [why, told] : {std::pair(isPlaying, text("join_team_start_game_tips"_tid)),
                                    {unknown, text("team_tips_easy_netexception"_tid)}}) {
        server.refuse(32, why);
        Match::Instance()->again();
        ASSERT_TRUE(visit.untilTop(UI_Start));
        // Waits for exactly this text, since the toast of the round before may still be in view
        // when the second one begins.
        EXPECT_TRUE(visit.until([&, &words = told] { return visit.toasts() == std::vector{words}; })) << why;
    }
}

TEST_F(InvitedTest, WhoeverFollowsAnInvitationInVainIsToldSo) {
    constexpr int unknown = -1;
    // The same plain refusal as after a match, but here no match came before it, and the player
    // still has to be told.
    server.refuse(32, unknown);
    invite();
    EXPECT_TRUE(visit.until([] { return Visit::toasts() == std::vector{text("team_tips_easy_netexception"_tid)}; }));
}

TEST_F(InvitedTest, FriendsMeetAgainThoughTheirCaptainBeganRightAfterOneHadCome) {
    gather();
    const std::string own = team.TeamId();
    // Begins after the room is open. From here on the game's own picture of the team is out of
    // date, while the server knows that Bea has joined.
    server.fault(31, "refused", often);  // the captain does not see her come
    const Json joins{{"userId", bea}, {"teamId", own}, {"opType", 1},
                     {"kickUid", 0},  {"skinId", 1},   {"nickname", "Bea"}};
    askAs<Team5v5Data>(bea, 32, joins.dump());
    team.startPair({});
    ASSERT_TRUE(untilFighting());
    endMatch();
    ASSERT_TRUE(visit.untilTop(UI_Team5V5Over));
    Match::Instance()->again();
    ASSERT_TRUE(visit.untilTop(UI_Team5V5Panel));
    EXPECT_EQ(team.TeamId(), own);
}

TEST_F(InvitedTest, AMatchEndsUnlessTheTeamIsSurelyGone) {
    const std::string former = hers;
    // She was alone in that team, so her leaving empties it. The link to it must then not cost the
    // player the running match.
    askAs<bool>(bea, 32, Json{{"userId", bea}, {"teamId", former}, {"opType", 2}, {"kickUid", 0}}.dump());  // leaves it
    makeTeam();
    for (const auto& [link, ends] : {std::pair{former, false}, {hers, true}}) {
        SCOPED_TRACE(link);
        Match::Instance()->playOffline(eLow, "Bo");
        visit.pass(1);
        // A refusal with -21 is no proof here: the player is not yet a member of her team, so the
        // match is given up for the link all the same.
        if (ends) server.refuse(31, -21);  // it may tell only its members about a team
        visit.phone.tell("openInvite", std::to_string(bea) + "_" + link);
        visit.pass(2);
        EXPECT_EQ(!Whereabouts::now().isInGame, ends);
    }
}

TEST_F(InvitedTest, ALinkLeadsOutOfARankedMatch) {
    Entrance::find("Ranked")->start();
    press("right/buttons/start");
    ASSERT_TRUE(untilFighting());
    invite();
    ASSERT_TRUE(visit.until([&] { return !match.isInGame; }));
    EXPECT_FALSE(UIManager::GetUI(UI_GameOver)) << "it would say that the score was 0";
    expectWithHer();
}

TEST_F(InvitedTest, ALinkCountsThoughTheMatchEndsByItselfMeanwhile) {
    Entrance::find("Ranked")->start();
    press("right/buttons/start");
    ASSERT_TRUE(untilFighting());
    for (const int request : {31, 95}) server.fault(request, "held");
    invite();
    closeRoom();
    // Now the link and the end of the match are both waiting for the server. The releases below
    // answer 31 first and 95 afterwards, so the question about her team is settled while the match
    // is still closing.
    ASSERT_TRUE(visit.until([] { return MatchEnd::Instance()->isSettling(); }));
    for (const int request : {31, 95}) {
        visit.pass(0.5);
        server.release(request);
    }
    expectWithHer();
}

/// The last game has ended in a team, so the link waits until the server has said whether that is still there.
TEST(LinkTest, LeadsToTheFriendThoughTheFirstSyncHasFailed) {
    // Each of the two requests is made to fail in a round of its own. A plain TEST fits here,
    // since the fixture would already have a game running before the store could be filled.
    constexpr int registers = 10, syncs = 40;
    for (const int request : {registers, syncs}) {
        SCOPED_TRACE(request);
        const LearntPlayer player;
        const GameServer server;
        // Written before the visit begins, because the game must find the old team as it starts.
        Store(player / "store.db").setText("5V5PairData", R"({"teamId":"7"})");
        server.fault(request, "dropped");
        Visit visit(player, &server);
        ASSERT_TRUE(visit.untilSynced());
        visit.phone.tell("openInvite", server.callFriend("share"));
        visit.pass(3);  // long before the game tries to sync again
        EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Team5V5Panel);
    }
}

TEST_F(InvitedTest, APlayerWhomTheServerHasForgottenIsKnownAgainSoon) {
    server.refuse(32, -13);
    invite();
    // The id has to be seen at -1 first. Otherwise the next wait would be content with the old id,
    // and registering again would go untested.
    ASSERT_TRUE(visit.until([] { return profile().UserId() == -1; }));
    EXPECT_TRUE(visit.until([] { return profile().UserId() > 0; })) << "no gift can be claimed";
}

TEST_F(InvitedTest, APartyThatIsGoneEndsForItsMembers) {
    makeParty();
    // Request 15 is the one that a party's screen keeps asking, so the refusal arrives without the
    // player doing anything.
    server.refuse(15, -21);
    ASSERT_TRUE(visit.untilTop(UI_Start));
    EXPECT_EQ(TeamManager::Instance()->Team_State(), TeamManager::TEAM_STATE_None);
}

TEST_F(InvitedTest, WhoJoinsAPartyAfterItsStartFindsTheOthers) {
    Json party{{"userId", bea}, {"roomType", 2}, {"skinId", 1}, {"groupId", ""}};
    // One object serves two requests: it first creates the party, then takes in the id from the
    // answer, and with three more fields it starts the match. Bea's party is thus already playing
    // when the player joins.
    party["groupId"] = askAs<TeamBaseData>(bea, 15, party.dump()).groupId;
    party.update({{"type", 4}, {"pairType", "4"}, {"isRestart", 0}});
    askAs<record::Unread>(bea, 17, party.dump());
    const auto join = [&] {
        meet();
        press("join/input");
        visit.game.part<Touches>().focus()->type(party["groupId"].get<std::string>());
        press("join/enter");
        return untilFighting();
    };
    EXPECT_TRUE(join());

    const int user = profile().UserId();
    Match::Instance()->resetAndPause();
    UIManager::goHome();
    // Takes the hero out of the room on the player's behalf, after the game itself has gone home.
    // Joining again must therefore make a new hero.
    askAs<record::Unread>(user, 19, Json{{"roomId", match.roomId}, {"eid", match.entityId}, {"uid", user}}.dump());
    // The skin tells the two heroes apart: one that had been kept would still wear the former
    // skin.
    constexpr int another = 13;
    profile().setUnlockSkinId(another, true);
    profile().setSkinId(another);
    EXPECT_TRUE(join()) << "the hero has left the room";
    EXPECT_EQ(hero(match.entityId)["skin"], another);
}

TEST_F(InvitedTest, APartyPlaysOnWithASingleTap) {
    const int room = playWithParty();
    press("buttons/again");
    ASSERT_TRUE(untilFighting());
    // A different room shows that a new match has begun and that the player was not led back into
    // the old one.
    EXPECT_NE(match.roomId, room);
    EXPECT_TRUE(visit.until([] { return NetDataCache::Instance()->getRankList().size() == 2; }))
        << "the friend is gone";

    endMatch();
    ASSERT_TRUE(visit.untilTop(UI_RoomOver));
    server.refuse(17, -21);
    press("buttons/again");
    ASSERT_TRUE(visit.untilTop(UI_Start));
    EXPECT_EQ(Visit::toasts(), std::vector{text("team_tips_easy_jiesan"_tid)}) << "its leader has closed it";
}

TEST_F(InvitedTest, AFriendJoinsAPartyBetweenTwoOfItsMatches) {
    playWithParty();
    const Json join{
        {"userId", bea}, {"roomType", 0}, {"skinId", 1}, {"opType", 1}, {"groupId", TeamManager::Instance()->TeamId()}};
    askAs<TeamBaseData>(bea, 16, join.dump());
    press("buttons/again");
    ASSERT_TRUE(untilFighting());
    // The player, the friend who was there from the start, and Bea, who joined while the result
    // was shown.
    EXPECT_TRUE(visit.until([] { return NetDataCache::Instance()->getRankList().size() == 3; }));
}

TEST_F(InvitedTest, WhoHasGoneHomeIsNotLedIntoThePartysNextMatch) {
    playWithParty();
    server.fault(17, "held");
    press("buttons/again");
    // Makes sure that the start is pending before the player goes home. Its answer then comes in
    // during an offline match and must not turn that into an online one.
    ASSERT_TRUE(visit.until([] { return TeamManager::Instance()->isStarting(); }));
    press("buttons/home");
    Match::Instance()->playOffline(eLow, "Bo");
    server.release(17);
    visit.pass(1);
    EXPECT_FALSE(MatchPlan::now().isOnline);
}

TEST_F(InvitedTest, FriendsAreToldThatTheirPartyGetsNoRoom) {
    makeParty();
    server.callFriend("join", profile().UserId());
    server.fault(17, "refused");
    TeamManager::Instance()->startTeamBattle(false);
    ASSERT_TRUE(visit.untilTop(UI_Start));
    // Without this wait, the last request of this kind could still be an earlier change to the
    // party and not the one that closes it.
    ASSERT_TRUE(visit.untilAnswered());
    const Json last = server.seen("what=request&key=16").back()["content"];
    EXPECT_EQ(last["opType"], 3) << "the party is closed";
}

TEST_F(InvitedTest, AnInvitationAndATapInOneFrameOpenOneTeam) {
    gather();
    UIManager::goHome();  // the old team still exists, and both ask for it
    ASSERT_TRUE(visit.untilAnswered());
    AccountSync::Instance()->syncUserData();
    invite();
    // No time passes between the invitation and this start, so both meet in one frame. Two teams
    // opened one after the other would show as another screen on top after the wait below.
    Entrance::find("Team5v5")->start();
    EXPECT_TRUE(visit.untilTop(UI_Team5V5Panel));
    visit.pass(3);
    EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Team5V5Panel);
}

}  // namespace

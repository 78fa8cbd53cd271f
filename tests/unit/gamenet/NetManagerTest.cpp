/*
 * Drives the network manager frame by frame against a game server and compares what the server saw
 * with what came back. Requests leave through call or postHttpTask, and their answers reach
 * replies through the keep handler. Faults are ordered from the server before the request they are
 * to hit. The battle tests open the socket and then watch the connection state or the paired and
 * playing events of the match.
 */
#include <gtest/gtest.h>

#include "game/core/Day.h"
#include "game/core/GameValues.h"
#include "game/core/KqProcessFlag.h"
#include "game/core/NativeDataManager.h"
#include "game/core/debug/Debugger.h"
#include "game/core/text/JsonObject.h"
#include "game/data/live/CommonHttpManager.h"
#include "game/net/NetUtil.h"
#include "game/net/ProtocolDataManage.h"
#include "game/net/ReportServer.h"
#include "game/net/TempNetData.h"
#include "game/net/battle/NetClassData.h"
#include "game/net/battle/NetDataCache.h"
#include "tests/unit/gamenet/Online.h"

namespace {

// Travels as key 203, the number that the server's counts and the log lines below show.
constexpr auto card = NetConfig::HttpTaskType_New_Player_Card;
// Travels as key 66.
constexpr auto cards = NetConfig::HttpTaskType_WeekCardStateRefresh;

struct NetManagerTest : Online {
    std::string ofPlayer() { return R"({"userId":)" + std::to_string(user()) + "}"; }
    std::string askCard() { return net.call(card, ofPlayer(), keep); }
};

TEST_F(NetManagerTest, TextReachesTheServerEncodedOnce) {
    // These characters break a careless encoding: &, = and # would cut the URL, the quote would
    // end the JSON text, and % and + change when a text is encoded or decoded once too often.
    const std::string name = "A&user=1#\"ü 50% +王";
    JsonObject request;
    request.encode("userId", user())
        .encode("hardid", DeviceHelper::getDeviceId())
        .encode("oldHardid", "")
        .encode("nickName", name);
    const auto url = net.call(NetConfig::HttpTaskType_REGISTER, request.getJsonString(), keep);
    // The returned URL still shows the JSON with its braces and quotes unescaped.
    EXPECT_NE(url.find(R"(content={"userId":)"), std::string::npos);
    EXPECT_TRUE(url.ends_with("&key=10&protocolVer=27&user=" + std::to_string(user()) + "&checkout=1"));

    ASSERT_TRUE(untilReplies(1));
    const auto seen = server.seen("what=request");
    ASSERT_EQ(seen.size(), 1u);
    EXPECT_TRUE(seen[0]["wrong"].is_null()) << seen[0]["wrong"];
    EXPECT_EQ(seen[0]["user"], user());
    EXPECT_EQ(seen[0]["content"]["nickName"], name);
}

TEST_F(NetManagerTest, RequestsBeforeTheStartWaitAndAreNotQueuedTwice) {
    int second = 0;
    askCard();
    // This is the same task with the same content as the request that still waits, so it is
    // dropped together with its handler, and second stays 0.
    net.call(card, ofPlayer(), [&](const NetData&) { ++second; });
    // No frame has run yet, and the first update is what starts the sending.
    EXPECT_TRUE(server.seen("what=request").empty());

    ASSERT_TRUE(untilReplies(1));
    // Twenty more frames give a second answer time to turn up.
    frames(20);
    EXPECT_EQ(replies.size(), 1u);
    EXPECT_EQ(second, 0);
    EXPECT_TRUE(replies[0]._isSuccess);
    EXPECT_EQ(server.asked(203), 1u);
}

TEST_F(NetManagerTest, EveryRequestIsAnsweredOnceWhateverTheReply) {
    struct Case {
        const char* fault;
        bool success;
        int code;
    };
    // The code is the HTTP status, or 0 where no usable reply came about, as for cut and huge. A
    // status of 200 is not yet a success: a body that is half, empty, too deep or no JSON fails
    // with 200. The late case at the end shows that requests still succeed after these failures.
    const Case cases[] = {{"late", true, 200},      {"doubled", true, 200}, {"cut", false, 0},     {"half", false, 200},
                          {"not json", false, 200}, {"500", false, 500},    {"empty", false, 200}, {"huge", false, 0},
                          {"deep", false, 200},     {"late", true, 200}};
    // One update starts the network, so the requests below do not have to wait for it.
    frames(1);
    for (const auto& [fault, success, code] : cases) {
        server.fault(card, fault, 1, 50);
        // Without this, untilReplies(1) would be satisfied by the reply of the round before.
        replies.clear();
        askCard();
        ASSERT_TRUE(untilReplies(1)) << fault;
        EXPECT_EQ(replies[0]._isSuccess, success) << fault;
        EXPECT_EQ(replies[0]._errorCode, code) << fault;
        EXPECT_EQ(replies[0]._data.empty(), !success) << fault;
    }
    // The list was last cleared for the tenth case. A belated second answer, to this request or an
    // earlier one, would make it longer.
    frames(50);
    EXPECT_EQ(replies.size(), 1u);
}

/// The log-in page of a hotel's network has a date, too, and so has the message server. A wrong one would bring the
/// day's rewards again.
TEST_F(NetManagerTest, OnlyTheGameServerTellsTheDate) {
    const int today = Day::Instance()->today(), before = 20000101;
    server.setDate(946'728'000'000);  // noon on the first of January 2000
    // The two faults are used up one after the other, so the first two replies leave the date at
    // today, and the third, a sound one, sets it to 20000101.
    for (const char* fault : {"not json", "500"}) server.fault(card, fault);
    frames(1);
    for (const int date : {today, today, before}) {
        replies.clear();
        askCard();
        ASSERT_TRUE(untilReplies(1));
        EXPECT_EQ(Day::Instance()->today(), date);
    }
    // This server did not get the date above. If its reply counted, the date would leave 20000101.
    const GameServer messages;
    NetConfig::shared().messageServerHttpUrl = messages.http();
    net.call(NetConfig::HttpTaskType_MESSAGE_LIST, ofPlayer(), keep);
    // The last round of the loop left one reply in the list, so this answer is the second and the
    // next one the third.
    ASSERT_TRUE(untilReplies(2));
    EXPECT_EQ(Day::Instance()->today(), before);
    askCard();
    clock.set(2026, 3, 2);  // the phone sleeps for a day before it hears the answer
    ASSERT_TRUE(untilReplies(3));
    // The day that passed between request and answer is added to the date the server told:
    // 20000101 becomes 20000102.
    EXPECT_EQ(Day::Instance()->today(), before + 1);
}

TEST_F(NetManagerTest, AFailingHandlerDoesNotCostOthersTheirReply) {
    FaultCatcher faults;
    // Starts the network. From here on equal requests are no longer merged, so the twenty below
    // get twenty replies.
    net.onUpdate();
    net.call(card, ofPlayer(), [](const NetData&) { throw std::runtime_error("no such hero"); });
    for (int i = 0; i < 20; ++i) askCard();
    ASSERT_TRUE(untilReplies(20));
    EXPECT_NE(faults.all().find("no such hero"), std::string::npos);
    // The error text alone would not tell which request's handler failed, so the key has to be in
    // the report, too.
    EXPECT_NE(faults.all().find("key=203"), std::string::npos);
}

TEST_F(NetManagerTest, WithoutAServerEveryRequestFailsAtOnceAndTheLogSaysWhy) {
    std::string log;
    game.log().listen([&](Log::Level, std::string_view line) { log += line; });
    game.log().turnOn(true);
    Debugger::shared().ifLog = true;
    // With empty addresses there is nothing to connect to: the request fails on the next frame
    // with code 0 instead of waiting for a timeout.
    NetConfig::shared().useServer("", "");
    frames(1);
    askCard();
    frames(1);
    ASSERT_EQ(replies.size(), 1u);
    EXPECT_FALSE(replies[0]._isSuccess);
    EXPECT_NE(log.find("key=203 failed with 0: no server is configured"), std::string::npos) << log;
}

/// Every request gets that page, with another link each time.
TEST_F(NetManagerTest, TheLogShowsTheBeginningOfAHotelsLogInPageOnce) {
    Lines told;
    // This test calls neither turnOn nor sets ifLog, so the line it expects has to reach the
    // listener without them.
    game.log().listen([&](Log::Level, std::string_view line) { told.emplace_back(line); });
    frames(1);
    server.fault(card, "not json", 5);
    for (std::size_t i = 1; i <= 5; ++i) {
        askCard();
        ASSERT_TRUE(untilReplies(i));
    }
    // The five pages differ in their link, so a repeat cannot be recognized by comparing whole
    // pages.
    ASSERT_EQ(told.size(), 1u) << told.back();
    EXPECT_TRUE(told[0].starts_with("the request key=203 failed with 200: <html>")) << told[0];
    // The page is quoted without its line breaks, so that one failure stays one line of the log.
    EXPECT_EQ(told[0].find('\n'), std::string::npos) << told[0];
}

TEST_F(NetManagerTest, StoresTheWeekCardsOfTheServer) {
    std::vector<std::pair<bool, int>> told;
    auto& local = *NativeDataManager::Instance();
    local.setWeekCardAdvance(4);
    server.setAccount(DeviceHelper::getDeviceId(), {{"profile", {{"common", 1}, {"commonRemain", 5}}}});
    auto& common = *CommonHttpManager::Instance();
    const auto ask = [&] {
        common.refreshWeekCardStateRequest([&](bool ok, int code) { told.emplace_back(ok, code); });
    };

    server.fault(cards, "500");
    ask();
    // The server's count alone would be too early: it has seen the request then, but the answer
    // may still be under way. An empty queue means that the failure has been dealt with.
    ASSERT_TRUE(until([&] { return server.asked(66) == 1 && net.getHttpSize() == 0; }));
    frames(1);
    EXPECT_TRUE(told.empty());  // the handler waits for the next answer
    ask();
    ASSERT_TRUE(until([&] { return !told.empty(); }));
    // There is one entry after two asks: the second handler took the place of the one that was
    // left waiting.
    EXPECT_EQ(told, (std::vector{std::pair{true, 0}}));
    EXPECT_EQ(local.getWeekCardCommon(), 1);
    EXPECT_EQ(local.getWeekCardCommonRemain(), 5);

    // The server answers this request, but with a refusal. The handler hears that as false with
    // the server's code, whereas the failed HTTP request above did not reach it at all.
    UserDataManager::Instance()->setUserId(999);  // unknown to the server
    ask();
    ASSERT_TRUE(until([&] { return told.size() == 2; }));
    EXPECT_EQ(told[1], (std::pair{false, -22}));
}

TEST_F(NetManagerTest, TheLedgerCountsUnansweredRequests) {
    frames(1);
    const auto start = clock.unixMilliseconds();
    askCard();
    // The request is counted by the call itself, before a frame has run.
    EXPECT_EQ(ProtocolDataManage::shared().GetAllOnlySendCount(), 1);
    ASSERT_TRUE(untilReplies(1));
    EXPECT_EQ(ProtocolDataManage::shared().GetAllOnlySendCount(), 0);
    const auto times = ProtocolDataManage::shared().listSystem.at(0).check();
    constexpr int ticksPerMillisecond = 10'000;
    // The phone's clock moves with the frames and stands still between the last one and this line,
    // so the times agree to the tick: 50 ms would be 500,000 ticks.
    EXPECT_EQ(times.minTime, (clock.unixMilliseconds() - start) * ticksPerMillisecond);
    // Only one request has been measured, so it is both the shortest and the longest.
    EXPECT_EQ(times.minTime, times.maxTime);

    // Ticks become seconds, rounded up, at 10,000,000 to the second: 2,000,000 is 0.2 s and gives
    // 1, and one tick above two seconds gives 3. Zero and negative times give 0.
    for (const auto& [ticks, seconds] : {std::pair{2'000'000, 1}, {20'000'000, 2}, {20'000'001, 3}, {0, 0}, {-5, 0}})
        EXPECT_EQ(ProtocolDataManage::GetTimeBig(ticks), seconds);
}

TEST_F(NetManagerTest, ABattleIsMeasuredAndSentAsASignedReport) {
    auto& reporter = *ReportServer::Instance();
    Object& hero = game.world().addObject("hero");
    GameValues::Instance()->player = hero;
    hero.transform().setPosition({0.12345f, 1, 0});
    reporter.setFPS(59.996f);
    frames(60);                            // without a battle nothing is measured
    net.patience = std::chrono::hours(1);  // no room sends frames here, and silence must not end it

    net.connectSocket(server.ws() + "/12/345");
    ASSERT_TRUE(until([&] { return net.netState == E_Connent_Success; }));
    // A sample takes eleven frames, and a report 353 samples.
    frames(353 * 11 + 11);
    ASSERT_TRUE(until([&] { return !server.seen("key=10003").empty(); }));
    const auto report = server.seen("key=10003").at(0);
    EXPECT_TRUE(report["wrong"].is_null()) << report["wrong"];
    const auto& list = report["content"]["list"];
    ASSERT_EQ(list.size(), 353u);
    // The hero's x of 0.12345 comes back as a delay of 0.123, and the 59.996 frames per second as
    // 60: both are rounded before they are sent.
    EXPECT_EQ(list[0]["delay"], 0.123);
    EXPECT_EQ(list[0]["fps"], 60);
    EXPECT_EQ(list[0]["net"], "WIFT");
}

TEST_F(NetManagerTest, RequestsAreMeasuredOnlyWhenSwitchedOn) {
    auto& reporter = *ReportServer::Instance();
    // Read once, before the frame below runs. The samples claim a start 500 ms before it, so their
    // delay is 500 plus whatever has passed since, and the last check asks for at least 500.
    const auto now = game.clock().unixMilliseconds();
    const auto sample = [&] { reporter.ReportHttp(ReportHttpTaskType::HttpTaskType_SyncData, 200, now - 500); };
    frames(1);
    KqDebug::shared().TEST_FALSE = true;  // lets reports follow each other at once
    // Taken while the flag is still off, so it must be missing from the report: three samples, two
    // entries.
    sample();
    KqProcessFlag::shared().FLAG_RUN_REPORT = true;
    sample();
    sample();
    ASSERT_TRUE(until([&] { return !server.seen("key=10002").empty(); }));
    const auto report = server.seen("key=10002").at(0);
    EXPECT_TRUE(report["wrong"].is_null()) << report["wrong"];
    EXPECT_EQ(report["content"]["list"].size(), 2u);
    EXPECT_GE(report["content"]["list"][0]["delay"], 500);
}

TEST_F(NetManagerTest, TheBattleSocketReportsWhyItClosed) {
    frames(1);
    net.connectSocket(server.ws() + "/12/345");
    ASSERT_TRUE(until([&] { return net.netState == E_Connent_Success; }));
    net.postWsTask(R"({"roomId":12})", false);
    ASSERT_TRUE(until([&] { return server.seen("what=message").size() == 1; }));
    EXPECT_EQ(server.seen("what=message")[0]["content"]["roomId"], 12);

    net.quitTaskLoop(NetConfig::SocketName);  // the end of a match does not throw the player out
    ASSERT_TRUE(until([&] { return !net.GetSocketState(); }));
    EXPECT_EQ(net.netState, E_Connent_Close);
    EXPECT_FALSE(net.checkOutPlayer());
    // A socket closed on request leaves no reason behind, while a refused one leaves an error.
    EXPECT_EQ(net.takeNetCloseType(), NETClOSETYPE_None);

    server.fault("socket", "refuse");
    net.connectSocket(server.ws() + "/12/345");
    ASSERT_TRUE(until([&] { return net.checkOutPlayer(); }));
    EXPECT_EQ(net.netState, E_Connent_Error);
    EXPECT_EQ(net.takeNetCloseType(), NETClOSETYPE_Error);
    // Taking the reason also resets it, so a loss is told once.
    EXPECT_EQ(net.takeNetCloseType(), NETClOSETYPE_None);

    // The next connection is opened only after the refused one is down.
    ASSERT_TRUE(until([&] { return !net.GetSocketState(); }));
    net.connectSocket(server.ws() + "/13/345");
    // No frame has run since connectSocket, so that call itself has to clear the old verdict.
    EXPECT_FALSE(net.checkOutPlayer()) << "out of the next match for the loss of the last one";
}

TEST_F(NetManagerTest, AMatchBeginsWhenItsSocketOpens) {
    TempNetData& match = *TempNetData::Instance();
    int begun = 0, frames = 0;
    // paired is heard when the socket is open. The call of arrive moves the match on, and playing
    // is heard on the frames after it. Since begun stays at 1, paired has stopped by then.
    net.paired.add(match, [&] {
        ++begun;
        match.arrive();
    });
    net.playing.add(match, [&] { ++frames; });
    match.setOut();
    // The local counter hides the fixture's function of the same name, hence this->.
    this->frames(1);
    EXPECT_EQ(begun, 0);
    net.connectSocket(server.ws() + "/12/345");
    EXPECT_TRUE(until([&] { return frames > 5; }));
    EXPECT_EQ(begun, 1);
}

/// The network worker delivers frames while the game reads earlier ones and sends messages: shared data must withstand
/// that.
TEST_F(NetManagerTest, FramesAreReadWhileMoreArrive) {
    play(eOneUnlimitedRoomNew);
    frames(1);
    const std::string player = std::to_string(user());
    // The URL is written out by hand: the member names carry no quotes, and only the braces are
    // escaped.
    net.postHttpTask(server.http() + "/vantra/operation?content=%7BuserId:" + player +
                         ",w:1280,h:720,roomType:1,skinId:1,pairType:8%7d&key=12&protocolVer=" +
                         std::to_string(NetConfig::httpProtocolVer) + "&user=" + player +
                         "&checkout=1&lang=10&cv=1.0.56&os=android",
                     "", keep);
    ASSERT_TRUE(untilReplies(1));
    // replaceString turns a data member that came as a text into an object, which getHerosList
    // needs.
    const auto reply = record::parse(NetUtil::replaceString(replies[0]._data));
    ASSERT_TRUE(reply && record::member(*reply, "data")) << replies[0]._data;
    const auto room = NetClassData::getHerosList(*record::member(*reply, "data"));
    ASSERT_TRUE(room);
    // The heroes are keyed by entity id, so the player's own is searched by user id. Its key is
    // the id that the socket's address and the frames use.
    const auto own = std::ranges::find(room->heros, user(), [](const auto& one) { return one.second.userId; });
    ASSERT_NE(own, room->heros.end());

    TempNetData& match = *TempNetData::Instance();
    // Set before the socket opens, because the handler below looks for this id from the first
    // frame on.
    match.entityId = own->first;
    match.isInGame = true;
    match.arrive();
    std::size_t heard = 0;
    net.playing.add(match, [&] {
        NetDataCache& cache = *NetDataCache::Instance();
        // Adds one for a frame that lists the own hero and nothing for another.
        for (const auto& frame : cache.GetNetData()) heard += frame->heros.contains(match.entityId);
        const bool isRanked = !cache.getRankList().empty() && cache.getOwnRank().eid == match.entityId;
        const bool isFine = match.serverTime > 0 && !net.isLessStrictNetBad() && net.getDelay() >= 0;
        // Clearing isInGame ends the wait below. It takes more than 30 frames with the own hero, a
        // ranking that knows him, a server time and a link in good order.
        if (heard > 30 && isRanked && isFine) match.isInGame = false;
    });
    net.connectSocket(server.ws() + "/" + std::to_string(room->room->roomId) + "/" + std::to_string(match.entityId));
    EXPECT_TRUE(until([&] { return !match.isInGame; })) << heard << " frames";
    net.leaveSocket();
}

TEST_F(NetManagerTest, TheSocketMayReportWhileTheGameIsTornDown) {
    frames(1);
    TempNetData::Instance()->object().destroy();  // managers are destroyed one after another
    net.connectSocket(server.ws() + "/12/345");
    // Neither the game nor the manager is updated here, so the state has to come from the network
    // worker while the match object is already gone. The wait ends after 10,000 rounds of at least
    // 1 ms.
    for (int i = 0; i < 10'000 && net.netState != E_Connent_Success; ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_EQ(net.netState, E_Connent_Success);
}

TEST_F(NetManagerTest, PausingTheAppHoldsBackRequestsAndTheSocket) {
    frames(1);
    net.connectSocket(server.ws() + "/12/345");
    ASSERT_TRUE(until([&] { return net.netState == E_Connent_Success; }));
    game.world().pause(true);
    // The pause takes effect at once, with no frame in between, and so does its end below.
    EXPECT_FALSE(net.GetSocketState());
    askCard();
    // A hundred frames would be plenty for an answer, so the request is being held back. It is not
    // lost, as it is answered after the pause.
    frames(100);
    EXPECT_TRUE(replies.empty());
    game.world().pause(false);
    EXPECT_TRUE(net.GetSocketState());
    EXPECT_TRUE(untilReplies(1));
}

}  // namespace

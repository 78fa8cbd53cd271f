/*
 * Checks the bridge under the conditions of a running app: calls from the test's thread while a
 * worker thread pumps, loops that come and go, and callbacks that call back into the bridge. The
 * fixture counts answers by request id. Tests that post through it end with quit, which stops the
 * worker, closes the bridge and expects a count of one for each id.
 */
#include "engine/net/NetSDKBridge.h"

#include <gtest/gtest.h>
#include <malloc.h>

#include <set>

#include "engine/net/Libraries.h"
#include "tests/server/GameServer.h"
#include "tests/unit/net/Heard.h"
#include "tests/unit/net/Peer.h"

using namespace std::chrono_literals;

/// The bridge as the game uses it: a worker pumps it all the time, while the test calls it from its own thread.
struct NetSDKBridgeTest : testing::Test {
    const Peer& peer = Peer::get();
    Heard heard;
    std::mutex lock;  // guards the answers
    std::map<std::string, int> answers;
    NetSDKBridge bridge{{.unixTime = [] { return Heard::now; }}};
    // Declared last and so destroyed first: its destructor stops and joins the thread before the
    // bridge that it pumps goes away.
    std::jthread worker;

    NetSDKBridgeTest() {
        bridge.start("test");
        makeHttpLoop("http");
        bridge.createTaskLoop("OT_BridgeWsTaskLoop", "socket");
        bridge.setWsCallBackListener("socket", &heard);
        bridge.setWsUrl("socket", peer.ws("talk"));
        worker = std::jthread([this](const std::stop_token& ended) {
            while (!ended.stop_requested()) {
                bridge.updatehttp();
                bridge.updateweb();
                std::this_thread::sleep_for(1ms);
            }
        });
    }
    void makeHttpLoop(const std::string& name) {
        bridge.createTaskLoop("OT_ActiveHttpTaskLoop", name);
        bridge.runTaskLoop(name);
    }
    void post(const std::string& loop, const std::string& path = "/echo", std::function<void()> then = {}) {
        const auto id = bridge.postHttpTask(loop, HTTP_GET, peer.http(path), "", [=, this](const HttpResponse& answer) {
            // Called before the lock is taken, since it may post again, and post takes the same
            // lock.
            if (then) then();
            std::scoped_lock hold(lock);
            ++answers[answer.szReqTaskGuid];
        });
        std::scoped_lock hold(lock);
        // The worker may have answered before the id was known here, so an existing count is kept.
        // A request without an answer stays at 0 and is found by quit.
        answers.try_emplace(id);
    }
    /// Ends the app. By then every request must have been answered exactly once.
    void quit() {
        worker = {};
        // With the worker gone, the answers still due must come during this call.
        bridge.onApplicationQuit();
        for (const auto& [id, count] : answers) EXPECT_EQ(count, 1) << "request " << id;
    }
};

TEST_F(NetSDKBridgeTest, EveryRequestIsAnsweredOnceWhateverHappensToItsLoop) {
    for (int round = 0; round < 1'000; ++round) {
        makeHttpLoop("passing");
        for (const char* loop : {"http", "passing", "nowhere"}) post(loop);
        if (round % 3 == 0) bridge.clearTaskQueueCache("http");
        bridge.destroyTaskLoop("passing");
        bridge.onApplicationPause(round % 2 == 0);
        bridge.runTaskLoop("socket");
        bridge.postWsTask("socket", "hello", true);
        if (round % 5 == 0) bridge.quitTaskLoop("socket");
    }
    // This request is still open at quit, and its callback posts another, which must be answered
    // too. With three posts in each of 1,000 rounds that makes 3,002.
    post("http", "/fault/missing", [&] { post("http"); });
    quit();
    EXPECT_EQ(answers.size(), 3'002u);
    EXPECT_EQ(heard.events.back(), "self");
}

TEST_F(NetSDKBridgeTest, CallbacksMayCallTheBridge) {
    // Set before the loop runs, because from then on the worker uses it.
    heard.then = [&] {
        bridge.clearTaskQueueCache("socket");
        bridge.quitTaskLoop("socket");
    };
    bridge.runTaskLoop("socket");
    post("http", "/echo", [&] {
        bridge.destroyTaskLoop("http");
        post("http");
    });
    EXPECT_TRUE(until([&] { return !bridge.taskloopIsActive("http") && !bridge.taskloopIsActive("socket"); }));
    quit();
    EXPECT_EQ(answers.size(), 2u);
    EXPECT_EQ(heard.events, (std::vector<std::string>{"open 0", "self"}));
}

TEST_F(NetSDKBridgeTest, MeasuresOneServerAndReportsItToAnother) {
    // The first address is measured; the second gets the delay and the token, whose ampersand must
    // be escaped to stay part of the value.
    bridge.networkChect(peer.http("/echo"), peer.http("/report"), "a&b");
    EXPECT_TRUE(peer.hasSeen("report delay="));
    EXPECT_TRUE(peer.hasSeen("&token=a%26b"));
}

TEST_F(NetSDKBridgeTest, TenThousandRequestsAreAnsweredOnceEachAndLeaveNothingBehind) {
    constexpr int all = 10'000, atATime = 100;
    const GameServer server;
    std::vector<int> counts(all), users(all);  // every device gets an account of its own
    std::atomic<int> answered = 0;
    const auto registerDevices = [&](int first, int last) {
        for (int i = first; i < last; ++i) {
            // Holds the next request back until fewer than 100 are open.
            if (!until([&] { return i - answered < atATime; })) return false;
            const auto device = R"({"oldHardid":"","nickName":"Bob","hardid":")" + std::to_string(i) + "\"}";
            const auto url = server.http() + "/vantra/operation?key=10&protocolVer=27&user=-1&checkout=1&content=";
            bridge.postHttpTask("http", HTTP_POST, url + percentEncoded(device), "",
                                [&, i](const HttpResponse& answer) {
                                    ++counts[i];
                                    if (answer.bSuc) users[i] = GameServer::Json::parse(answer.aContent)["data"];
                                    // Counted last, so that the results of this request are
                                    // written before the test sees it as answered.
                                    ++answered;
                                });
        }
        return until([&] { return answered == last; });
    };
    ASSERT_TRUE(registerDevices(0, 1'000));
    // Measured after 1,000 requests, so that one-time allocations are already included. The 9,000
    // that follow may add less than 32 bytes each, 288,000 in all.
    const auto before = mallinfo2().uordblks;
    ASSERT_TRUE(registerDevices(1'000, all));
    const auto after = mallinfo2().uordblks;
    std::printf("memory in use after 1,000 requests: %zu bytes, after 10,000: %zu\n", before, after);
    EXPECT_LT(after, before + 9'000 * 32) << "each request has left something";
    EXPECT_EQ(std::ranges::count(counts, 1), all);
    EXPECT_EQ(std::set(users.begin(), users.end()).size(), static_cast<std::size_t>(all));
}

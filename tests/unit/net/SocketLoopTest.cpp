/*
 * Drives a SocketLoop against a local peer whose address picks its behaviour, and compares the
 * reported events as lists. Reports come while the loop is pumped, not from inside quit or pause,
 * and a loop that is run again drops what was left to report of the old run. Two limits govern the
 * tests: the time for reaching a server and the time it may stay silent. The fixture also fails a
 * test in which it caught a logged fault.
 */
#include "engine/net/SocketLoop.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <thread>

#include "engine/base/Log.h"
#include "tests/unit/net/Heard.h"
#include "tests/unit/net/Peer.h"
#include "tests/unit/net/SlowNames.h"

using namespace std::chrono_literals;

using Events = std::vector<std::string>;

struct SocketLoopTest : testing::Test {
    const Peer& peer = Peer::get();
    FaultCatcher faults;
    Heard heard;
    SocketLoop loop{"socket", [] { return Heard::now; }};

    SocketLoopTest() {
        loop.setListener(&heard);
        loop.setTimes(1min, 1min);  // longer than any test takes; tests of the limits set shorter ones
    }
    ~SocketLoopTest() override { EXPECT_EQ(faults.all(), ""); }

    void connect(const std::string& url) {
        loop.setUrl(url);
        loop.run();
    }
    /// Waits for these events, and expects no others.
    void expect(const Events& events) {
        pumpUntil(loop, [&] { return heard.events.size() >= events.size(); });
        // Gives surplus events a chance to show up. For an empty list the wait above ends at once,
        // and these pumps are the whole check.
        for (int i = 0; i < 20; ++i) loop.pump();
        EXPECT_EQ(heard.events, events);
        heard.events.clear();
    }
};

TEST_F(SocketLoopTest, CarriesMessagesBothWaysInOrder) {
    connect(peer.ws("talk"));
    expect({"open 0"});
    std::string expected;
    for (int i = 0; i < 100; ++i) {
        // Odd numbers go out as binary, even ones as text; the peer sends both back with the kind
        // in front.
        loop.send(std::to_string(i), i % 2);
        expected += (i % 2 ? "binary " : "text ") + std::to_string(i) + ";";
    }
    EXPECT_TRUE(pumpUntil(loop, [&] { return heard.data.size() >= expected.size(); }));
    EXPECT_EQ(heard.data, expected);
    heard.data.clear();

    loop.send(std::string(300'000, 'x'), false);
    EXPECT_TRUE(pumpUntil(loop, [&] { return !heard.data.empty(); }));
    EXPECT_EQ(heard.data, "text " + std::string(300'000, 'x') + ";");
    loop.quit();
    expect({"self"});
    EXPECT_TRUE(peer.hasSeen("talk 1000")) << "it ended without a goodbye";
}

TEST_F(SocketLoopTest, NoProxyIsAskedForAServerOnThisMachine) {
    const ProxyInTheWay proxy;
    connect(peer.ws("talk"));
    expect({"open 0"});
}

TEST_F(SocketLoopTest, AnEmptyProxyIsNone) {
    const ProxyInTheWay none("");
    connect(peer.ws("talk"));
    expect({"open 0"});
}

TEST_F(SocketLoopTest, HandsOverWholeBinaryMessagesOnly) {
    connect(peer.ws("parts"));
    EXPECT_TRUE(pumpUntil(loop, [&] { return !heard.data.empty(); }));
    // A message handed over in parts would leave a semicolon after each part.
    EXPECT_EQ(heard.data, "one two;");
}

TEST_F(SocketLoopTest, AHopelessAddressFailsAtOnce) {
    // None of these is tried again, so no broken comes before the error. The last address would
    // add a header line of its own to the request if its line break were passed on.
    for (const auto& url : {peer.ws("refuse"), peer.http("/echo"), std::string(), std::string("ws://"),
                            peer.ws("talk") + " HTTP/1.1\r\nX: y"}) {
        SCOPED_TRACE(url);
        connect(url);
        expect({"error"});
        EXPECT_FALSE(loop.isActive());
        loop.quit();
        expect({});
    }
}

TEST_F(SocketLoopTest, AServerThatCannotBeReachedIsGivenUpInTime) {
    loop.setTimes(1s, 1min);
    for (const auto& url :
         {peer.ws("missing"), peer.ws("busy"), std::string("ws://127.0.0.1:1/"), std::string("ws://a.invalid/")}) {
        SCOPED_TRACE(url);
        connect(url);
        EXPECT_TRUE(pumpUntil(loop, [&] { return !loop.isActive(); }));
        // How often the loop tries within its second depends on the machine; that it gives up with
        // one error does not.
        std::erase(heard.events, "broken");
        EXPECT_EQ(heard.events, Events{"error"});
        heard.events.clear();
    }
}

TEST_F(SocketLoopTest, AServerThatIsStillStartingIsAskedAgain) {
    connect(peer.ws("starting"));
    // Before the first success the count is 0 although two attempts failed; after a loss it tells
    // how many attempts the repair took.
    expect({"broken", "broken", "open 0"});
    loop.send("lost", false);
    expect({"broken", "broken", "open 2"});
}

TEST_F(SocketLoopTest, AnAttemptThatNobodyAnswersIsNotTheLast) {
    // The fixture allows a minute for reaching a server, so a single silent attempt needs a
    // shorter limit of its own for the second one to come in time.
    connect(peer.ws("mute_then_talk"));
    expect({"broken", "open 0"});
}

TEST_F(SocketLoopTest, PlayersOfAFallenServerDoNotReturnInTheSameMoment) {
    std::array<Heard, 8> players;
    std::deque<SocketLoop> loops;
    for (Heard& player : players) {
        SocketLoop& one = loops.emplace_back("socket", [] { return Heard::now; });
        one.setListener(&player);
        one.setUrl("ws://127.0.0.1:1/");
        one.run();
    }
    const auto whenReturned = [&](std::size_t count) {
        until([&] {
            for (SocketLoop& one : loops) one.pump();
            // The first event is the failed start; the second comes from the next attempt, and
            // those must be more than 50 ms apart among the eight.
            const auto hasReturned = [](const Heard& player) { return player.events.size() > 1; };
            return std::ranges::count_if(players, hasReturned) >= static_cast<std::ptrdiff_t>(count);
        });
        return std::chrono::steady_clock::now();
    };
    const auto first = whenReturned(1);
    EXPECT_GT(whenReturned(players.size()) - first, 50ms);
}

TEST_F(SocketLoopTest, AQuitIsReportedExactlyOnceAsClosedBySelf) {
    loop.quit();
    expect({});
    for (const auto& url : {peer.ws("talk"), peer.ws("missing"), "ws://" + std::string(slowName) + "/"}) {
        SCOPED_TRACE(url);
        connect(url);
        for (int i = 0; i < 50; ++i) loop.pump();
        loop.quit();
        loop.quit();
        // Removes what the pumps above reported, which may differ from address to address; the
        // report of the quit is still to come.
        heard.events.clear();
        const auto begin = std::chrono::steady_clock::now();
        loop.pump();
        EXPECT_LT(std::chrono::steady_clock::now() - begin, slowLookup / 2);
        expect({"self"});
    }
    connect(peer.ws("talk"));
    loop.quit();  // before any pump
    expect({"self"});
}

TEST_F(SocketLoopTest, ANewRunGetsNoEventsOfTheOldOne) {
    connect(peer.ws("talk"));
    expect({"open 0"});
    loop.quit();
    // Running again before a pump discards the unreported self of the first run.
    loop.run();
    expect({"open 0"});
    loop.run();
    expect({"open 0"});
    heard.then = [&] { loop.run(); };
    loop.quit();
    expect({"self", "open 0"});
}

TEST_F(SocketLoopTest, RestoresABrokenConnectionAndSendsWaitingMessages) {
    connect(peer.ws("cut_then_talk"));
    expect({"open 0"});
    // This message makes the peer cut the connection. It is not repeated on the new one: only kept
    // comes back.
    loop.send("lost", false);
    expect({"broken", "open 1"});
    loop.send("kept", false);
    EXPECT_TRUE(pumpUntil(loop, [&] { return !heard.data.empty(); }));
    EXPECT_EQ(heard.data, "text kept;");
}

TEST_F(SocketLoopTest, ReportsAConnectionThatCannotBeRestored) {
    struct Case {
        std::string kind;
        bool mend;
        Events events;
    };
    // A close by the server is final and does not ask the listener. A cut does ask, and the
    // connection is lost when the listener declines or the repair is refused. The limit of 4194304
    // is 4 times 1024 times 1024.
    const std::vector<Case> cases{
        {"close", true, {"lost: closed by the server"}},
        {"cut", false, {"broken", "lost: the connection was lost"}},
        {"cut_then_refuse", true, {"broken", "lost: the connection was lost"}},
        {"huge", true, {"lost: a message was longer than 4194304 bytes"}},
    };
    for (const auto& [kind, mend, events] : cases) {
        SCOPED_TRACE(kind);
        heard.mend = mend;
        connect(peer.ws(kind));
        if (kind != "huge") {
            expect({"open 0"});
            loop.send("now", false);
        } else {
            // The oversized message can follow the opening at once, so the extra pumps of expect
            // might already bring the next event.
            EXPECT_TRUE(pumpUntil(loop, [&] { return heard.events == Events{"open 0"}; }));
            heard.events.clear();
        }
        expect(events);
        EXPECT_FALSE(loop.isActive());
        loop.quit();
        loop.clear();
        expect({});
    }
    heard.mend = false;
    connect(peer.ws("cut"));
    expect({"open 0"});
    loop.send("now", false);
    expect({"broken", "lost: the connection was lost"});
    loop.run();  // to the same address
    expect({"open 0"});
}

TEST_F(SocketLoopTest, ReceivesTheLastMessageOfAServerThatHasStoppedReading) {
    connect(peer.ws("leave"));
    expect({"open 0"});
    loop.send("now", false);
    loop.pump();
    // After this the peer has dealt with the message and stopped reading, so the next send may
    // fail while its last message is still unread here.
    peer.takeTurn();
    loop.send("too late", false);
    expect({"lost: closed by the server"});
    EXPECT_EQ(heard.data, "last;");
}

TEST_F(SocketLoopTest, AServerThatKeepsDroppingTheConnectionIsGivenUp) {
    loop.setTimes(2s, 1min);
    connect(peer.ws("cut"));
    pumpUntil(loop, [&] {
        // The peer cuts the connection when a message comes, so a new one is sent whenever the
        // queue is empty. The reconnections succeed, yet they must not keep the loop going past
        // its limit.
        if (loop.size() == 0) loop.send("drop me", false);
        return !loop.isActive();
    });
    EXPECT_EQ(heard.events.back(), "lost: the connection was lost");
    EXPECT_LT(heard.events.size(), 20u);
}

TEST_F(SocketLoopTest, ASilentServerTimesOutAndAQuietOneDoesNot) {
    heard.mend = false;
    loop.setTimes(1min, 1s);
    connect(peer.ws("silence"));
    expect({"open 0", "broken", "time-out"});
    connect(peer.ws("talk"));
    expect({"open 0"});
    // Two seconds without a message are twice the limit for silence, yet the connection has to
    // stay.
    for (int i = 0; i < 20; ++i) {  // the server gets its turn each time, however slow the machine
        std::this_thread::sleep_for(100ms);
        peer.takeTurn();
        loop.pump();
    }
    expect({});
}

TEST_F(SocketLoopTest, ReportsWhenMessagesPileUp) {
    connect(peer.ws("deaf?times=10"));
    expect({"open 0"});
    const std::string large(1 << 20, 'x');
    // Eight messages of a megabyte are more than the system takes while the peer is not reading,
    // so the rest piles up; each report must come once.
    for (int i = 0; i < 30; ++i) loop.send(i < 8 ? large : "small", false);  // the system buffers some megabytes
    expect({"rise", "max", "drop"});
    EXPECT_TRUE(pumpUntil(loop, [&] { return loop.size() == 0; }));
}

TEST_F(SocketLoopTest, APauseClosesTheSocketAndAResumeOpensItAgain) {
    connect(peer.ws("talk"));
    expect({"open 0"});
    loop.pause();
    expect({"pause"});
    EXPECT_FALSE(loop.isActive());
    loop.resume();
    expect({"open 0"});
    loop.send("hello", false);
    EXPECT_TRUE(pumpUntil(loop, [&] { return !heard.data.empty(); }));
    loop.pause();  // the whole app sleeps for longer than the server may be silent, and nobody pumps
    loop.setTimes(1min, 300ms);
    std::this_thread::sleep_for(350ms);
    loop.resume();
    // Nothing was pumped between pause and resume, so neither is reported, and the 350 ms of sleep
    // do not count as silence of the server.
    loop.pump();
    EXPECT_EQ(heard.events, Events{});
    loop.setTimes(1min, 1min);
    loop.pause();
    loop.quit();
    expect({"self"});
    connect(peer.ws("missing"));
    loop.pump();
    // Without an open connection a pause is reported as a cancelled attempt.
    loop.pause();
    expect({"cancel"});
}

TEST_F(SocketLoopTest, AcceptsOnlyCertificatesOfTrustedAuthoritiesForThatHost) {
    // Catches the expected fault here, so that the fixture's own catcher stays empty.
    const FaultCatcher refusals;
    connect(peer.wss("talk"));
    expect({"error"});
    EXPECT_NE(refusals.all().find("self-signed certificate"), std::string::npos);
    setenv("SSL_CERT_FILE", peer.certificate().c_str(), 1);
    SocketLoop trusting("socket", [] { return Heard::now; });
    trusting.setListener(&heard);
    trusting.setUrl(peer.wss("talk"));
    trusting.run();
    EXPECT_TRUE(pumpUntil(trusting, [&] { return !heard.events.empty(); }));
    // The same certificate does not cover this host, so trusting its issuer is not enough.
    trusting.setUrl(peer.wss("talk", "127.0.0.1"));
    trusting.run();
    EXPECT_TRUE(pumpUntil(trusting, [&] { return heard.events.size() == 2; }));
    unsetenv("SSL_CERT_FILE");
    EXPECT_EQ(heard.events, (Events{"open 0", "error"}));
}

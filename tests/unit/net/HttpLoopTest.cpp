/*
 * Drives an HttpLoop against a local peer that misbehaves on demand, and checks replies,
 * connection use, time limits and certificates. Requests are queued with send and their callbacks
 * run while the loop is pumped, so the tests pump until an answer has come. The rule behind many
 * of the tests is that a request gets exactly one answer, whether it succeeds, fails, or its loop
 * is paused, cleared or closed.
 */
#include "engine/net/HttpLoop.h"

#include <gtest/gtest.h>

#include <optional>

#include "engine/net/OpenMark.h"
#include "tests/server/GameServer.h"
#include "tests/unit/net/Peer.h"
#include "tests/unit/net/SlowNames.h"

using namespace std::chrono_literals;
using Method = HttpLoop::Method;

struct HttpLoopTest : testing::Test {
    HttpLoop loop;
    const Peer& peer = Peer::get();

    HttpLoopTest() { loop.run(); }

    HttpLoop::Reply ask(HttpLoop::Request request) { return ask(std::move(request), loop); }
    static HttpLoop::Reply ask(HttpLoop::Request request, HttpLoop& loop) {
        std::optional<HttpLoop::Reply> reply;
        loop.send(std::move(request), [&](HttpLoop::Reply answer) {
            EXPECT_FALSE(reply) << "answered twice";
            reply = std::move(answer);
        });
        EXPECT_TRUE(pumpUntil(loop, [&] { return reply.has_value(); }));
        return reply.value_or(HttpLoop::Reply{});
    }
};

TEST_F(HttpLoopTest, SendsEachMethodAndReadsTheReply) {
    const auto url = peer.http("/echo?a=%26");
    // The escaped ampersand has to reach the server as it was written, neither decoded nor escaped
    // again.
    EXPECT_EQ(ask({.url = url}).body, "GET a=%26 ");
    EXPECT_EQ(ask({Method::post, url, "x=1"}).body, "POST a=%26 x=1");
    EXPECT_EQ(ask({Method::post, url}).body, "POST a=%26 ");
    EXPECT_EQ(ask({Method::put, url, "x=2"}).body, "PUT a=%26 x=2");
    const auto removed = ask({Method::remove, url});
    EXPECT_EQ(removed.body, "DELETE a=%26 ");
    EXPECT_TRUE(removed.ok);
    EXPECT_EQ(removed.status, 200);
}

TEST_F(HttpLoopTest, OnlyAWholeReplyWithAGoodStatusIsASuccess) {
    struct Case {
        HttpLoop::Request request;
        int status;
        std::string body;
    };
    // Where no whole reply arrives, the status is 0 and the body empty, even if a part of the
    // reply had come. The redirect counts as a failure here because its request does not set
    // redirects.
    const std::vector<Case> cases{
        {{.url = peer.http("/status/404")}, 404, "the body"},
        {{.url = peer.http("/status/500")}, 500, "the body"},
        {{.url = peer.http("/status/302")}, 302, "the body"},
        {{.url = peer.http("/fault/cut")}, 0, ""},
        {{.url = peer.http("/fault/dropped")}, 0, ""},
        {{.url = peer.http("/fault/huge")}, 0, ""},
        {{.url = peer.http("/fault/missing"), .time = 100ms}, 0, ""},
        {{.url = peer.http("/fault/late?ms=5000"), .time = 100ms}, 0, ""},
        {{.url = "http://127.0.0.1:1/"}, 0, ""},
        {{.url = "http://no.such.host.invalid/", .time = 5s}, 0, ""},
        {{.url = "file:///etc/passwd"}, 0, ""},
        {{.url = "/vantra/operation"}, 0, ""},
        {{.url = ""}, 0, ""},
    };
    for (const auto& [request, status, body] : cases) {
        const auto reply = ask(request);
        EXPECT_FALSE(reply.ok) << request.url;
        EXPECT_EQ(reply.status, status) << request.url;
        EXPECT_EQ(reply.body, body) << request.url;
        EXPECT_FALSE(reply.error.empty()) << request.url;
    }
    EXPECT_TRUE(ask({.url = peer.http("/status/204")}).ok);
    EXPECT_EQ(ask({.url = peer.http("/status/302"), .redirects = 1}).body, "GET moved ");
    EXPECT_FALSE(OpenMark::any());
}

TEST_F(HttpLoopTest, AStrayReplyIsNotTakenForTheNextOne) {
    for (int i = 0; i < 20; ++i) {
        // The peer answers this request twice, in even rounds with the second reply 10 ms later.
        // If the loop took that reply for the answer to the next request, the text there would be
        // the code and not next.
        const bool late = i % 2 == 0;
        EXPECT_EQ(ask({.url = peer.http(late ? "/fault/doubled?ms=10" : "/fault/doubled")}).body, R"({"code":0})");
        EXPECT_EQ(ask({.url = peer.http("/fault/late?ms=30&text=next")}).body, "next");
    }
}

TEST_F(HttpLoopTest, ARequestThatTheServerReadIsNotSentAgain) {
    const GameServer server;
    const auto buy = server.http() + "/vantra/operation?content=%7B%22shopId%22:1,%22num%22:1%7D" +
                     "&key=217&protocolVer=27&user=1&checkout=1";
    constexpr std::size_t purchases = 20;
    for (std::size_t i = 0; i < purchases; ++i) {
        EXPECT_TRUE(ask({Method::post, buy}).ok);
        // The fault spoils one request: the first purchase of the next round succeeds again.
        server.fault(217, "dropped");
        EXPECT_FALSE(ask({Method::post, buy}).ok);
    }
    // Two purchases a round make 40. A request that was silently repeated after the connection
    // dropped would raise the count and buy twice.
    EXPECT_EQ(server.asked(217), 2 * purchases);
}

TEST_F(HttpLoopTest, ARepeatedQuestionKeepsItsConnectionUntilAStrayReplyComes) {
    HttpLoop repeated("", true);
    repeated.run();
    const auto connectionOf = [&](HttpLoop& one, const char* question = "/connection") {
        return ask({.url = peer.http(question), .time = 4s}, one).body;
    };
    // A loop made without the second argument does not reuse the connection of the request before.
    EXPECT_NE(connectionOf(loop), connectionOf(loop));
    for (const char* kept : {"/connection", "/fault/late?ms=1500&text=connection"})
        EXPECT_EQ(connectionOf(repeated, kept), connectionOf(repeated, kept)) << kept;
    constexpr const char* doubled = "/fault/doubled?ms=10&text=connection";
    // The stray second reply arrives on the idle connection during the sleep, so the loop has to
    // give that connection up before it asks again.
    const std::string first = connectionOf(repeated, doubled);
    std::this_thread::sleep_for(50ms);  // the second reply has come
    EXPECT_NE(connectionOf(repeated, doubled), first);
    EXPECT_EQ(ask({.url = peer.http("/fault/late?ms=30&text=next")}, repeated).body, "next") << "it comes only now";
    const HttpLoop::Reply last = ask({.url = peer.http("/deafen")}, repeated);
    if (!last.ok) GTEST_SKIP() << "newer kernels deafen connections for root only";
    EXPECT_NE(connectionOf(repeated, "/deafen"), last.body) << "the kept connection has died silently";
}

TEST_F(HttpLoopTest, EveryRequestIsAnsweredOnceWhateverHappensToTheLoop) {
    std::vector<std::string> heard;
    const auto send = [&](const std::string& name, const std::string& path = "/echo", bool first = false) {
        loop.send(
            {.url = peer.http(path)},
            [&heard, name](const HttpLoop::Reply& reply) { heard.push_back(name + (reply.ok ? " ok" : " failed")); },
            first);
    };
    const auto heardAll = [&] { return loop.size() == 0; };
    const auto expect = [&](std::vector<std::string> names) {
        EXPECT_TRUE(pumpUntil(loop, heardAll));
        EXPECT_EQ(heard, names);
        heard.clear();
    };

    send("under way", "/fault/missing");
    // This pump starts the first request; the second is still queued when the loop quits.
    loop.pump();
    send("waiting");
    loop.quit();
    EXPECT_FALSE(loop.isActive());
    send("to a closed loop");
    loop.run();
    send("to the next run");
    // Neither quit nor run calls back: the four answers wait for the next pumps, where the queued
    // requests come first and the one under way after them.
    EXPECT_EQ(loop.size(), 4u);
    expect({"waiting failed", "to a closed loop failed", "under way failed", "to the next run ok"});

    loop.pause();
    send("paused");
    for (int i = 0; i < 20; ++i) loop.pump();
    EXPECT_EQ(loop.size(), 1u);
    loop.resume();
    expect({"paused ok"});

    loop.pause();
    send("cleared");
    // A paused loop starts nothing, but it still answers what was cleared.
    loop.clear();
    expect({"cleared failed"});
    loop.resume();

    // The new request is queued before the loop quits, so it must be answered too, as failed, by
    // the pumping that follows.
    loop.send({.url = peer.http("/echo")}, [&](const HttpLoop::Reply&) {
        send("from inside a reply");
        loop.quit();
    });
    expect({"from inside a reply failed"});
}

TEST_F(HttpLoopTest, PumpingNeverWaitsForAHostName) {
    HttpLoop::Request request{.url = "http://" + std::string(slowName) + "/", .time = 100ms};
    int answers = 0;
    loop.send(request, [&](const HttpLoop::Reply&) { ++answers; });  // runs out of time
    request.time = 10s;
    loop.send(request, [&](const HttpLoop::Reply&) { ++answers; });  // is given up by `quit`
    const auto begin = std::chrono::steady_clock::now();
    // The first request reaches its limit of 100 ms although the name lookup takes 10 s. The
    // second is then answered by a single pump after quit, and both must fit into 5 s.
    EXPECT_TRUE(pumpUntil(loop, [&] { return answers == 1; }));
    loop.quit();
    loop.pump();
    EXPECT_EQ(answers, 2);
    EXPECT_LT(std::chrono::steady_clock::now() - begin, slowLookup / 2);
}

TEST_F(HttpLoopTest, NoProxyIsAskedForAServerOnThisMachine) {
    const ProxyInTheWay proxy;
    EXPECT_TRUE(ask({.url = peer.http("/echo")}).ok);
    // This host is not local, so its request goes to the proxy on port 1. Without this check the
    // line above would pass even if the proxy setting had no effect.
    const auto far = ask({.url = "http://far.invalid/"});
    EXPECT_NE(far.error.find("port 1 "), std::string::npos) << "the proxy was not asked: " << far.error;
}

TEST_F(HttpLoopTest, AcceptsOnlyCertificatesOfTrustedAuthorities) {
    const auto refused = ask({.url = peer.https("/echo")});
    EXPECT_FALSE(refused.ok);
    EXPECT_NE(refused.error.find("certificate"), std::string::npos) << refused.error;

    setenv("SSL_CERT_FILE", peer.certificate().c_str(), 1);
    HttpLoop trusting;
    // The variable is needed only while the loop is being made, so it is taken back before the
    // first request.
    unsetenv("SSL_CERT_FILE");
    trusting.run();
    bool ok = false;
    trusting.send({.url = peer.https("/echo")}, [&](const HttpLoop::Reply& reply) { ok = reply.ok; });
    EXPECT_TRUE(pumpUntil(trusting, [&] { return trusting.size() == 0; }));
    EXPECT_TRUE(ok);
}

/*
 * Checks that a routine can await a web request, and that giving a request up does not hold the
 * caller. Reader turns the reply or its error into text, which the test empties between rounds,
 * since a filled text is its sign that the reply has come.
 */
#include "engine/net/Get.h"

#include <gtest/gtest.h>

#include "engine/object/Component.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"
#include "tests/unit/net/Peer.h"
#include "tests/unit/net/SlowNames.h"

using namespace std::chrono_literals;

struct Reader : Component {
    std::string text;

    // The address is taken by value because the coroutine outlives the expression that made it.
    Routine read(std::string address) {
        Get file(address);
        co_await file;
        text = file.reply().ok ? file.reply().body : file.reply().error;
    }
};

TEST(GetTest, ARoutineAwaitsTheReply) {
    Game game;
    auto& reader = game.world().add<Reader>("reader");
    for (const auto& [path, text] :
         {std::pair{"/status/302", "GET moved "}, {"/status/500", "the server answered with status 500"}}) {
        reader.run(reader.read(Peer::get().http(path)));
        EXPECT_TRUE(until([&] {
            game.step();
            return !reader.text.empty();
        }));
        EXPECT_EQ(std::exchange(reader.text, {}), text);
    }
}

TEST(GetTest, DroppingARequestDoesNotBlock) {
    for (const auto& address : {Peer::get().http("/fault/missing"), "http://" + std::string(slowName) + "/"}) {
        const auto begin = std::chrono::steady_clock::now();
        {
            // Neither address answers soon, so the destructor runs while the request is still
            // open.
            const Get dropped(address);
            std::this_thread::sleep_for(20ms);  // lets the request start
        }
        EXPECT_LT(std::chrono::steady_clock::now() - begin, slowLookup / 2) << address;
    }
}

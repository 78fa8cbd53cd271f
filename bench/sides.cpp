/*
 * Compares three steps and a picture in a 5v5 match with the same for a hero who plays alone
 * against nine. One server serves two test players, of whom only the first asks for a match of two
 * sides. Both rooms must fill before the measuring starts, and both are played in the same rhythm
 * until then. If a room stays short of heroes, the last check fails.
 */
#include <thread>

#include "bench/Bench.h"
#include "bench/Spared.h"
#include "engine/app/App.h"
#include "game/combat/EnemyManager.h"
#include "game/match/online/BattleStartNet.h"
#include "tests/meeting/TestPlayer.h"

/// The same ten heroes on one map, all in sight: once as two teams, and once each on their own. Telling friend from foe
/// should cost little.
void benchSides(Bench& bench) {
    using namespace std::chrono_literals;
    constexpr int map = 12, others = 9, turn = 3, turns = 400;
    const GameServer server;
    GameServer::Json company = GameServer::Json::array();
    // The first pair sets the type for the whole list, so the others need only braces. Nine names
    // and the player make ten heroes.
    for (const auto& [name, skin] : {std::pair("Mika", 4),
                                     {"Topaz", 7},
                                     {"Jumpy", 12},
                                     {"Ortega", 2},
                                     {"Sunny", 11},
                                     {"Nilo", 13},
                                     {"Kimi", 20},
                                     {"Rosa", 117},
                                     {"Bolt", 125}})
        company.push_back({{"name", name}, {"skin", skin}, {"does", "spar"}});
    server.setRooms({{"map", map}, {"spread", 5}, {"company", company}, {"strangers_do", "spar"}, {"open_time", 600}});
    TestPlayer sides(server.http(), 1), alone(server.http(), 2);
    {
        // The block ends this presence before the other player's game is used.
        const Game::Presence there(sides.game());
        sides.game().step();  // the lobby is there, and nobody has pressed anything
        BattleStartNet::Instance()->startOnlineGame({.mode = e5V5Limited, .arena = eHeigh});
    }
    const auto seen = [](TestPlayer& player) {
        const Game::Presence there(player.game());
        // Nine are expected in both rooms, so team mates count here as well as rivals.
        return static_cast<int>(EnemyManager::Instance()->getAllEnemys().size());
    };
    auto next = std::chrono::steady_clock::now();
    // Counts on from the last deadline, so that a slow turn is made up for and three steps keep to
    // 50 ms on average.
    const auto wait = [&next] { std::this_thread::sleep_until(next += 50ms); };
    std::string why;
    const auto show = [&why](TestPlayer& player) {
        return App::open(player.game(), Screen::Kind::offscreen, {1280, 720}, "sides", why);
    };
    const auto sidesScreen = show(sides), aloneScreen = show(alone);
    // Counts as a bar that does not hold, and ends the group before anything is timed.
    if (!sidesScreen || !aloneScreen) return bench.require(false, "a screen: " + why);
    const auto play = [](TestPlayer& player, App& screen) {
        for (int step = 0; step < turn; ++step) player.step();
        screen.draw();
    };
    // Both are played until the slower room is full, so they have taken equally many steps when
    // the comparison begins. It stops after 400 turns in any case.
    for (int i = 0; i < turns && (seen(sides) < others || seen(alone) < others); ++i) {
        wait();
        play(sides, *sidesScreen);
        play(alone, *aloneScreen);
    }
    spareAll(server);
    bench.compare(
        "steps and a picture of two sides, to ten who play alone", 1.2, [&] { play(sides, *sidesScreen); },
        [&] { play(alone, *aloneScreen); }, turns, wait);
    bench.require(seen(sides) == others && seen(alone) == others, "ten heroes in both rooms");
}

#pragma once
#include <chrono>
#include <thread>

#include "engine/object/Game.h"
#include "tests/server/GameServer.h"

/// Plays on until it is so. A game plays faster here than at a player's home, and what it waits for it waits for in its
/// own time: a reply may take ten seconds, a way back five. So no step begins before the server has had its turn, or a
/// busy machine would let the game run ahead of it. The limits only end a test that has failed: a slow machine has as
/// many steps as a fast one.
template <class So>
bool playUntil(Game& game, const GameServer* server, So so) {
    using namespace std::chrono_literals;
    constexpr int longest = 300;  // seconds of the game
    const auto end = std::chrono::steady_clock::now() + 60s;
    const std::uint64_t last = game.steps() + longest * Game::stepsPerSecond;
    while (!so()) {
        if (game.steps() > last && std::chrono::steady_clock::now() > end) return false;
        game.step();
        std::this_thread::sleep_for(1ms);  // the turn of the game's own network worker
        if (server) server->takeTurn();
    }
    return true;
}

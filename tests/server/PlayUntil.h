#pragma once
#include <chrono>
#include <thread>

#include "engine/object/Game.h"
#include "tests/server/GameServer.h"

/// Plays on until the condition holds. A game runs faster here than on a player's phone, and its time-outs count its
/// own seconds: a reply may take ten, a revival five. So each step waits until the server has had its turn; otherwise
/// the game could run ahead of it on a busy machine. The limits only end a test that has failed: a slow machine gets as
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
        std::this_thread::sleep_for(1ms);  // lets the game's own network worker run
        if (server) server->takeTurn();
    }
    return true;
}

/*
 * Compares three steps of a client in a server's room of 40 heroes with three steps of an offline
 * match of nine. The room is filled first, at the pace of the server's reports, and the offline
 * match takes its first step only when the measuring begins. Both head counts are checked at the
 * end, since the bar rests on them.
 */
#include <thread>

#include "bench/Bench.h"
#include "bench/OfflineMatch.h"
#include "bench/Spared.h"
#include "game/combat/AIController.h"
#include "game/combat/EnemyManager.h"
#include "game/hero/Invincibility.h"
#include "tests/meeting/TestPlayer.h"

/// In both matches, a bot plays the player's hero, and everybody runs about and shoots. A server reports on its room
/// twenty times a second, so a turn is three steps.
void benchRoom(Bench& bench) {
    using namespace std::chrono_literals;
    constexpr std::size_t inRoom = 40, atHome = 9;
    const GameServer server;
    // The company is 39 strong because the player is the fortieth hero.
    server.setRooms(
        {{"spread", 20}, {"company", GameServer::Json(inRoom - 1, {{"name", "Al"}, {"skin", 7}, {"does", "spar"}})}});
    TestPlayer player(server.http(), 1);
    OfflineMatch match;
    PlayerEvent::own()->gear<Invincibility>().createWudi(false, 1e6f);
    PlayerEvent::own()->object().add<AIController>();

    constexpr int turn = 3, turns = 400;
    const auto others = [&player] {
        const Game::Presence there(player.game());
        return EnemyManager::Instance()->getAllEnemys().size();
    };
    auto next = std::chrono::steady_clock::now();
    // Each deadline is 50 ms after the last deadline, not after now, so a late turn does not delay
    // the following ones.
    const auto wait = [&next] { std::this_thread::sleep_until(next += 50ms); };
    // Gives up after 400 turns, about 20 seconds; the check for a full room then fails.
    for (int i = 0; i < turns && others() < inRoom - 1; ++i) {
        wait();
        for (int step = 0; step < turn; ++step) player.step();
    }
    spareAll(server);
    // The bar is 40 / 9, about 4.4: a hero online may cost no more than one at home.
    bench.compare(
        "a step with 40 heroes online, to one at home with 9", static_cast<double>(inRoom) / atHome,
        [&] {
            for (int step = 0; step < turn; ++step) player.step();
        },
        [&] {
            for (int step = 0; step < turn; ++step) match.game.step();
        },
        turns, wait);
    bench.require(others() == inRoom - 1, "a full room");
    bench.require(match.game.world().findAll<PlayerEvent>().size() == atHome, "all bots are there");
}

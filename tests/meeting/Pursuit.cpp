/*
 * Matches the living hero copies in each player's game with the living player whose seat they
 * carry, and measures how far apart the two are. watch() hands each pair to compare(), which keeps
 * the last positions in a trace and sums into gaps_; take() turns sums into averages and starts
 * afresh.
 */
#include "tests/meeting/Pursuit.h"

#include <algorithm>

#include "game/combat/EnemyManager.h"
#include "game/hero/look/Look.h"

void Pursuit::watch(Players players) {
    // Built anew at each step, so the trace of a copy that is gone or dead does not linger for a
    // later object at the same address.
    std::map<const PlayerEvent*, Trace> seen;
    for (const auto& viewer : players) {
        const Game::Presence here(viewer->game());
        const int room = viewer->seat().first;
        for (const Object* object : EnemyManager::Instance()->getAllEnemys()) {
            const PlayerEvent& copy = *object->get<PlayerEvent>();
            const auto isIts = [&](const auto& one) { return one->hero() && one->seat() == std::pair(room, copy.eid); };
            const auto player = std::ranges::find_if(players, isIts);
            if (player == players.end() || copy.getIsDead()) continue;
            compare(copy, *(*player)->hero(), seen[&copy] = traces_[&copy]);
        }
    }
    traces_ = std::move(seen);
}

void Pursuit::compare(const PlayerEvent& copy, const PlayerEvent& player, Trace& trace) {
    constexpr float same = 0.001f;
    constexpr int settled = Game::stepsPerSecond / 3;  // until the copy has followed the last turn
    const vec3 place = player.transform().position(), stands = copy.transform().position();
    const vec3 shift = copy.look().body().transform().position(), seen = stands + vec3(shift.x, 0, shift.z);
    const vec3 way = place - std::exchange(trace.player, place), seenWay = seen - std::exchange(trace.seen, seen);
    trace.straight = glm::distance(way, std::exchange(trace.way, way)) < same ? trace.straight + 1 : 0;

    const double behind = glm::distance(place, stands);
    ++steps_;
    gaps_.behind += behind;
    gaps_.farthest = std::max(gaps_.farthest, behind);
    gaps_.beside = std::max<double>(gaps_.beside, glm::distance(stands, seen));
    // Standing still counts as straight too, so the length is tested before it divides. Player and
    // drawn steps of 0.05 and 0.06 add 0.2.
    if (trace.straight < settled || glm::length(way) < same) return;
    ++runs_;
    gaps_.unevenness += std::abs(glm::length(seenWay) / glm::length(way) - 1);
}

Pursuit::Gaps Pursuit::take() {
    Gaps gaps = std::exchange(gaps_, {});
    gaps.behind /= std::max(std::exchange(steps_, 0), 1);
    gaps.unevenness /= std::max(std::exchange(runs_, 0), 1);
    return gaps;
}

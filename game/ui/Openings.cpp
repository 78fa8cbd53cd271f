/*
 * Keeps a queue of waiting panels and a list of offers. `offerAt` lets an offer fill the queue,
 * and `openNext`, called frame by frame, opens a panel from it once the lobby has been free for
 * half a second.
 */
#include "game/ui/Openings.h"

#include "engine/widget/Touches.h"
#include "game/core/SingletonMade.h"
#include "game/ui/UIManager.h"

template class Singleton<Openings>;

/// Filled while the program starts.
static auto& offers() {
    // Made on first use, since offers in other files may register before this file's statics
    // exist.
    static std::multimap<Openings::Kind, bool (*)(Openings::Moment)> all;
    return all;
}

Offer::Offer(Openings::Kind rank, bool (*open)(Openings::Moment)) { offers().emplace(rank, open); }

void Openings::offerAt(Moment now) const {
    for (const auto& [rank, open] : offers())
        if (open(now)) return;
}

static bool isLobbyInFront() { return UIManager::GetStackTopUIType() == UI_Start; }

bool Openings::isLobbyFree() const { return isLobbyInFront() && game().steps() <= freeUntil_ + 1; }

bool Openings::Hold::isAwaited() const {
    return wasFree_ ? Instance()->isLobbyFree() : UIManager::GetStackTopUIType() == asked_;
}

/// Waits for a moment, so that the player sees the lobby first, and no tap hits a panel that opens under the finger.
void Openings::openNext() {
    constexpr std::uint64_t look = Game::stepsPerSecond / 2;
    const Touches& touches = game().part<Touches>();
    if (!isLobbyInFront() || touches.focus()) return;
    if (!isLobbyFree()) freeSince_ = game().steps();
    freeUntil_ = game().steps();
    if (held_ > 0 || touches.isTouched() || freeUntil_ - freeSince_ < look) return;
    while (!waiting_.empty()) {
        const auto next = waiting_.extract(waiting_.begin());
        if (!next.mapped()()) continue;
        // After a gift, festival, offer or recharge panel, the others of these kinds are dropped;
        // `match`, `ranked` and `notices` stay.
        if (next.key() >= gift) waiting_.erase(waiting_.lower_bound(gift), waiting_.lower_bound(notices));
        return;
    }
}

#include "game/data/sync/Patience.h"

#include "game/core/NativeDataManager.h"
#include "game/core/Player.h"

static constexpr std::string_view lastPause = "retryPause", end = "retryTime";  // seconds, and Unix seconds
static constexpr int shortest = 20, longest = 600;

static NativeDataManager& saved() { return *NativeDataManager::Instance(); }
static int now() { return static_cast<int>(Game::current().clock().unixSeconds()); }

/// In seconds; negative once the pause is over. It is also over if the clock was set back.
static int left() {
    const int left = saved().getIntValue(end, 0) - now();
    return left > 2 * longest ? -longest : left;
}

bool Patience::isBack() { return left() <= 0; }

void Patience::lose() {
    constexpr int soon = 60;  // after the last pause: the server is still in trouble
    if (!isBack()) return;    // a player who asks meanwhile makes it no longer
    const int last = saved().getIntValue(lastPause, 0);
    const int pause = left() < -soon - last ? shortest : std::clamp(2 * last, shortest, longest);
    saved().save(lastPause, pause);
    saved().save(end, now() + chance(pause, pause * 3 / 2));
}

/// The game's own random numbers are left alone, or the same match would not go the same way again.
int Patience::chance(int least, int most) {
    return Random(static_cast<std::uint64_t>(now()) + static_cast<std::uint64_t>(Player::shared().id))
        .whole(least, most);
}

#include "game/data/sync/Patience.h"

#include "game/core/NativeDataManager.h"
#include "game/core/Player.h"

static constexpr std::string_view lastPause = "retryPause", end = "retryTime";  // seconds, and Unix seconds
static constexpr int shortest = 20, longest = 400;  // seconds, with up to half as much added
static int now() { return static_cast<int>(Game::current().clock().unixSeconds()); }

/// The seconds that are left; negative once the pause is over. It is also over if the clock was set back.
static std::int64_t left() {
    const std::int64_t left = std::int64_t{saved().getIntValue(end, 0)} - now();
    return left > 2 * longest ? -longest : left;
}

bool Patience::isBack() { return left() <= 0; }

void Patience::lose() {
    if (!isBack()) return;  // a player who asks meanwhile makes it no longer
    const int last = saved().getIntValue(lastPause, 0);
    const bool isSameTrouble = left() > -last - 60;  // not long after that pause
    const int pause = isSameTrouble ? std::clamp(2 * last, shortest, longest) : shortest;
    saved().save(lastPause, pause);
    saved().save(end, now() + chance(pause, pause * 3 / 2));
}

/// The game's own random numbers are left alone, or the same match would not go the same way again.
int Patience::chance(int least, int most) {
    const std::uint64_t player = std::hash<std::string>()(Player::deviceId());
    return Random(player + static_cast<std::uint64_t>(now())).whole(least, most);
}

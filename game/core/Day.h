#pragma once
#include <optional>

#include "engine/object/Signal.h"
#include "game/core/Singleton.h"

/// Tells everybody that a new day has begun, since a phone keeps the game open for weeks:
///
///     Day::Instance()->begun.add(*this, &DayLimit::begin);
///
/// It does so once for each date on the player's clock: at midnight, when the phone wakes up on another date, or when
/// its clock was changed. The server's dates begin at another hour and are told as well, so whoever counts by the
/// player's date compares it with the one that was counted last.
class Day : public Singleton<Day> {
public:
    Signal<> begun;

    /// Takes the server's time from a reply, in Unix seconds.
    void hearServer(std::int64_t now);
    /// The time by which rewards come back, in Unix milliseconds: the phone's, but if its clock was set ahead, the
    /// server's.
    std::int64_t now() const;
    /// The player's date at that time, as yyyyMMdd.
    int today() const;
    /// Seconds since the last midnight, the player's or the server's, each by its own clock.
    std::int64_t age() const;

    void onCreate() override;
    void onResume() override { look(); }

private:
    void look();
    std::int64_t ahead() const;
    std::int64_t serverDay() const;

    int own_ = 0;                         // the player's date, as yyyyMMdd
    std::optional<std::int64_t> server_;  // the server's, in days since 1970; empty until it was heard
    std::int64_t ahead_ = 0;              // seconds by which the server's clock was ahead of the phone's
    std::int64_t seen_ = 0;               // what the phone's said then, in Unix seconds
};

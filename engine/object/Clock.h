#pragma once
#include <atomic>
#include <chrono>
#include <cstdint>

/// The date and the time outside the game; for the time within it, see Game. Tests set the clock.
class Clock {
public:
    /// A date and time of day as a calendar shows it.
    struct Moment {
        int year, month, day, hour, minute, second, millisecond;
        int weekday;  ///< 0 is Sunday
    };

    virtual ~Clock() = default;
    /// Real seconds since the game started; never goes back.
    virtual double real() const = 0;
    /// Milliseconds since 1970-01-01 UTC.
    virtual std::int64_t unixMilliseconds() const = 0;
    /// Minutes by which the local time is ahead of UTC at that moment.
    virtual int zoneMinutes(std::int64_t unixMilliseconds) const = 0;
    /// Called when the game has made a step of so many seconds.
    virtual void step(double) {}

    std::int64_t unixSeconds() const { return unixMilliseconds() / 1000; }
    Moment local() const { return local(unixMilliseconds()); }
    Moment local(std::int64_t unixMilliseconds) const;
    static Moment utc(std::int64_t unixMilliseconds);
    /// The local date as the whole number yyyyMMdd.
    int dayNumber() const;
};

/// The device's own clock.
class SystemClock final : public Clock {
public:
    double real() const override;
    std::int64_t unixMilliseconds() const override;
    int zoneMinutes(std::int64_t unixMilliseconds) const override;

private:
    const std::chrono::steady_clock::time_point start_ = std::chrono::steady_clock::now();
};

/// A clock that is set by hand, and then advances with the steps of the game.
class SetClock final : public Clock {
public:
    /// Local time of a place `zoneMinutes` ahead of UTC.
    explicit SetClock(int year, int month, int day, int hour = 12, int minute = 0, int zoneMinutes = 0);

    void set(int year, int month, int day, int hour = 12, int minute = 0);
    void step(double seconds) override { passed_ += seconds; }

    double real() const override { return passed_; }
    std::int64_t unixMilliseconds() const override;
    int zoneMinutes(std::int64_t) const override { return zone_; }

private:
    int zone_;
    // Atomic, since the network worker reads them too.
    std::atomic<std::int64_t> start_ = 0;  // Unix milliseconds at which `passed_` was 0
    std::atomic<double> passed_ = 0;
};

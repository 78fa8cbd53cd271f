/*
 * Splits Unix milliseconds into calendar fields, taking them from the device or from a clock set
 * by hand. Local time is UTC shifted by the zone's offset and then split as if it were UTC. The
 * offset is asked for the moment being shown, not for now, so dates on either side of a daylight
 * saving change come out right.
 */
#include "engine/object/Clock.h"

#include <ctime>

using namespace std::chrono;

Clock::Moment Clock::utc(std::int64_t unixMilliseconds) {
    const sys_time<milliseconds> time{milliseconds(unixMilliseconds)};
    // Rounds down, not towards zero, so a moment before 1970 keeps a positive time of day: -1 is
    // 23:59:59.999 on 1969-12-31.
    const auto day = floor<days>(time);
    const year_month_day date{day};
    const hh_mm_ss clock{time - day};
    return {static_cast<int>(date.year()),
            static_cast<int>(static_cast<unsigned>(date.month())),
            static_cast<int>(static_cast<unsigned>(date.day())),
            static_cast<int>(clock.hours().count()),
            static_cast<int>(clock.minutes().count()),
            static_cast<int>(clock.seconds().count()),
            static_cast<int>(clock.subseconds().count()),
            static_cast<int>(weekday(day).c_encoding())};
}

Clock::Moment Clock::local(std::int64_t unixMilliseconds) const {
    return utc(unixMilliseconds + zoneMinutes(unixMilliseconds) * 60'000LL);
}

int Clock::dayNumber() const {
    const Moment now = local();
    // 5 March 2024 gives 20240305, so later dates compare greater.
    return now.year * 10000 + now.month * 100 + now.day;
}

double SystemClock::real() const { return duration<double>(steady_clock::now() - start_).count(); }

std::int64_t SystemClock::unixMilliseconds() const {
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

int SystemClock::zoneMinutes(std::int64_t unixMilliseconds) const {
    const auto seconds = static_cast<std::time_t>(unixMilliseconds / 1000);
    std::tm local{};
    tzset();  // or a laptop that has travelled keeps its old zone
    localtime_r(&seconds, &local);
    return static_cast<int>(local.tm_gmtoff / 60);
}

SetClock::SetClock(int year, int month, int day, int hour, int minute, int zoneMinutes) : zone_(zoneMinutes) {
    set(year, month, day, hour, minute);
}

void SetClock::set(int year_, int month_, int day_, int hour, int minute) {
    const sys_days date{year{year_} / month_ / day_};
    // Noon in a zone of 120 minutes becomes 10:00 UTC.
    const auto local = date.time_since_epoch() + hours(hour) + minutes(minute) - minutes(zone_);
    // unixMilliseconds() adds the passed time again, so it is taken off here: after 2.5 seconds,
    // the start lies 2500 ms before the given time.
    start_ = duration_cast<milliseconds>(local).count() - static_cast<std::int64_t>(passed_ * 1000);
}

std::int64_t SetClock::unixMilliseconds() const { return start_ + static_cast<std::int64_t>(passed_ * 1000); }

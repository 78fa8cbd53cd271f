/*
 * Writes times as texts to the minute and parses date texts back into seconds. Parsing applies no
 * zone, so a text counts as UTC. The functions keep no state; the current time comes from `Day`
 * for the texts and from the game's clock for the numbers.
 */
#include "game/core/TimeHelper.h"

#include <algorithm>

#include "engine/base/Parse.h"
#include "game/core/Day.h"
#include "game/core/NativeDataManager.h"
#include "game/core/text/Fill.h"

static std::string written(const Clock::Moment& at) {
    std::array<char, 32> text;
    std::snprintf(text.data(), text.size(), "%04d-%02d-%02d %02d:%02d", at.year, at.month, at.day, at.hour, at.minute);
    return text.data();
}

std::string TimeHelper::getCurTimeString() { return written(Game::current().clock().local(Day::Instance()->now())); }

std::string TimeHelper::getUtcTimeString() { return written(Clock::utc(Day::Instance()->now())); }

std::optional<std::chrono::sys_seconds> TimeHelper::dateOf(std::string_view text) {
    int year = 0, hours = 0, minutes = 0, seconds = 0;
    unsigned month = 0, monthDay = 0;
    // The count of fields read tells the forms apart: 3 is a date alone, which means midnight, 5
    // adds hours and minutes, 6 seconds. An hour without minutes is refused, as is a day like
    // 2025-02-30, which `ok` catches.
    const int read = std::sscanf(std::string(text).c_str(), "%d-%u-%u %d:%d:%d", &year, &month, &monthDay, &hours,
                                 &minutes, &seconds);
    constexpr int onlyDate = 3, noMinutes = 4;
    const auto date = std::chrono::year(year) / month / monthDay;
    if (read < onlyDate || read == noMinutes || !date.ok()) return std::nullopt;
    return std::chrono::sys_days(date) + std::chrono::hours(hours) + std::chrono::minutes(minutes) +
           std::chrono::seconds(seconds);
}

std::string TimeHelper::dottedDay(std::string_view date) {
    std::string dotted = dayOf(date);
    std::ranges::replace(dotted, '-', '.');
    return dotted;
}

std::string TimeHelper::dateText(std::optional<std::chrono::sys_seconds> date, std::string_view form) {
    if (!date) return "";
    // Only whole days convert to a calendar date, so the time of day is cut off first.
    const std::chrono::year_month_day on(std::chrono::floor<std::chrono::days>(*date));
    return filled(form, int(on.year()), unsigned(on.month()), unsigned(on.day()));
}

std::string TimeHelper::GetTime(std::string_view timeStamp) {
    // Text that does not start with a number reads as 0, the start of 1970.
    const std::int64_t seconds = std::strtoll(std::string(timeStamp).c_str(), nullptr, 10);
    return written(Game::current().clock().local(seconds * 1000));
}

std::int64_t TimeHelper::getUtcHour() {
    const Clock& clock = Game::current().clock();
    // Division drops the rest: 330 minutes give 5.
    return clock.zoneMinutes(clock.unixMilliseconds()) / 60;
}

std::int64_t TimeHelper::getUtcSecond() { return Game::current().clock().unixSeconds(); }

std::string TimeHelper::getVedioTime(std::string_view utctime) {
    const std::string stored = saved().getSixVedioUtctime();
    std::string times;
    if (!stored.empty()) {
        const auto pieces = split(stored, '#');
        const bool full = pieces.size() >= day_vedio;
        // Six stored times "a#b#c#d#e#f" lose the first and become "b#c#d#e#f#", ready for the new
        // one. Fewer than six are all kept. The result is only returned; nothing is stored here.
        for (std::string_view piece : std::span(pieces).subspan(full ? 1 : 0, std::min<std::size_t>(pieces.size(), 5)))
            if (!full || !piece.empty()) times.append(piece).append("#");
    }
    return times.append(utctime);
}

/*
 * Formats dates with patterns from the current language. A date given as text is parsed first and
 * comes back unchanged if that fails; a range treats each end this way.
 */
#include "game/ui/text/DayText.h"

#include "engine/base/Parse.h"
#include "game/core/TimeHelper.h"
#include "game/core/text/Fill.h"
#include "game/ui/text/LanguageManager.h"

std::string dayText(std::optional<std::chrono::sys_seconds> day) {
    if (!day) return "";
    const std::chrono::year_month_day date(std::chrono::floor<std::chrono::days>(*day));
    // One text holds all month names, separated by spaces, so a name must not contain a space.
    // December is month 12 and takes item 11.
    const std::string months = text("month_names"_tid);
    return filled(text("day_of_month"_tid), split(months, ' ').at(unsigned(date.month()) - 1), unsigned(date.day()));
}

std::string dayText(std::string_view date) {
    const auto day = TimeHelper::dateOf(date);
    return day ? dayText(day) : std::string(date);
}

std::string daysText(std::string_view first, std::string_view last) {
    return filled(text("dates_from_to"_tid), dayText(first), dayText(last));
}

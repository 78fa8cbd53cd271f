/*
 * Fills placeholders and formats durations with the fmt library.
 */
#include "game/core/text/Fill.h"

#include <fmt/format.h>

#include "engine/base/Log.h"

// The text is only known at run time, so a bad placeholder throws here. The caller still gets
// something to show.
std::string filled(std::string_view text, fmt::format_args values) try {
    return fmt::vformat(fmt::string_view(text.data(), text.size()), values);
} catch (const fmt::format_error& error) {
    fault("the text '" + std::string(text) + "' cannot be filled: " + error.what());
    return std::string(text);
}

std::string timeText(std::int64_t seconds, std::string_view form) {
    // For 90061 seconds there are 1501 minutes and 25 hours.
    const std::int64_t minutes = seconds / 60, hours = minutes / 60;
    return fmt::format(fmt::runtime(form), fmt::arg("d", hours / 24), fmt::arg("h", hours % 24), fmt::arg("H", hours),
                       fmt::arg("m", minutes % 60), fmt::arg("M", minutes), fmt::arg("s", seconds % 60));
}

std::string GetDountDown(std::int64_t seconds) {
    constexpr std::int64_t day = 86400;
    // 97200 seconds give "1d:3h", and 86399 give "23h:59m:59s".
    return timeText(seconds, seconds >= day ? "{d}d:{h}h" : "{h}h:{m}m:{s}s");
}

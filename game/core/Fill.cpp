/*
 * Fills a text whose pattern is known only at run time, catching format errors so that callers get
 * a text either way.
 */
#include "game/core/Fill.h"

#include <fmt/format.h>

#include "engine/base/Log.h"

std::string filled(std::string_view text, fmt::format_args values) try {
    return fmt::vformat(fmt::string_view(text.data(), text.size()), values);
} catch (const fmt::format_error& error) {
    fault("the text '" + std::string(text) + "' cannot be filled: " + error.what());
    return std::string(text);
}

/*
 * Merges two texts of "name=value" lines into one map: the bundled settings first, then the
 * player's file. Because `set` overwrites, the second reading must come last for its lines to win.
 */
#include "game/core/Settings.h"

#include "engine/base/Assets.h"
#include "engine/base/Files.h"
#include "engine/base/Parse.h"

Settings::Settings() {
    read(Game::current().part<Assets>().text("settings").value_or(""));
    read(Game::current().part<Files>().read("settings.txt").value_or(""));
}

void Settings::read(std::string_view lines) {
    constexpr std::string_view mark = "\uFEFF";  // byte order mark, which some editors write
    if (lines.starts_with(mark)) lines.remove_prefix(mark.size());
    for (std::string_view line : split(lines, '\n')) {
        const auto equals = line.find('=');
        // The first "=" splits the line, so "a=b=c" sets `a` to "b=c".
        if (equals == std::string_view::npos || trimmed(line).starts_with('#')) continue;
        set(trimmed(line.substr(0, equals)), trimmed(line.substr(equals + 1)));
    }
}

std::string Settings::text(std::string_view name, std::string_view otherwise) const {
    const auto value = values_.find(name);
    return value == values_.end() ? std::string(otherwise) : value->second;
}

/*
 * Loads a table file and splits it into rows. A missing file is reported and leaves the table
 * without rows.
 */
#include "game/core/text/Table.h"

#include "engine/base/Assets.h"
#include "engine/object/Game.h"

Table::Table(std::string_view path, int headerLines, LastLine lastLine) {
    const auto file = Game::current().part<Assets>().find(path, ".tsv");
    auto text = file ? readFile(*file) : std::nullopt;
    if (!text) {
        fault("the table " + std::string(path) + " is missing");
        return;
    }
    file_ = file->string();
    // Stored before splitting, because the cells of the rows point into this member.
    text_ = std::move(*text);

    auto lines = split(text_, '\n');
    // Drops what follows the last line feed: "a\nb" loses b.
    if (lastLine == LastLine::lost) lines.pop_back();
    for (std::size_t line = static_cast<std::size_t>(headerLines); line < lines.size(); ++line)
        if (!lines[line].empty()) rows_.emplace_back(*this, static_cast<int>(line), lines[line]);
}

void Table::Row::tell(std::string_view problem) const {
    // `line` counts from 0, the message from 1.
    fault(table_.file_ + ":" + std::to_string(line + 1) + ": " + std::string(problem));
}

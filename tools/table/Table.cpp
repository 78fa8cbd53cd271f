/*
 * Splits a file once into rows whose cells are looked up by column name. Rows point back to their
 * table and must not outlive it.
 */
#include "tools/table/Table.h"

#include <algorithm>

#include "engine/base/Assets.h"

Table::Table(const std::filesystem::path& file, int headerLines) : file_(file), text_(readFile(file).value_or("")) {
    if (!isThere()) fault(file.string() + ": cannot be read");
    int number = 0, heading = 0;
    for (std::string_view line : split(text_, '\n')) {
        // Skipped lines count too, so messages name the true line.
        ++number;
        if (trimmed(line).empty() || line.starts_with('#')) continue;
        if (heading++ == 0) columns_ = split(line, '\t');
        if (heading <= headerLines) continue;
        Row& row = rows_.emplace_back();
        row.table_ = this;
        row.number_ = number;
        row.cells_ = split(line, '\t');
    }
}

std::string_view Table::Row::operator[](std::string_view column) const {
    const auto found = std::ranges::find(table_->columns_, column);
    const std::size_t at = found - table_->columns_.begin();
    // An unknown column gives an index past the names, which a row with surplus cells could still
    // have.
    return at < cells_.size() && found != table_->columns_.end() ? trimmed(cells_[at]) : std::string_view();
}

/*
 * Splits tab-separated text into lines of cells that may differ in length, and lists files in a
 * fixed order.
 */
#include "tools/check/Sheet.h"

#include <algorithm>

#include "engine/base/Assets.h"
#include "engine/base/Parse.h"

Sheet::Sheet(std::filesystem::path path) : file(std::move(path)) {
    const std::string text = readFile(file).value_or("");
    for (std::string_view line : split(text, '\n')) {
        auto& cells = lines.emplace_back();
        for (std::string_view cell : split(line, '\t')) cells.emplace_back(cell);
    }
    endsWell = text.ends_with('\n');
    // After a final line feed, split yields one more, empty line, which is no row.
    if (endsWell) lines.pop_back();
}

int Sheet::column(std::string_view name) const {
    // Needs at least one line; the first holds the names.
    const auto found = std::ranges::find(lines.front(), name);
    return found == lines.front().end() ? -1 : static_cast<int>(found - lines.front().begin());
}

std::string Sheet::cell(std::size_t line, int column) const {
    const auto& cells = lines[line];
    // Accepts the -1 of an unknown column, but the line must exist.
    return column >= 0 && column < static_cast<int>(cells.size()) ? cells[column] : std::string();
}

std::vector<std::filesystem::path> filesIn(const std::filesystem::path& folder, std::string_view ending) {
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && entry.path().extension() == ending) files.push_back(entry.path());
    // Directories are iterated in no particular order.
    std::ranges::sort(files);
    return files;
}

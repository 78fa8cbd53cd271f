#pragma once
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

/// A table of `assets/CSV`, split into cells. Some tables begin with four header lines: the names of the columns, their
/// meanings, their usual values and the kinds of value. Others have only the names.
struct Sheet {
    static constexpr std::size_t usualLine = 2, kindLine = 3;

    explicit Sheet(std::filesystem::path file);

    int column(std::string_view name) const;               ///< −1: none
    std::string cell(std::size_t line, int column) const;  ///< empty where the line has none
    bool tellsKinds() const { return lines.size() > kindLine && lines[kindLine].front() == "text"; }
    std::size_t headerLines() const { return tellsKinds() ? 4 : 1; }

    std::filesystem::path file;
    std::vector<std::vector<std::string>> lines;
};

/// All files below a folder whose names end with `ending`, in order.
std::vector<std::filesystem::path> filesIn(const std::filesystem::path& folder, std::string_view ending);

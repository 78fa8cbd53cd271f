#pragma once
#include <filesystem>
#include <ranges>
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
    /// The numbers of the lines below the header.
    auto rows() const { return std::views::iota(std::size_t{tellsKinds() ? 4u : 1u}, lines.size()); }

    std::filesystem::path file;
    std::vector<std::vector<std::string>> lines;
    bool endsWell = false;  ///< the last line ends with a line feed, as each line should
};

/// All files below a folder whose names end with `ending`, in order.
std::vector<std::filesystem::path> filesIn(const std::filesystem::path& folder, std::string_view ending);

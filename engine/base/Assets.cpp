#include "engine/base/Assets.h"

#include <cstdlib>
#include <fstream>

#include "engine/base/Parse.h"

static std::filesystem::path usualRoot() {
    const char* chosen = std::getenv("VANTRA_ASSETS");
    return chosen && *chosen ? chosen : VANTRA_ROOT "/assets";
}

Assets::Assets(std::filesystem::path root) : root_(root.empty() ? usualRoot() : std::move(root)) {}

bool staysInside(std::string_view path) {
    if (path.find('\\') != std::string_view::npos || path.find('\0') != std::string_view::npos) return false;
    for (std::string_view part : split(path, '/'))
        if (part.empty() || part.starts_with('.')) return false;
    return true;
}

/// The file at that path within the folder, with one of the endings.
static std::optional<std::filesystem::path> fileAt(const std::filesystem::path& folder, std::string_view path,
                                                   std::string_view endings) {
    std::error_code refused;  // a name may be too long for the system
    for (std::string_view ending : split(endings, ' '))
        if (auto file = folder / (std::string(path) + std::string(ending));
            std::filesystem::is_regular_file(file, refused))
            return file;
    return std::nullopt;
}

/// The same in one of the rooms of the path's folder, if that is one whose names leave them out.
static std::optional<std::filesystem::path> fileInRooms(const std::filesystem::path& root, std::string_view path,
                                                        std::string_view endings) {
    const std::size_t end = path.find('/');
    const std::string_view folder = path.substr(0, end);
    if (end == std::string_view::npos || (folder != "Sound" && folder != "UIPanels")) return std::nullopt;
    std::error_code missing;
    for (const auto& room : std::filesystem::directory_iterator(root / folder, missing))
        if (room.is_directory(missing))
            if (auto file = fileAt(room.path(), path.substr(end + 1), endings)) return file;
    return std::nullopt;
}

std::optional<std::filesystem::path> Assets::find(std::string_view path, std::string_view endings) const {
    if (!staysInside(path)) return std::nullopt;
    for (const auto& folder : {root_, other_}) {
        if (folder.empty()) continue;
        if (auto file = fileAt(folder, path, endings)) return file;
        if (auto file = fileInRooms(folder, path, endings)) return file;
    }
    return std::nullopt;
}

std::optional<std::string> Assets::text(std::string_view path) const {
    const auto file = find(path, ".tsv .txt .csv .json .xml");
    return file ? readFile(*file) : std::nullopt;
}

std::optional<std::string> readFile(const std::filesystem::path& file) {
    std::error_code problem;
    const auto size = std::filesystem::file_size(file, problem);
    std::ifstream in(file, std::ios::binary);
    if (problem || !in) return std::nullopt;
    std::string text(size, '\0');
    in.read(text.data(), std::ssize(text));
    text.resize(static_cast<std::size_t>(in.gcount()));  // somebody may have made it shorter meanwhile
    return text;
}

#include "engine/base/Assets.h"

#include <cstdlib>
#include <fstream>
#include <sstream>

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

std::optional<std::filesystem::path> Assets::find(std::string_view path, std::string_view endings) const {
    if (!staysInside(path)) return std::nullopt;
    std::error_code refused;  // a name may be too long for the system
    for (const auto& folder : {root_, other_})
        for (std::string_view ending : split(endings, ' ')) {
            auto file = folder / (std::string(path) + std::string(ending));
            if (!folder.empty() && std::filesystem::is_regular_file(file, refused)) return file;
        }
    return std::nullopt;
}

std::optional<std::string> Assets::text(std::string_view path) const {
    const auto file = find(path, ".tsv .txt .csv .json .xml");
    return file ? readFile(*file) : std::nullopt;
}

std::optional<std::string> readFile(const std::filesystem::path& file) {
    std::ifstream in(file, std::ios::binary);
    if (!in) return std::nullopt;
    std::ostringstream text;
    text << in.rdbuf();
    return std::move(text).str();
}

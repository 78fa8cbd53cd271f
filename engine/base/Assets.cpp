/*
 * Resolves slash-separated names to files below a root folder, with a second folder as fallback.
 * The constructor and `alsoLookIn` each walk the sound and panel folders once and index what they
 * find by folder and bare file name. `find` checks the name, then asks that index, then tries the
 * plain path under both folders; `text` reads what it returns. Files added to those subfolders
 * after the walk are not in the index.
 */
#include "engine/base/Assets.h"

#include <cstdlib>
#include <fstream>

#include "engine/base/Parse.h"

/// Programs in a build folder lie some folders below the data that they share.
static std::filesystem::path usualRoot() {
    if (const char* chosen = std::getenv("VANTRA_ASSETS"); chosen && *chosen) return chosen;
    std::error_code unknown;
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe", unknown);
    // For /a/build/bin/game this tries /a/build/bin, /a/build and /a, and stops before the bare
    // root. If the link could not be read, the path is empty and the loop is skipped.
    for (auto folder = program.parent_path(); folder.has_relative_path(); folder = folder.parent_path())
        if (std::filesystem::is_directory(folder / "data/CSV", unknown)) return folder / "data";
    return program.parent_path() / "data";
}

Assets::Assets(std::filesystem::path root) : root_(root.empty() ? usualRoot() : std::move(root)) { enterRooms(root_); }

void Assets::alsoLookIn(std::filesystem::path folder) {
    other_ = std::move(folder);
    enterRooms(other_);
}

bool staysInside(std::string_view path) {
    if (path.find('\\') != std::string_view::npos || path.find('\0') != std::string_view::npos) return false;
    for (std::string_view part : split(path, '/'))
        if (part.empty() || part.starts_with('.')) return false;
    return true;
}

void Assets::enterRooms(const std::filesystem::path& root) {
    std::error_code missing;
    for (const char* const folder : {"Sound", "UIPanels"})
        for (const auto& file : std::filesystem::recursive_directory_iterator(root / folder, missing))
            if (file.is_regular_file(missing))
                inRooms_.try_emplace(std::string(folder) + '/' + file.path().filename().string(), file.path());
}

std::optional<std::filesystem::path> Assets::find(std::string_view path, std::string_view endings) const {
    if (!staysInside(path)) return std::nullopt;
    std::error_code refused;  // a name may be too long for the system
    // Endings are the outer loop, so an earlier ending in the fallback folder beats a later one in
    // the main folder.
    for (std::string_view ending : split(endings, ' ')) {
        const std::string name = std::string(path) + std::string(ending);
        if (const auto known = inRooms_.find(name); known != inRooms_.end()) return known->second;
        for (const auto& root : {&root_, &other_})
            if (auto file = *root / name; !root->empty() && std::filesystem::is_regular_file(file, refused))
                return file;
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
    text.resize(static_cast<std::size_t>(in.gcount()));  // the file may have been cut short meanwhile
    return text;
}

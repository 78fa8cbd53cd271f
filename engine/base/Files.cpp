/*
 * Keeps named files in one per-user folder. Each access goes through `find`, which refuses names
 * that could leave the folder, and both `append` and `replace` end in `write`, which creates
 * missing folders and reports failure. Reading a missing file gives none, and its length is 0.
 */
#include "engine/base/Files.h"

#include <pwd.h>
#include <unistd.h>

#include <cstdlib>
#include <fstream>

#include "engine/base/Assets.h"
#include "engine/base/Log.h"

/// Never a relative path, or the player's data would land wherever the game is started.
static std::filesystem::path homeFolder() {
    if (const char* home = std::getenv("HOME"); home && *home == '/') return home;
    // The result is null when the user has no entry in the password database.
    const passwd* const player = getpwuid(getuid());
    return player && *player->pw_dir == '/' ? player->pw_dir : "/nonexistent";  // Debian's name for no home
}

static std::filesystem::path usualFolder() {
    const char* data = std::getenv("XDG_DATA_HOME");
    if (data && *data == '/') return std::filesystem::path(data) / "vantra";
    return homeFolder() / ".local/share/vantra";
}

Files::Files(std::filesystem::path folder) : folder_(folder.empty() ? usualFolder() : std::move(folder)) {}

std::optional<std::filesystem::path> Files::find(std::string_view name) const {
    if (!staysInside(name)) return std::nullopt;
    return folder_ / name;
}

std::uintmax_t Files::length(std::string_view name) const {
    const auto file = find(name);
    std::error_code missing;
    const std::uintmax_t size = file ? std::filesystem::file_size(*file, missing) : 0;
    // On an error `file_size` returns the largest possible number, which must not pass for a
    // length.
    return missing ? 0 : size;
}

std::optional<std::string> Files::read(std::string_view name) const {
    const auto file = find(name);
    return file ? readFile(*file) : std::nullopt;
}

bool Files::append(std::string_view name, std::string_view text) {
    const auto file = find(name);
    return file && write(*file, text, std::ios::app);
}

bool Files::replace(std::string_view name, std::string_view text) {
    const auto file = find(name);
    if (!file) return false;
    // The new text goes to a file beside the old one, because a rename within a folder swaps them
    // in one step. If writing fails, the old content is still whole.
    const std::filesystem::path fresh = file->string() + ".new";
    std::error_code failed;
    if (write(fresh, text, std::ios::trunc)) {
        std::filesystem::rename(fresh, *file, failed);
        if (!failed) return true;
    }
    std::filesystem::remove(fresh, failed);
    return false;
}

bool Files::write(const std::filesystem::path& file, std::string_view text, std::ios::openmode how) {
    std::error_code ignored;  // a missing folder shows when the file is opened
    std::filesystem::create_directories(file.parent_path(), ignored);
    std::ofstream out(file, std::ios::binary | how);
    out.write(text.data(), static_cast<std::streamsize>(text.size()));
    // Closing flushes the buffer, so a full disk may show only here; the stream is therefore
    // checked afterwards.
    out.close();
    // `told_` limits a run of failures to one message; the next successful write resets it.
    if (!out && !told_) fault("cannot write " + file.string() + ": is the disk full, or the folder read-only?");
    told_ = !out;
    return !told_;
}

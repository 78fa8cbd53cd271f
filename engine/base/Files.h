#pragma once
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

/// The player's own folder, where the game keeps its store, its log and its downloads. Files are named relative to it
/// ("log.txt", "notices/3.json"); a name that would lead out of it is treated as missing. Failed writes return false,
/// and the first one is reported.
class Files {
public:
    /// Without a folder, uses the platform's usual place, which is created with the first file.
    explicit Files(std::filesystem::path folder = {});

    const std::filesystem::path& folder() const { return folder_; }
    /// Where the file of that name is or would be; none for a name that leads out of the folder.
    std::optional<std::filesystem::path> find(std::string_view name) const;

    /// In bytes; 0 when there is no such file.
    std::uintmax_t length(std::string_view name) const;
    std::optional<std::string> read(std::string_view name) const;
    bool append(std::string_view name, std::string_view text);
    /// Replaces the whole file at once: readers find either the old text or the new one, even after a crash.
    bool replace(std::string_view name, std::string_view text);

private:
    bool write(const std::filesystem::path& file, std::string_view text, std::ios::openmode how);

    std::filesystem::path folder_;
    bool told_ = false;
};

#pragma once
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

/// The player's own folder, where the game keeps its store, its log and what it fetched. Files are named within it
/// ("log.txt", "notices/3.json"); a name that would lead out of it stands for no file. What cannot be written answers
/// false, and the first such failure is told.
class Files {
public:
    /// Without a folder: the platform's usual place, which is made with the first file.
    explicit Files(std::filesystem::path folder = {});

    const std::filesystem::path& folder() const { return folder_; }
    /// Where the file of that name lies or would lie; none for a name that leads out.
    std::optional<std::filesystem::path> find(std::string_view name) const;

    /// In bytes; 0 when there is no such file.
    std::uintmax_t length(std::string_view name) const;
    std::optional<std::string> read(std::string_view name) const;
    bool append(std::string_view name, std::string_view text);
    /// The whole file at once: whoever reads it, even after a crash, finds the old text or the new one.
    bool replace(std::string_view name, std::string_view text);

private:
    bool write(const std::filesystem::path& file, std::string_view text, std::ios::openmode how);

    std::filesystem::path folder_;
    bool told_ = false;
};

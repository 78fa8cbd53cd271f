#pragma once
#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>

/// The only door to the data folder, which holds everything that the game reads and that is not the player's own: what
/// designers made, the packed pictures and the fonts. "CSV/language" is the file of that name there, whatever its
/// extension. Panels and sounds are sorted into subfolders that their names leave out: "Sound/victory" is the file
/// Sound/music/victory.ogg. A path may come from outside (a server names pictures and tables), so none can lead out of
/// the folder.
class Assets {
public:
    /// Without a folder, uses the one that VANTRA_ASSETS names, or else the folder "data" beside the program.
    explicit Assets(std::filesystem::path root = {});

    const std::filesystem::path& root() const { return root_; }
    /// Files that are missing in the data folder are looked up in this one: small scenes bring their own templates.
    void alsoLookIn(std::filesystem::path folder);
    /// The file at that path with one of these extensions (".tsv .txt"), or none.
    std::optional<std::filesystem::path> find(std::string_view path, std::string_view endings) const;
    /// The whole text at that path, or none.
    std::optional<std::string> text(std::string_view path) const;

private:
    void enterRooms(const std::filesystem::path& root);

    std::filesystem::path root_, other_;
    std::map<std::string, std::filesystem::path, std::less<>> inRooms_;  // by their names without the subfolder
};

/// Whether a path consists of plain names joined by single slashes, without "..", and without hidden files.
bool staysInside(std::string_view path);
/// The whole content of a file, or none when it cannot be read.
std::optional<std::string> readFile(const std::filesystem::path& file);

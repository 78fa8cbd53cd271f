#pragma once
#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>

/// Finds what a designer authored: "CSV/language" is the file of that name in the assets folder, whatever its ending.
/// Panels and sounds lie in rooms that their names leave out: "Sound/victory" is the file Sound/music/victory.ogg.
/// A path may come from outside (a server names pictures and tables); none leads out of the folder.
class Assets {
public:
    /// Without a folder: the one that the game was built with, or that VANTRA_ASSETS names.
    explicit Assets(std::filesystem::path root = {});

    const std::filesystem::path& root() const { return root_; }
    /// What is not found in the folder is looked for in this one: small scenes bring their own templates.
    void alsoLookIn(std::filesystem::path folder);
    /// The file at that path with one of these endings (".tsv .txt"), or none.
    std::optional<std::filesystem::path> find(std::string_view path, std::string_view endings) const;
    /// The whole text at that path, or none.
    std::optional<std::string> text(std::string_view path) const;

private:
    void enterRooms(const std::filesystem::path& root);

    std::filesystem::path root_, other_;
    std::map<std::string, std::filesystem::path, std::less<>> inRooms_;  // by the names that leave the rooms out
};

/// Whether a path is names joined by single slashes, none of which steps out of its folder or hides in it.
bool staysInside(std::string_view path);
/// The whole content of a file, or none when it cannot be read.
std::optional<std::string> readFile(const std::filesystem::path& file);

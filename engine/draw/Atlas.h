#pragma once
#include <filesystem>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/Image.h"
#include "engine/draw/Pages.h"

/// The pictures that the asset build packed, by name: `game().part<Atlas>().get("fox")`. Answers stay valid as long as
/// the atlas. A page of pictures is only read once one of them is asked for.
class Atlas {
public:
    /// Of the running game, from the folder that the build packed into.
    Atlas();
    /// Reads `pictures.tsv` of a folder; what is wrong with it is told as a fault.
    Atlas(Pages& pages, const std::filesystem::path& folder);

    /// None when there is no such picture.
    const Picture* find(std::string_view name);
    /// An empty picture, which draws nothing, when there is no such one; that is told once.
    const Picture& get(std::string_view name);
    /// Takes in a picture that is not packed, such as a photo from the server; under a known name it is replaced.
    const Picture& add(std::string_view name, const Image& image);

private:
    struct Hash {
        using is_transparent = void;
        std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>{}(text); }
    };
    struct Entry {
        Picture picture;
        int file = -1;  // its page among those of the folder, until that has its place among the pages
        bool isAdded = false;
    };
    void read(const std::filesystem::path& file);

    Pages& pages_;
    std::filesystem::path folder_;
    std::unordered_map<std::string, Entry, Hash, std::equal_to<>> pictures_;
    std::unordered_map<int, int> pageOfFile_;
    std::set<std::string, std::less<>> missing_;
    Picture none_;
};

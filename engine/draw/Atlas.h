#pragma once
#include <deque>
#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/Image.h"
#include "engine/draw/Pages.h"
#include "engine/draw/Workshop.h"

/// The pictures that the asset build packed, by name: `game().part<Atlas>().get("fox")`. Answers stay valid as long as
/// the atlas. Their pixels are read once they are first drawn: half of them each way on screens that show no more, all
/// of them where it is shown larger.
class Atlas {
public:
    /// Of the running game, from the folder that the build packed into.
    Atlas();
    /// Reads `pictures.tsv` of a folder; what is wrong with it is told as a fault.
    Atlas(Pages& pages, Workshop& workshop, const std::filesystem::path& folder);

    /// None when there is no such picture.
    const Picture* find(std::string_view name) const;
    /// An empty picture, which draws nothing, when there is no such one; that is told once.
    const Picture& get(std::string_view name);
    /// Takes in a picture that is not packed, such as a photo from the server; under a known name it is replaced.
    const Picture& add(std::string_view name, const Image& image);

private:
    struct Hash {
        using is_transparent = void;
        std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>{}(text); }
    };
    /// Premultiplied pixels in their file.
    struct Place {
        std::streamoff from;
        std::size_t bytes;
        ivec2 size;
        std::optional<Pages::Sheet> read(int file) const;
    };
    /// One drawing of the pack, which may have several names.
    class Drawing final : public Pixels {
    public:
        Drawing(Atlas& atlas, const Place& whole, const Place& half, float detail)
            : atlas_(atlas), whole_(whole), half_(half), detail_(detail) {}
        const Spot& at(float zoom) override {
            if (zoom > enough_) want(zoom);
            return spot_;
        }

    private:
        void want(float zoom);
        void take(std::optional<Pages::Sheet> pixels, bool isHalf);
        /// How large it can be shown with half of its pixels each way, or with all.
        float enough(bool isHalf) const;

        Atlas& atlas_;
        Place whole_, half_;  // all pixels, or half of them each way
        float detail_;        // pixels for each of the natural size
        float enough_ = -1;   // how large it can be shown with the pixels that were taken
        float ordered_ = -1;  // or with those that are being read
        Spot spot_;
    };
    void read(const std::filesystem::path& file);

    Pages& pages_;
    Workshop& workshop_;
    const std::shared_ptr<const int> pixels_;  // their file, open as long as anybody reads it
    std::map<std::streamoff, Drawing> drawings_;
    std::unordered_map<std::string, Picture, Hash, std::equal_to<>> pictures_;
    std::set<std::string, std::less<>> missing_;
    Picture none_;
};

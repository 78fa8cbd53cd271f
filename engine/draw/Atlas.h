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

/// The pictures that the asset build packed, by name: `game().part<Atlas>().get("fox")`. Returned pictures stay valid
/// as long as the atlas. Pixels are read when a picture is first drawn: at half resolution if that is enough for the
/// size on the screen, otherwise all of them.
class Atlas {
public:
    /// The atlas of the running game, from the data folder.
    Atlas();
    /// Reads `pictures.tsv` of a folder; errors in it are reported as a fault.
    Atlas(Pages& pages, Workshop& workshop, const std::filesystem::path& folder);

    /// None when there is no such picture.
    const Picture* find(std::string_view name) const;
    /// An empty picture, which draws nothing, when there is none of that name; that is reported once.
    const Picture& get(std::string_view name);
    /// Adds a picture that is not packed, such as a photo from the server; a picture of the same name is replaced.
    const Picture& add(std::string_view name, const Image& image);

private:
    struct Hash {
        using is_transparent = void;
        std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>{}(text); }
    };
    /// Where premultiplied pixels lie in the atlas file.
    struct Place {
        std::streamoff from;
        std::size_t bytes;
        ivec2 size;
        std::optional<Pages::Sheet> read(int file) const;
    };
    /// One packed drawing, which may be used under several names.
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
        void take(std::optional<Pages::Sheet> pixels, const Pages::Again& again, bool isHalf);
        /// The largest zoom at which the half-size pixels, or all of them, still look sharp.
        float enough(bool isHalf) const;

        Atlas& atlas_;
        Place whole_, half_;  // all pixels, and the version of half the width and height
        float detail_;        // packed pixels for each pixel of the natural size
        float enough_ = -1;   // the largest zoom for which the loaded pixels are enough
        float ordered_ = -1;  // the same for the pixels that are being loaded
        Spot spot_;
    };
    void read(const std::filesystem::path& file);

    Pages& pages_;
    Workshop& workshop_;
    const std::shared_ptr<const int> pixels_;  // the atlas file, open until the last reader is done
    std::map<std::streamoff, Drawing> drawings_;
    std::unordered_map<std::string, Picture, Hash, std::equal_to<>> pictures_;
    std::set<std::string, std::less<>> missing_;
    Picture none_;
};

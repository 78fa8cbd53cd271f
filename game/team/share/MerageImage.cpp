/*
 * Composes the share picture: a background is loaded, two numbers are drawn onto it digit by digit
 * from small pictures, and the result is written to one file, which the next picture replaces. A
 * missing background or a failed write gives an empty path, which callers must check.
 */
#include "game/team/share/MerageImage.h"

#include <algorithm>

#include "engine/base/Assets.h"
#include "engine/base/Files.h"
#include "engine/device/ImageFile.h"
#include "game/core/SingletonMade.h"

template class Singleton<MerageImage>;

static std::optional<Image> load(const std::string& path) {
    const auto file = Game::current().part<Assets>().find(path, ".png");
    return file ? readImage(*file) : std::nullopt;
}

std::string MerageImage::merageRank(int nRank, int nKill) {
    auto picture = load("Image/share2");
    if (!picture) return "";
    write(*picture, nRank, {"Image/num1/", 362, 388, 52, 870});
    write(*picture, nKill, {"Image/num2/", 483, 497, 28, 795});
    return save(*picture);
}

std::string MerageImage::merageScore(int score, int percent) {
    auto picture = load("Image/share");
    if (!picture) return "";
    write(*picture, score, {"Image/num1/", 362, 388, 52, 860});
    write(*picture, percent, {"Image/num2/", 368, 382, 28, 775});
    return save(*picture);
}

void MerageImage::write(Image& picture, int number, const Line& line) {
    const std::string digits = std::to_string(std::max(number, 0));
    const int count = static_cast<int>(digits.size());
    // Keeps the number centred. With odd 362, even 388 and step 52, one digit starts at 362, two
    // at 336 and three at 310, each time around 388.
    int x = (count % 2 == 1 ? line.odd : line.even) - count / 2 * line.step;
    for (const char digit : digits) {
        // A digit without a picture leaves a gap, as x moves on regardless.
        if (const auto one = load(std::string(line.digits) + digit)) draw(picture, *one, {x, line.y});
        x += line.step;
    }
}

void MerageImage::draw(Image& background, const Image& tex, vec2 pos) {
    constexpr int alpha = 3;
    // Positions count from the bottom, rows from the top. In a picture 1000 high, a digit 60 high
    // at y 870 starts in row 70.
    const int left = static_cast<int>(pos.x), top = background.size.y - static_cast<int>(pos.y) - tex.size.y;
    for (int row = 0; row < tex.size.y; ++row)
        for (int column = 0; column < tex.size.x; ++column) {
            const int x = left + column, y = top + row;
            const std::uint8_t* pixel = tex.at(column, row);
            // Transparent pixels keep the background, and parts beyond the edge are cut off. Other
            // pixels replace it whole, without blending.
            if (pixel[alpha] == 0 || x < 0 || y < 0 || x >= background.size.x || y >= background.size.y) continue;
            std::copy_n(pixel, 4, background.at(x, y));
        }
}

std::string MerageImage::save(const Image& picture) {
    const auto file = Game::current().part<Files>().folder() / "share.png";
    return writeImage(file, picture) ? file.string() : "";
}

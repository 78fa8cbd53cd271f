#pragma once
#include <filesystem>

#include "engine/base/Image.h"
#include "game/core/Singleton.h"

/// Writes the player's numbers into a picture, for friends to see: `assets/Image` has the pictures and their digits.
class MerageImage : public Singleton<MerageImage> {
public:
    /// The place in a battle royale, and whom the player has beaten. Answers the file; none when there is no picture.
    std::string merageRank(int nRank, int nKill);
    /// A score, and the part of all players that it beats.
    std::string merageScore(int score, int percent);
    /// Lays a digit on a picture, with its lower left corner there, counted from that of the picture.
    static void draw(Image& background, const Image& tex, vec2 pos);

private:
    /// Where the first digit of a number stands, for an odd and for an even number of them, and where the next ones do.
    struct Line {
        std::string_view digits;
        int odd, even, step, y;
    };
    static void write(Image& picture, int number, const Line& line);
    static std::string save(const Image& picture);
};

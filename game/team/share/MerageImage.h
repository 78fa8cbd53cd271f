#pragma once
#include <filesystem>

#include "engine/base/Image.h"
#include "game/core/Singleton.h"

/// Draws the player's results into a picture to share with friends. `assets/Image` has the pictures and their digits.
class MerageImage : public Singleton<MerageImage> {
public:
    /// Shows the place in a battle royale and the number of kills. Returns the file's path, or an empty text when there
    /// is no picture.
    std::string merageRank(int nRank, int nKill);
    /// Shows a score, and the percentage of players that it beats.
    std::string merageScore(int score, int percent);
    /// Draws a digit onto a picture. `pos` is the place of its lower left corner, counted from the picture's.
    static void draw(Image& background, const Image& tex, vec2 pos);

private:
    /// Where the first digit of a number is drawn, for an odd and for an even number of digits, and the step to the
    /// next one.
    struct Line {
        std::string_view digits;
        int odd, even, step, y;
    };
    static void write(Image& picture, int number, const Line& line);
    static std::string save(const Image& picture);
};

#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Maths.h"

/// A drawing in a picture, alone or over others.
struct Layer {
    std::filesystem::path file;
    std::string colours;  ///< of one of our own drawings, as a stylesheet; empty: as it was drawn
    float size = 1;       ///< its longer side, as a part of the picture's
    vec2 centre{0};       ///< right and down from the picture's middle, in the same measure
    float turn = 0;       ///< degrees, clockwise

    bool operator==(const Layer&) const = default;
};

/// One picture that the game asks for by name: what it shows, and how it is packed.
struct Wanted {
    std::string name;
    std::string line;  ///< "file:line" of the table that names it
    std::vector<Layer> layers;
    float side = 0;     ///< in pixels of the layout; 0: as large as its drawing
    vec4 border{0};     ///< left, top, right, bottom, in pixels of the layout: what a nine-slice keeps unstretched
    float detail = 2;   ///< pixels kept for each pixel of the layout, so that finer screens show it sharp
    float outline = 0;  ///< width of the dark outline, in pixels of the layout; it lies within `side`

    /// Whether both can share the same drawing.
    bool looksLike(const Wanted& other) const {
        return layers == other.layers && side == other.side && detail == other.detail && border == other.border &&
               outline == other.outline;
    }
};

#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"

/// A map as drawn in `assets/map/map1.tmx`, with a number for each cell: 0 is free ground, anything else is an
/// obstacle. Cells are counted from the upper left corner. These files can be opened in any editor for tile maps.
struct TileMap {
    int width = 0, height = 0;          ///< in cells
    int tilewidth = 0, tileheight = 0;  ///< size of a cell in pixels; a hundred pixels are one unit of the world
    std::vector<int> cells;             ///< row by row

    bool holds(ivec2 cell) const { return cell.x >= 0 && cell.y >= 0 && cell.x < width && cell.y < height; }
    int& at(ivec2 cell) { return cells[static_cast<std::size_t>(cell.y * width + cell.x)]; }
    int at(ivec2 cell) const { return cells[static_cast<std::size_t>(cell.y * width + cell.x)]; }

    /// Empty if the text is not a valid map.
    static std::optional<TileMap> parse(std::string_view file);
    /// Loads the map with that number; reports a missing or invalid file.
    static std::optional<TileMap> load(int id);
};

#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"

/// A map as `assets/map/map1.tmx` draws it, a number for each cell: 0 is free ground, anything else stands in the way.
/// Cells are counted from the upper left corner. Such files open in every editor for tile maps.
struct TileMap {
    int width = 0, height = 0;          ///< in cells
    int tilewidth = 0, tileheight = 0;  ///< of a cell in pixels; a hundred are one unit of the world
    std::vector<int> cells;             ///< row by row

    bool holds(ivec2 cell) const { return cell.x >= 0 && cell.y >= 0 && cell.x < width && cell.y < height; }
    int& at(ivec2 cell) { return cells[static_cast<std::size_t>(cell.y * width + cell.x)]; }
    int at(ivec2 cell) const { return cells[static_cast<std::size_t>(cell.y * width + cell.x)]; }

    /// None when that is no map.
    static std::optional<TileMap> parse(std::string_view file);
    /// The map of that number; a missing or broken one is told.
    static std::optional<TileMap> load(int id);
};

/*
 * Keeps a working copy of one map in which cells are occupied and freed, and converts between
 * cells and world points. readTileMap has to succeed first: it fills now_ and counts the zeros
 * into free_, which randomXY and removeXY then keep in step with the cells.
 */
#include "game/arena/map/TileMapManager.h"

#include <algorithm>
#include "game/core/SingletonMade.h"

template class Singleton<TileMapManager>;

/// The column and row of the cell whose upper left corner is in the middle of the arena, whatever the size of the map.
static constexpr int middle = 20;
static constexpr float pixels = 100;  // pixels in one unit of the world

const TileMap* TileMapManager::drawn(int id) {
    // Only maps that could be read are stored, so a failed number is tried again at the next call.
    // Entries are not erased here, so the returned pointers stay valid as others are added.
    if (const auto known = drawn_.find(id); known != drawn_.end()) return &known->second;
    auto read = TileMap::load(id);
    return read ? &drawn_.emplace(id, std::move(*read)).first->second : nullptr;
}

bool TileMapManager::readTileMap(int id) {
    const TileMap* map = drawn(id);
    if (!map) return false;
    now_ = *map;
    free_ = static_cast<int>(std::ranges::count(now_.cells, 0));
    return true;
}

std::optional<TileMapManager::Place> TileMapManager::randomXY() {
    // Without this check the search below would never end on a full map.
    if (free_ == 0) return std::nullopt;
    Random& chance = game().random();
    ivec2 cell;
    do {
        cell.x = chance.whole(0, now_.width);
        cell.y = chance.whole(0, now_.height);
    } while (now_.at(cell) != 0);
    now_.at(cell) = 1;
    --free_;
    return Place{cell, placeOf(cell)};
}

void TileMapManager::removeXY(float x, float z) {
    const auto cell = cellAt(x, z);
    // Freeing a free cell must not raise free_, or randomXY would search a full map forever.
    if (!cell || now_.at(*cell) == 0) return;
    now_.at(*cell) = 0;
    ++free_;
}

bool TileMapManager::isFree(float x, float z) const {
    const auto cell = cellAt(x, z);
    // Points outside the map count as free, and so does every point before a map is read.
    return !cell || now_.at(*cell) == 0;
}

vec2 TileMapManager::placeOf(ivec2 cell) const {
    const int side = now_.tilewidth, half = side / 2;
    // With tiles of 100 pixels, cell (20, 20) has its centre at (0.5, -0.5): columns grow with x,
    // rows against z.
    return vec2((cell.x - middle) * side + half, (middle - cell.y) * side - half) / pixels;
}

vec2 TileMapManager::getXYByPosition(float x, float z) const {
    const auto side = static_cast<float>(now_.tilewidth);
    // The inverse of placeOf: (0.5, -0.5) becomes (50, -50) pixels, the half tile takes that to
    // (0, 0), and the result is (20, 20). cellAt rounds, so points around a centre fall into its
    // cell.
    const vec2 way = (vec2(x, z) * pixels + vec2(-1, 1) * static_cast<float>(now_.tilewidth / 2)) / side;
    return {way.x + middle, middle - way.y};
}

std::optional<ivec2> TileMapManager::cellAt(float x, float z) const {
    if (now_.cells.empty()) return std::nullopt;
    const ivec2 cell(glm::round(getXYByPosition(x, z)));
    return now_.holds(cell) ? std::optional(cell) : std::nullopt;
}

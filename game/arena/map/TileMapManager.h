#pragma once
#include <map>

#include "game/arena/map/TileMap.h"
#include "game/core/Singleton.h"

/// Keeps track of the free cells of an offline map, so that food and heroes do not appear inside obstacles.
class TileMapManager : public Singleton<TileMapManager> {
public:
    /// Starts with the original cells of a map, discarding all changes. False if there is no such map.
    bool readTileMap(int id);
    /// The original cells of a map, or null.
    const TileMap* drawn(int id);

    struct Place {
        ivec2 cell;  ///< column and row
        vec2 at;     ///< its centre in the world, x and z
    };
    /// Occupies a random free cell. Empty if there is none.
    std::optional<Place> randomXY();
    /// Frees the cell at a point in the world (x, z), whatever occupied it.
    void removeXY(float x, float z);
    bool isFree(float x, float z) const;

    /// The cell at a point in the world, as column and row; whole numbers are the centres of cells.
    vec2 getXYByPosition(float x, float z) const;
    vec2 placeOf(ivec2 cell) const;

private:
    std::optional<ivec2> cellAt(float x, float z) const;

    std::map<int, TileMap> drawn_;  // original maps, as read from their files
    TileMap now_;                   // cells of the current match
    int free_ = 0;                  // number of free cells
};

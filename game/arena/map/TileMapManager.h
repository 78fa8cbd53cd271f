#pragma once
#include <map>

#include "game/arena/map/TileMap.h"
#include "game/core/Singleton.h"

/// Knows which cells of an offline match's map are free, so that food and heroes appear where nothing stands.
class TileMapManager : public Singleton<TileMapManager> {
public:
    /// Takes a map as it was drawn; what lay on it before is forgotten. False when there is no such map.
    bool readTileMap(int id);
    /// A map as it was drawn, or none.
    const TileMap* drawn(int id);

    struct Place {
        ivec2 cell;  ///< column and row
        vec2 at;     ///< its middle in the world, x and z
    };
    /// Takes any free cell. None when all are taken.
    std::optional<Place> randomXY();
    /// Frees the cell below a point of the world, x and z, whatever was on it.
    void removeXY(float x, float z);
    bool isFree(float x, float z) const;

    /// The cell below a point of the world: whole numbers are the middles of cells.
    vec2 getXYByPosition(float x, float z) const;
    vec2 placeOf(ivec2 cell) const;

private:
    std::optional<ivec2> cellAt(float x, float z) const;

    std::map<int, TileMap> drawn_;  // as read from their files
    TileMap now_;                   // of this match
    int free_ = 0;                  // cells of it
};

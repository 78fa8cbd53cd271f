#pragma once
#include <string>
#include <vector>

#include "engine/base/Rect.h"
#include "engine/object/Component.h"
#include "game/arena/map/TileMap.h"

/// What the cells of a map look like in one arena, the template of each kind. Their numbers in the map are the order
/// below, from 1; of those up to the pond, any number of cells side by side is one piece.
class TileSet : public Component {
public:
    static Fields fields();

    enum Kind { ground, wall, fence, pond, tree, rock, plant, grass, landmark = 9, count };
    std::array<TemplateName, count> pieces;
    // Where nobody comes: the ground there, and what grows on it
    TemplateName outside, beyond;
};

/// Raises what stands on a map from the map's own cells, so that walls and free cells cannot disagree: `<Terrain
/// map="3" landmark="prefab/Obstacle/Fountain"/>`. The arena that is played gives the look; the landmark is the map's
/// own.
class Terrain : public Component {
public:
    static auto fields() { return Fields{field("map", &Terrain::map_), field("landmark", &Terrain::landmark_)}; }

    void onCreate() override;

private:
    /// Cells of one kind that form a rectangle: the first one, and how many there are across and down.
    struct Patch {
        int kind;
        ivec2 first, size;
    };
    static bool areAll(const TileMap& map, const Patch& patch);
    static std::vector<Patch> patchesOf(TileMap map);
    static Rect joined(const Patch& patch, const TileMap& map);
    void raise(TemplateName piece, const Patch& patch, const TileMap& map);
    void plantGrass(const TileMap& map);
    void strew(const Object& look, TileMap map) const;
    void surround(const TileSet& look, const TileMap& map);

    int map_ = 1;
    TemplateName landmark_;
};

/// A piece of a map that grows to the size of its cells without being stretched: walls and ponds.
class Block : public Component {
public:
    static auto fields() { return Fields{field("height", &Block::height_)}; }

    /// So many units wide and deep. What is one unit thick runs along its own z, so that who jumps over it knows the
    /// way; thicker ones are too wide for that.
    void setSize(vec2 size);

private:
    float height_ = 0;
};

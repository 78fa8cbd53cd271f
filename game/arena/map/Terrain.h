#pragma once
#include <string>
#include <vector>

#include "engine/base/Rect.h"
#include "engine/object/Component.h"
#include "game/arena/map/TileMap.h"

/// The templates for the kinds of cells in one arena. The order below gives their numbers in the map, starting at 1.
/// For the kinds up to the pond, adjacent cells of any number form a single piece.
class TileSet : public Component {
public:
    static Fields fields();

    enum Kind { ground, wall, fence, pond, tree, rock, plant, grass, landmark = 9, count };
    std::array<TemplateName, count> pieces;
    // Outside the playing area: the ground, and the plants on it
    TemplateName outside, beyond;
};

/// Builds the objects of a map from its cells, so that walls and free cells always match:
/// `<Terrain map="3" landmark="prefab/Obstacle/Fountain"/>`. The look depends on the current arena; the landmark
/// belongs to the map.
class Terrain : public Component {
public:
    static auto fields() { return Fields{field("map", &Terrain::map_), field("landmark", &Terrain::landmark_)}; }

    void onCreate() override;

private:
    /// A rectangle of cells of one kind: the first cell, and the number of columns and rows.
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

/// A piece of a map that can be resized to fit its cells without distortion: a wall or a pond.
class Block : public Component {
public:
    static auto fields() { return Fields{field("height", &Block::height_)}; }

    /// Sets width and depth in units. A piece that is one unit thick is turned to run along its own z axis, which tells
    /// heroes in which direction they can jump over it; thicker pieces are too wide for that.
    void setSize(vec2 size);
    float height() const { return height_; }

private:
    float height_ = 0;
};

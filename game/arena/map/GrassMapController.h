#pragma once
#include <map>

#include "game/core/Singleton.h"

class Mesh;

/// Knows where tall grass stands on a map and where its dark room is, so that heroes can hide there.
///
/// A map says so by its children: "roofBox" lies over the dark room, and "grass" holds the groups of grass, each tile
/// of them one unit wide. Those of "grass1" and "grass2" are drawn together, in their groups.
class GrassMapController : public Singleton<GrassMapController> {
public:
    using Cell = std::pair<int, int>;
    using Tiles = std::map<Cell, Ref<Object>>;

    /// Takes what a new map has. The grass and the room of the last one end with it.
    void Init(const Object& map);
    void Clear();

    /// Grass by the cell that it covers.
    const Tiles& tiles() const { return tiles_; }
    static Cell cellOf(float x, float z) { return {static_cast<int>(x + 0.5f), static_cast<int>(z + 0.5f)}; }
    Object* GetGrassTileByPos(Cell cell) const;

    bool IsInGrass(float x, float z) const;
    bool IsInBlackRoom(float x, float z) const;

    /// What is drawn of each group: the grass itself, and that through which one sees. None on maps without.
    Ref<Mesh> grassMeshObj1, grassMeshObj2, halfGrassMeshObj1, halfGrassMeshObj2;

private:
    Tiles tiles_;
    vec2 blackRoomMin_{0}, blackRoomMax_{0};
};

/// Draws many small pieces of ground as one.
namespace MeshCombine {
/// Gives the target what all of them show, where they lie, and hides them.
void Combine(Mesh& target, const GrassMapController::Tiles& objects);
}  // namespace MeshCombine

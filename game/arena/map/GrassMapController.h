#pragma once
#include <map>

#include "game/core/Singleton.h"

class Mesh;

/// Knows where a map has tall grass and a dark room, in which heroes can hide.
///
/// These are defined by the map's children: "roofBox" covers the dark room, and "grass" contains the groups of grass,
/// whose tiles are one unit wide. The tiles of "grass1" and "grass2" are each drawn as one mesh.
class GrassMapController : public Singleton<GrassMapController> {
public:
    using Cell = std::pair<int, int>;
    using Tiles = std::map<Cell, Ref<Object>>;

    /// Reads a new map, and forgets the grass and dark room of the last one.
    void Init(const Object& map);
    void Clear();

    /// The grass tiles by cell.
    const Tiles& tiles() const { return tiles_; }
    static Cell cellOf(float x, float z) { return {static_cast<int>(x + 0.5f), static_cast<int>(z + 0.5f)}; }
    Object* GetGrassTileByPos(Cell cell) const;

    bool IsInGrass(float x, float z) const;
    bool IsInBlackRoom(float x, float z) const;

    /// The combined mesh of each group: the normal grass and its transparent version. Null on maps without grass.
    Ref<Mesh> grassMeshObj1, grassMeshObj2, halfGrassMeshObj1, halfGrassMeshObj2;

private:
    Tiles tiles_;
    vec2 blackRoomMin_{0}, blackRoomMax_{0};
};

/// Draws many small pieces of ground as one mesh.
namespace MeshCombine {
/// Copies all these pieces into the target, at their positions, and hides the originals.
void Combine(Mesh& target, const GrassMapController::Tiles& objects);
}  // namespace MeshCombine

/*
 * Indexes a map's grass tiles by cell and its dark room as a rectangle, so that a position can be
 * tested without contacts. `Init` gathers both from the map's children, then merges the tiles of
 * each normal group into that group's mesh through `MeshCombine`. Merged tiles are hidden but stay
 * in the index, so lookups still find them.
 */
#include "game/arena/map/GrassMapController.h"

#include <ranges>

#include "engine/draw/world/Mesh.h"
#include "game/core/SingletonMade.h"

template class Singleton<GrassMapController>;

void GrassMapController::Init(const Object& map) {
    // Must come first: `emplace` keeps what is there, so a tile left from the last map would win
    // over the new one in its cell.
    Clear();
    if (const Object* box = map.child("roofBox")) {
        // The box lies flat, so its height extends along the world's z axis.
        const vec3 middle = box->transform().worldPosition(), size = box->transform().scale();
        // The second component is the world's z: a box at x 10, z 4 with scale 6 by 4 covers x 7
        // to 13 and z 2 to 6.
        const vec2 at(middle.x, middle.z), half = vec2(size) * 0.5f;
        blackRoomMin_ = at - half;
        blackRoomMax_ = at + half;
    }
    const Object* grass = map.child("grass");
    if (!grass) return;
    for (const Object* group : grass->children())
        for (Object* tile : group->children()) {
            const vec3 at = tile->transform().worldPosition();
            if (!tiles_.emplace(cellOf(at.x, at.z), *tile).second)
                game().log().warning("two tiles of grass at " + std::to_string(at.x) + ":" + std::to_string(at.z));
        }

    const auto meshOf = [grass](std::string_view name) {
        const Object* holder = grass->child(name);
        return holder ? holder->get<Mesh>() : nullptr;
    };
    grassMeshObj1 = meshOf("grass1");
    grassMeshObj2 = meshOf("grass2");
    halfGrassMeshObj1 = meshOf("halfgrass1");
    halfGrassMeshObj2 = meshOf("halfgrass2");
    if (!grassMeshObj1 || !grassMeshObj2) return;
    for (const Ref<Mesh>& mesh : {grassMeshObj1, grassMeshObj2}) {
        Tiles own = tiles_;
        // Works on a copy, since the index must keep the tiles of both groups.
        std::erase_if(own, [&](const auto& tile) { return tile.second->parent() != &mesh->object(); });
        MeshCombine::Combine(*mesh, own);
    }
}

void GrassMapController::Clear() {
    tiles_.clear();
    blackRoomMin_ = blackRoomMax_ = vec2(0);
}

Object* GrassMapController::GetGrassTileByPos(Cell cell) const {
    const auto tile = tiles_.find(cell);
    return tile == tiles_.end() ? nullptr : tile->second.get();
}

// The position (2.7, 4.2) belongs to cell (3, 4), by the same rounding as in `Init`.
bool GrassMapController::IsInGrass(float x, float z) const { return !tiles_.empty() && tiles_.contains(cellOf(x, z)); }

bool GrassMapController::IsInBlackRoom(float x, float z) const {
    return x >= blackRoomMin_.x && x <= blackRoomMax_.x && z >= blackRoomMin_.y && z <= blackRoomMax_.y;
}

void MeshCombine::Combine(Mesh& target, const GrassMapController::Tiles& objects) {
    target.clear();
    for (const auto& [cell, object] : std::views::reverse(objects))  // the farther ones of each column first
        if (const Mesh* mesh = object ? object->getInChildren<Mesh>() : nullptr) {
            target.take(*mesh);
            object->hide();
        }
    target.object().show();
}

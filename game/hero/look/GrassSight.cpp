/*
 * Checks every fifth step, while its hero lives, whether that hero is in grass. The answer decides
 * which enemies are visible, which tiles around it are thin, and whether `weigh` slows it.
 * `isGrass_` and `thin_` hold the last result, so numbers and meshes are only redone when it
 * changes.
 */
#include "game/hero/look/GrassSight.h"

#include "engine/draw/world/Mesh.h"
#include "engine/object/World.h"
#include "game/hero/look/Look.h"
#include "game/hero/skills/SkillController.h"

void GrassSight::onCreate() {
    object().get<SkillController>()->slowing.add(*this, &GrassSight::weigh);
    thinOut({});  // its hero may have fallen in the grass before
}

void GrassSight::onFixedStep() {
    constexpr std::uint64_t pause = 5;  // steps
    if (game().steps() % pause == 0 && !object().get<PlayerEvent>()->getIsDead()) ProcessGrass();
}

void GrassSight::ProcessGrass() {
    const vec3 place = transform().worldPosition();
    const bool isGrass = GrassMapController::Instance()->IsInGrass(place.x, place.z);
    // The new state is stored before the numbers are computed again, because `weigh` reads it.
    if (std::exchange(isGrass_, isGrass) != isGrass) object().get<SkillController>()->updateBaseAttributes();
    lookAround(isGrass);

    constexpr int reach = 3;  // cells to each side
    std::set<GrassMapController::Cell> around;
    const auto [x, z] = GrassMapController::cellOf(place.x, place.z);
    // At most 7 by 7 cells, and only those with a tile. Outside the grass the set stays empty,
    // which makes all thin tiles whole again.
    if (isGrass)
        for (int i = x - reach; i <= x + reach; ++i)
            for (int j = z - reach; j <= z + reach; ++j)
                if (GrassMapController::Instance()->GetGrassTileByPos({i, j})) around.emplace(i, j);
    if (around != thin_) thinOut(std::move(around));
}

void GrassSight::weigh(Stats& now) {
    constexpr float slower = 0.7f;
    if (isGrass_) now.moveSpeed *= slower;
}

/// A hero in the grass is seen only from close by and from inside the grass; a hero in the dark, only from the dark.
void GrassSight::lookAround(bool isGrass) const {
    constexpr float near = 3;
    const GrassMapController& map = *GrassMapController::Instance();
    const vec3 own = transform().worldPosition();
    // Grass comes before darkness: a hero in the grass of a dark room does not see into the dark.
    // From the dark, enemies in the light are visible too.
    const bool isDark = !isGrass && map.IsInBlackRoom(own.x, own.z);
    game().world().eachRunning<PlayerEvent>([&](const PlayerEvent& other) {
        if (other.playerType != eEnemy) return;
        const vec3 place = other.transform().worldPosition();
        if (map.IsInGrass(place.x, place.z))
            other.look().SetBodyVisible(isGrass && glm::distance(own, place) <= near);
        else
            other.look().SetBodyVisible(isDark || !map.IsInBlackRoom(place.x, place.z));
    });
}

void GrassSight::thinOut(std::set<GrassMapController::Cell> cells) {
    // Stored first, since the sorting below reads it.
    thin_ = std::move(cells);
    const GrassMapController& map = *GrassMapController::Instance();
    for (const auto& [whole, thin] :
         {std::pair{map.grassMeshObj1, map.halfGrassMeshObj1}, std::pair{map.grassMeshObj2, map.halfGrassMeshObj2}}) {
        if (!whole || !thin) return;
        GrassMapController::Tiles near, rest;
        // A tile belongs to the mesh that is its parent. Both meshes are built anew from all their
        // tiles, so a cell that has left `thin_` goes back to the whole one.
        for (const auto& [cell, tile] : map.tiles())
            if (tile && tile->parent() == &whole->object()) (thin_.contains(cell) ? near : rest).emplace(cell, tile);
        MeshCombine::Combine(*thin, near);
        thin->transform().setAlpha(0.5f);
        MeshCombine::Combine(*whole, rest);
    }
}

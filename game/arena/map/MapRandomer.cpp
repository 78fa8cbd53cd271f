/*
 * Creates a map below the scene's obstacle object and finds places on it. Offline, `randomMapId`
 * picks a map and reads its cells, and `randomMap` creates it; online, `initMap` creates the given
 * one directly. `randomPosition` depends on both the arena's size, which `loadScene` sets, and the
 * cells in `TileMapManager`.
 */
#include "game/arena/map/MapRandomer.h"

#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "game/arena/map/GrassMapController.h"
#include "game/arena/map/TileMapManager.h"
#include "game/core/GameValues.h"
#include "game/core/SingletonMade.h"
#include "game/core/mode/ArenaRules.h"

template class Singleton<MapRandomer>;

bool MapRandomer::randomMapId() {
    currentMapId_ = game().random().whole(1, ArenaRules::now().maps + 1);
    return TileMapManager::Instance()->readTileMap(currentMapId_);
}

bool MapRandomer::initMap(int mapId) { return mapId < 1 || loadScene(mapId); }

/// The side length of a map's arena; 0 to keep that of the previous map.
static float sideOf(int mapId) {
    // The limits are tested in ascending order: map 18 gives 40, map 19 gives 65.
    if (mapId <= 18) return 40;
    if (mapId <= 22) return 65;
    if (mapId == 23) return 140;
    return mapId == 27 || mapId == 28 ? 120.0f : 0.0f;
}

bool MapRandomer::loadScene(int mapId) {
    // Looked up before anything is destroyed, as a failure must leave the old map in place.
    const Template* layout =
        game().part<Templates>().find(TemplateName::fromOutside("prefab/Obstacle/obstacle" + std::to_string(mapId)));
    if (!layout) return false;  // already reported
    Object* parent = GameValues::Instance()->ObstacleObjects.get();
    if (parent) parent->destroyChildren();
    GrassMapController::Instance()->Clear();  // the new map registers its grass when it is shown
    Object& map = layout->copy(game().world(), parent);
    map_ = map;
    if (const float side = sideOf(mapId); side > 0) mapSize = side;
    return true;
}

vec3 MapRandomer::randomPosition() {
    constexpr float height = 1, room = 5;
    constexpr int tries = 1000;
    const Ref<Object>& own = GameValues::Instance()->player;
    vec3 place{0, height, 0};
    for (int i = 0; i < tries; ++i) {
        // One unit inside the edge: with a side of 40, from -19 to 19.
        const float half = mapSize / 2 - 1;
        place.x = game().random().real(-half, half);
        place.z = game().random().real(-half, half);
        const bool isClose = own && glm::distance(own->transform().worldPosition(), place) < room;
        if (!isClose && TileMapManager::Instance()->isFree(place.x, place.z)) break;
    }
    // After 1000 misses this is the last place tried.
    return place;
}

Routine MapRandomer::loadSceneIE(int sceneId) {
    co_await seconds(0.2f);
    game().world().loadScene("Main" + std::to_string(sceneId));
}

#pragma once
#include "game/core/Singleton.h"

/// Chooses the map of a match and creates it. Map 3 is defined in `assets/prefab/Obstacle/obstacle3.xml`.
class MapRandomer : public Singleton<MapRandomer> {
public:
    /// Height at which everything on a map is placed; the middle of a hero is at 1.
    static constexpr float ground = 0.5f;

    float mapSize = 40;  ///< side length of the arena, whose middle is the world's origin

    /// Called at the start; there is nothing to prepare.
    void onStart() {}

    /// Picks a random offline map for the current arena and reads its cells. False if that map cannot be read.
    bool randomMapId();
    void randomMap() { loadScene(currentMapId_); }
    /// Loads the map of an online room; 0 keeps the current one.
    bool initMap(int mapId);
    bool loadScene(int mapId);  ///< false if there is no such map; then the old one stays
    /// A part of the map, such as "spikes0", or null.
    Object* part(std::string_view name) const { return map_ ? map_->child(name) : nullptr; }

    /// A place for a new hero: free ground, at a hero's height and not too close to the player's hero.
    vec3 randomPosition();

    // Kept for others: the game itself calls none of these
    int getCurrentMapId() const { return currentMapId_; }
    /// Replaces the current scene by another one, such as "Main2".
    Routine loadSceneIE(int sceneId);

private:
    int currentMapId_ = 1;
    Ref<Object> map_;
};

#pragma once
#include "engine/object/Signal.h"
#include "game/core/Singleton.h"

/// Chooses the map of a match and lays it out: `assets/prefab/Obstacle/obstacle3.xml` is what stands on map 3.
class MapRandomer : public Singleton<MapRandomer> {
public:
    /// Height of all that lies or stands on a map; heroes have their middle at 1.
    static constexpr float ground = 0.5f;

    float mapSize = 40;  ///< side of the arena; its middle is the world's
    int getCurrentMapId() const { return currentMapId_; }

    /// A step of the start; there is nothing to prepare.
    void onStart() {}

    /// Draws the next offline map for the current arena, and takes its cells. False when it has none.
    bool randomMapId();
    void randomMap() { loadScene(currentMapId_); }
    /// The map of an online room; 0 leaves everything as it is.
    bool initMap(int mapId);
    bool loadScene(int mapId);  ///< false when there is no such map; the old one stays
    /// Another scene takes the place of this one: "Main2".
    Routine loadSceneIE(int sceneId);
    Signal<> laidOut;           ///< another map lies there
    /// A part of it, such as "spikes0", or none.
    Object* part(std::string_view name) const { return map_ ? map_->child(name) : nullptr; }

    /// Where a hero may appear: free ground, at a hero's height and not too close to the player's own.
    vec3 randomPosition();

private:
    int currentMapId_ = 1;
    Ref<Object> map_;
};

#pragma once
#include "game/core/Singleton.h"

/// Builds the map of a match.
class MapRandomer : public Singleton<MapRandomer> {
public:
    static constexpr float ground = 0.5f;
    float mapSize = 0;  ///< side of the arena

    /// A step of the start; there is nothing to prepare.
    void onStart() {}
};

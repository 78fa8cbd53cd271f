#pragma once
#include "game/core/Singleton.h"

/// The small map of large rooms: the landmarks, where the own hero is and, once it has learned to sense them, the
/// chests.
class MiniMapManager : public Singleton<MiniMapManager> {
public:
    /// A match begins; only some modes have such a map.
    void ShowMap();
    void HideMap();

    void onFrame() override;

private:
    void showLandmarks();
    void place(Object& marker, vec3 at) const;

    Ref<Object> map_;
    float mapLength_ = 0;  // side of the arena
};

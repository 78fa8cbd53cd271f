#pragma once
#include "game/core/Singleton.h"

class PlayerEvent;

/// The small map of large rooms: the landmarks, where the own hero is and, once it has learned to sense them, the
/// chests. In a battle royale also the gas, and what of the arena will stay safe for a while.
class MiniMapManager : public Singleton<MiniMapManager> {
public:
    /// A match begins; only some modes have such a map.
    void ShowMap();
    void HideMap();

    /// How large both circles are in the arena. On the map they never grow.
    void setFogRadius(float radius) { shrink("gas/fogFlag", radius); }
    void setSecurityRadius(float radius) { shrink("gas/securityAreaFlag", radius); }
    void hideFlag();

    /// Marks who leads; nobody hides the mark.
    void UpdateFirstPositon(const PlayerEvent* first);

    void onFrame() override;

private:
    void showLandmarks();
    static void makeRoom(vec3 bars, vec3 wayOut);
    void place(Object& marker, vec3 at) const;
    void shrink(std::string_view circle, float radius) const;
    float scale() const;  // pixels in a unit of the arena

    Ref<Object> map_;
    float mapLength_ = 0;  // side of the arena
};

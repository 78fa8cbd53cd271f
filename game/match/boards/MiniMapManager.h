#pragma once
#include "game/core/Singleton.h"

class PlayerEvent;

/// The small map of large rooms: the landmarks, the player's hero and, once it has learned to sense them, the
/// chests. In a battle royale it also shows the gas, and the area that will stay safe for a while.
class MiniMapManager : public Singleton<MiniMapManager> {
public:
    /// Called when a match begins. Only some modes have a map.
    void ShowMap();
    void HideMap();

    /// The radius of each circle in the arena. On the map they only ever shrink. Once the gas has closed, its radius is
    /// 0, and nothing marks it any more.
    void setFogRadius(float radius) {
        if (radius > 0) shrink("gas/fogFlag", radius);
    }
    void setSecurityRadius(float radius) { shrink("gas/securityAreaFlag", radius); }
    void hideFlag();

    void onFrame() override;

    // Kept for others: the game itself calls none of these
    /// Marks the leading hero. Null removes the mark.
    void UpdateFirstPositon(const PlayerEvent* first);

private:
    void showLandmarks();
    static void makeRoom(vec3 bars, vec3 wayOut);
    void place(Object& marker, vec3 at) const;
    void shrink(std::string_view circle, float radius) const;
    float scale() const;  // pixels in a unit of the arena

    Ref<Object> map_;
    float mapLength_ = 0;  // side of the arena
};

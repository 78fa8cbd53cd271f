#pragma once
#include "engine/object/Component.h"

/// A room that cannot be looked into from outside. When the player enters, its roof disappears and most of the light
/// goes out.
class DarkRoom final : public Component {
public:
    void onEnter(Collider& other) override { cover(other, false); }
    void onLeave(Collider& other) override { cover(other, true); }
    void onLateFrame() override;

private:
    void cover(const Collider& hero, bool covered);
    void setCovered(bool covered);

    Ref<Object> known_;  // the player's hero, once the room has met or looked for it
};

#pragma once
#include "engine/device/Sticks.h"
#include "game/hero/PlayerEvent.h"

/// Lets the player control their hero: the left stick moves its legs, the right one aims and fires. Touch, mouse and
/// keys all use the same two sticks.
class Thumbs final : public Component {
public:
    void onBegin() override;

private:
    void onStart(const StickEvent& event);
    void onMove(const StickEvent& event);
    void onEnd(const StickEvent& event);
    void letGo();
    PlayerEvent& hero() const { return *object().get<PlayerEvent>(); }
};

#pragma once
#include "engine/device/Sticks.h"
#include "game/hero/PlayerEvent.h"

/// Lets the player's sticks drive the own hero: the left one its legs, the right one its hand. Thumbs, mouse and keys
/// all lean the same two.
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

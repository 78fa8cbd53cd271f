#pragma once
#include "game/hero/Legs.h"

/// Lets a hero hop over the walls that it runs into.
class WallHop final : public Component {
public:
    void onEnter(Collider& other) override;

private:
    Routine hop(vec2 across);
};

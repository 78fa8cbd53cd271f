#pragma once
#include "engine/object/Component.h"

/// A room into which nobody sees from outside. Its roof is gone for the player who stands in it, and so is most of the
/// light.
class DarkRoom final : public Component {
public:
    void onEnter(Collider& other) override { cover(other, false); }
    void onLeave(Collider& other) override { cover(other, true); }

private:
    void cover(const Collider& hero, bool covered) const;
};

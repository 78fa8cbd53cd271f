#pragma once
#include "game/hero/legs/Legs.h"

/// Lets a hero hop over walls that it runs into, if there is room behind them. Trees, rocks and wide walls still stop
/// it, even in the air.
class WallHop final : public Component {
public:
    void onEnter(Collider& other) override { meet(other); }
    void onStay(Collider& other) override;

private:
    void meet(const Collider& wall);
    vec2 wayOver(const Collider& wall) const;
    float landing(vec2 across, float least) const;
    vec2 nearestRoom() const;
    bool canStand(vec2 way) const;
    bool isFree(vec2 way, std::string_view as) const;
    bool isLed() const;
    /// While it flies, trees and rocks still stop it, but walls do not.
    void setFlies(bool flies);
    Routine hop(vec2 way);
};

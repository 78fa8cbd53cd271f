#pragma once
#include "game/hero/legs/Legs.h"

/// Lets a hero hop over the walls that it runs into, where there is room behind them. Trees, rocks and wide walls stop
/// it like everybody else, also in the air.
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
    /// While it flies its feet stand in no wall's way.
    void setFlies(bool flies);
    Routine hop(vec2 way);
};

#pragma once
#include "engine/object/Component.h"

class Particles;

/// The circle of the arena that is still safe. It is surrounded by gas, and a hero in the gas is shown the way out.
class CircleController final : public Component {
public:
    static Fields fields();

    /// The server has sent the circle's place and size.
    void refreshSmogByData(vec2 middle, float radius);

    void onCreate() override;
    void onFrame() override;

    // Kept for others: the game itself calls none of these
    /// The radius that the schedule gives for the current time, for rooms whose server does not send it.
    static float ComputerRedius();

private:
    void UpdateSphere(float radius);
    void showWay();

    Ref<Particles> smoke_, kulou_;  // clouds and skulls
    Ref<Object> way_;               // an arrow beside the player's hero
    float smokeDensity_ = 0, kulouDensity_ = 0;  // particles a second, for each unit of the radius
    float told_ = 0, shown_ = 0;
};

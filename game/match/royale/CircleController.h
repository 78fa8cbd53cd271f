#pragma once
#include "engine/object/Component.h"

class Particles;

/// The circle that is still safe, in the arena: gas hangs around it, and whoever stands in that is shown the way out.
class CircleController final : public Component {
public:
    static Fields fields();

    /// The server says where it is now, and how large.
    void refreshSmogByData(vec2 middle, float radius);
    /// What the schedule has for it at this time of the server, in a room that says nothing.
    static float ComputerRedius();

    void onCreate() override;
    void onFrame() override;

private:
    void UpdateSphere(float radius);
    void showWay();

    Ref<Particles> smoke_, kulou_;  // clouds and skulls
    Ref<Object> way_;  // an arrow beside the own hero
    float smokeBaseRadius_ = 1, smokeBaseRate_ = 0, kulouBaseRadius_ = 1, kulouBaseRate_ = 0;
    float told_ = 0, shown_ = 0;
};

// Components that lift something above the other widgets of its panel. Kept for others: no template of the game uses
// them.
#include "engine/draw/world/Particles.h"

namespace {

/// Draws its object far above all other layers, for example a hero among widgets.
class ControlModelLayer final : public Component {
public:
    static auto fields() { return Fields{field("LayerNums", &ControlModelLayer::LayerNums)}; }

    int LayerNums = 3300;

    void onBegin() override {
        if (Drawable* model = object().get<Drawable>()) model->setLayer(LayerNums);
    }
};
const Registered<ControlModelLayer> modelLayer{"ControlModelLayer"};

/// Draws the particles below its object above all its other children.
class ChangeParticleSysRenderQueue final : public Component {
public:
    void onEnable() override { ChangeEffectRender(); }
    void ChangeEffectRender() { run(lift()); }

private:
    Routine lift();

    int _maxRenderQueue = 0;
};
const Registered<ChangeParticleSysRenderQueue> particleOrder{"ChangeParticleSysRenderQueue"};

Routine ChangeParticleSysRenderQueue::lift() {
    constexpr int frames = 10;  // until the panel is laid out
    for (int i = 0; i < frames; ++i) co_await endOfFrame();
    const auto all = object().allInChildren<Drawable>();
    for (const Drawable* one : all)
        if (!dynamic_cast<const Particles*>(one)) _maxRenderQueue = std::max(_maxRenderQueue, one->layer());
    for (Drawable* one : all)
        if (dynamic_cast<Particles*>(one) && one->object().isShown()) one->setLayer(_maxRenderQueue + 1);
}

}  // namespace

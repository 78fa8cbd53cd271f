#pragma once
#include "game/hero/PlayerEvent.h"

/// A blade that circles around its hero and strikes whoever it touches, each time it comes round.
class Shuriken final : public Component {
public:
    void onBegin() override;
    void onEnter(Collider& other) override;

private:
    Ref<PlayerEvent> player_;
};

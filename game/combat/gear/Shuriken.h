#pragma once
#include "game/hero/PlayerEvent.h"

/// One blade that circles around its hero: it strikes whoever comes into its way, each time anew.
class Shuriken final : public Component {
public:
    void onBegin() override { player_ = object().getInParents<PlayerEvent>(); }
    void onEnter(Collider& other) override;

private:
    Ref<PlayerEvent> player_;
};

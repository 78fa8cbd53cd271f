#pragma once
#include "engine/object/Component.h"

/// Fades a tall thing while the player's hero is behind it.
class SeeThrough : public Component {
public:
    static auto fields() { return Fields{field("height", &SeeThrough::height_)}; }

    void onBegin() override;
    void onFrame() override;

private:
    float height_ = 2;
    Ref<Object> hero_;
};

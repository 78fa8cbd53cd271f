#pragma once
#include "engine/draw/Camera.h"

/// Keeps the camera on the player's hero, softly, and tells the mouse where on the screen that is.
class Follow : public Component {
public:
    static auto fields() { return Fields{field("hero", &Follow::hero_)}; }

    void onLateFrame() override;

private:
    Ref<Object> hero_;
};

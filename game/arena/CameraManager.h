#pragma once
#include "engine/object/Component.h"

/// Carries the match camera. Each frame begins here: first the network hands over what came, then everybody plays on
/// with it.
class CameraManager : public Component {
public:
    static constexpr int order = -100;

    void onBegin() override;
    void onFrame() override;
};

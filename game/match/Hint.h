#pragma once
#include "engine/object/Component.h"

/// Shows how something is done: its child "thumb" to players who touch the screen, "mouse" to others.
class Hint final : public Component {
public:
    void onEnable() override { onFrame(); }  // or the wrong one would be seen first
    void onFrame() override;
};

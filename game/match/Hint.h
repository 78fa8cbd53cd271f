#pragma once
#include "engine/object/Component.h"

/// Shows how something is done: its child "thumb" to who touches the screen, "mouse" to who has a mouse and keys.
class Hint final : public Component {
public:
    void onFrame() override;
};

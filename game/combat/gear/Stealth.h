#pragma once
#include "game/hero/PlayerEvent.h"

/// Nobody sees its hero while that stands and does not aim.
class Stealth final : public Component {
public:
    void onFrame() override;
    bool isHidden() const { return !isShown_; }

private:
    bool isShown_ = true;
};

#pragma once
#include "game/hero/PlayerEvent.h"

/// Hides its hero from the others while it stands still and does not aim.
class Stealth final : public Component {
public:
    void onFrame() override;
    bool isHidden() const { return !isShown_; }

private:
    bool isShown_ = true;
};

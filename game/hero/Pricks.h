#pragma once
#include "game/hero/PlayerEvent.h"

/// Shows the hits of spikes and saws. The server counts their damage.
class Pricks final : public Component {
public:
    static auto fields() { return Fields{field("out", &Pricks::isOut)}; }

    bool isOut = true;  ///< spikes come out and go in again

    void onEnter(Collider& other) override;
};

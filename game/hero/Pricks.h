#pragma once
#include "game/hero/PlayerEvent.h"

/// Spikes and saws: one sees that they hurt. What they take, the server counts.
class Pricks final : public Component {
public:
    static auto fields() { return Fields{field("out", &Pricks::isOut)}; }

    bool isOut = true;  ///< spikes come and go

    void onEnter(Collider& other) override;
};

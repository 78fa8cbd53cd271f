#pragma once
#include "game/hero/PlayerEvent.h"

/// Its hero takes less damage while it stands still.
class StandingShield final : public Component {
public:
    void onCreate() override;

private:
    void onMove(bool runs);
    void weigh(Stats& now);

    Ref<Object> shine_;
};

#pragma once
#include "game/hero/PlayerEvent.h"

/// Badly wounded, its hero runs faster and hits less.
class Coward final : public Component {
public:
    void onCreate() override;

private:
    void weigh(Stats& now);
};

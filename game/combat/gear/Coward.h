#pragma once
#include "game/hero/PlayerEvent.h"

/// When its hero is badly wounded it runs faster, but does less damage.
class Coward final : public Component {
public:
    void onCreate() override;

private:
    void weigh(Stats& now);
};

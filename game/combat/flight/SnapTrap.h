#pragma once
#include "game/combat/Flight.h"

/// Lies one step before its hero and waits for somebody to step on it.
class SnapTrap final : public Flight {
public:
    void onCreate() override;
    void onHit() override { spring(); }
    bool isOpen() const { return shot().isFlying; }
    /// Shuts, and is gone.
    void spring();

private:
    Routine shut();
};

/// The traps that a hero has laid. Only so many wait at once, and none outlives it.
class Traps final : public Component {
public:
    void add(SnapTrap& trap);
    void onCreate() override;

private:
    void clear();

    std::vector<Ref<SnapTrap>> traps_;  // the oldest first
};

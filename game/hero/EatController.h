#pragma once
#include "game/hero/PlayerEvent.h"

class FoodsController;

/// A hero's mouth, on its child "box_eat". It eats all food within its reach until the hero falls. The `Referee`
/// decides what the food gives.
class EatController : public Component {
public:
    /// Called once, when the hero is made.
    void check();
    /// Multiplies its reach.
    void setScale(float reach);

    /// Shows and sounds that it has eaten this.
    void taste(const FoodsController& piece) const;

    void onEnter(Collider& other) override;

    // Kept for others: the game itself calls none of these
    /// Eats a piece that is still on its way into the mouth.
    Routine onEXPFinish(Ref<FoodsController> piece);
    Routine onHPFinish(Ref<FoodsController> piece) { return onEXPFinish(piece); }

private:
    void eat(FoodsController& piece);

    Ref<PlayerEvent> hero_;  // null until `check`; until then it does not eat
};

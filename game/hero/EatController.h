#pragma once
#include "game/hero/PlayerEvent.h"

class FoodsController;

/// A hero's mouth, on its child "box_eat": whatever food comes within reach is eaten, until the hero falls. What a bite
/// gives, the `Referee` says.
class EatController : public Component {
public:
    /// A new life begins: finds the hero that it belongs to.
    void check();
    /// Reaches so many times as far.
    void setScale(float reach);

    /// One sees and hears that it has eaten this.
    void taste(const FoodsController& piece) const;

    /// The same for a piece that is still on its way into the mouth.
    Routine onEXPFinish(Ref<FoodsController> piece);
    Routine onHPFinish(Ref<FoodsController> piece) { return onEXPFinish(piece); }

    void onEnter(Collider& other) override;

private:
    void eat(FoodsController& piece);

    Ref<PlayerEvent> hero_;  // none: it eats nothing yet
};

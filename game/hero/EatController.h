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

    void onEnter(Collider& other) override;

private:
    Ref<PlayerEvent> hero_;  // none: it eats nothing yet
};

#pragma once
#include "engine/object/Component.h"

/// Makes the pieces below it glitter: now and then a spark lights up on a piece near the player's hero.
class Glitter : public Component {
public:
    static auto fields() { return Fields{field("sparks", &Glitter::sparks_)}; }

    void onEnable() override { every(0, 0.1f, &Glitter::shine); }
    void onDisable() override { cancel(&Glitter::shine); }

private:
    void shine();

    Ref<Object> sparks_;    // as many as can be lit at the same time
    std::size_t next_ = 0;  // the next spark to use
    Random chance_{1};      // a generator of its own, so that visual effects never change a match
};

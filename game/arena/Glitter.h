#pragma once
#include "engine/draw/world/Particles.h"

/// Lets the pieces below it glitter: now and then a spark lights up on one near the player's hero.
class Glitter : public Component {
public:
    static auto fields() { return Fields{field("sparks", &Glitter::sparks_)}; }

    void onEnable() override { every(0, 0.1f, &Glitter::shine); }
    void onDisable() override { cancel(&Glitter::shine); }

private:
    void shine();

    Ref<Object> sparks_;    // as many as light up at the same time
    std::size_t next_ = 0;  // of them
    Random chance_{1};      // its own: what is only seen must not change a match
};

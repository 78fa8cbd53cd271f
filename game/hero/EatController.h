#pragma once
#include "game/hero/PlayerEvent.h"

/// A hero's mouth, on its child "box_eat": whatever food comes within reach is drawn in. What a bite gives, the
/// `Referee` says.
class EatController : public Component {
public:
    /// Reaches so many times as far.
    void check() {}
    void setScale(float reach);
};

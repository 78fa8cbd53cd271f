#pragma once
#include "game/hero/PlayerEvent.h"

/// Which clip a hero's body plays: by what its legs and its hand do, and by the kind of its weapon. Hears, never
/// decides.
class Poses : public Component {
public:
    /// A clip by its name. What plays once goes back to what fits then; a fallen hero stays down.
    void play3DAnimation(std::string_view clip);
    /// The clip that fits the legs and the hand now.
    void checkAnimation();
};

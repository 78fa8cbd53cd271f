#pragma once
#include "engine/object/Signal.h"
#include "game/hero/PlayerEvent.h"

/// Carries a hero over the ground. Whoever drives it says which way; walls, gaps and the arena's edge are minded here.
class Legs : public Component {
public:
    /// Runs that way, at full speed however far the stick leans; too little (0.15) is none. False when it may not run.
    bool run(vec2 way);
    void stand();
    bool isMoving() const { return isMoving_; }
    /// The unit way of the last step.
    vec2 lastWay() const { return lastWay_; }

    float moveSpeedBase = 5;  ///< at level 1, before the factors of skills

    /// Back into the arena, if something put it outside.
    void modifyPosition();

    Signal<bool> changed;  ///< it begins to run (true), or stands
    Signal<> stepped;      ///< each step of a run: pets follow, spikes drop

private:
    bool isMoving_ = false;
    vec2 lastWay_{0};
};

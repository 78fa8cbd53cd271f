#pragma once
#include "engine/object/Signal.h"
#include "game/hero/PlayerEvent.h"

/// How a hero takes a hit and how it goes down: flinches, is pushed back, falls, slides, fades. Never says what
/// follows; it asks the `Referee`.
class Fall : public Component {
public:
    /// A hit pushes it along a heading, in degrees. While it is still pushed, others do not count.
    void Hitted(float heading, float repel);
    /// Where the last hit that hurt came from, which is where it will fall to. Told before the health is taken.
    void setLastHitAngle(float heading) { lastHitAngle_ = heading; }
    /// Whether a hit by touch counts now: at most one does every 0.3 seconds, whoever gives it. Asking begins the
    /// pause.
    bool getCanHitted();
    /// Shows that a hit was critical.
    void CritAnimation();

    bool canHitBack = true;  ///< some stand too firmly to be pushed

    bool isDead() const { return isDead_; }
    bool isHitted() const;  ///< it is still pushed
    /// Once in its life.
    void playFellGround();

    Signal<> fell;  ///< it goes down now: gear hides, pets leave

private:
    Routine deadMove(vec3 step);
    void playDeadSound();
    void stirDust();
    void dead();

    float lastHitAngle_ = 0;
    std::uint64_t gateOpens_ = 0;  // the last step in which it is closed
    bool isDead_ = false;
};

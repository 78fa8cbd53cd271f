#pragma once
#include <array>

#include "engine/object/Signal.h"
#include "game/hero/PlayerEvent.h"

/// How a hero reacts to hits: it flinches, is pushed back, and in the end falls, slides and fades. What happens after a
/// fall is up to the `Referee`.
class Fall : public Component {
public:
    /// A hit pushes it along a heading, in degrees. Does nothing while another hit is still pushing it.
    void Hitted(float heading, float repel);
    /// The heading of the last hit that hurt: it will fall that way. Set before the health is taken.
    void setLastHitAngle(float heading) {
        lastHitAngle_ = heading;
        lastHitAt_ = game().time();
    }
    /// When a hit on it was shown last.
    double lastHitAt() const { return lastHitAt_; }
    /// Whether a hit by touch counts now. If so, no other touch counts for 0.3 seconds. Touches that are only shown
    /// here, because another device decides about them, do not get in the way of those that count.
    bool getCanHitted(bool isShownOnly = false);
    /// Shows that a hit was critical.
    void CritAnimation();

    bool canHitBack = true;  ///< whether hits push it

    bool isDead() const { return isDead_; }
    bool isHitted() const;  ///< a hit is still pushing it
    /// It falls. Does nothing if it already has.
    void playFellGround();

    Signal<> fell;  ///< at the beginning of its fall

private:
    Routine deadMove(vec3 step);
    void playDeadSound();
    void stirDust();
    void dead();

    double lastHitAt_ = -1;
    float lastHitAngle_ = 0;
    std::array<std::uint64_t, 2> gatesOpen_{};  // the last step in which touches do not count; then of those only shown
    bool isDead_ = false;
};

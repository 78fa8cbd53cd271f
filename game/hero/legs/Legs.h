#pragma once
#include "engine/object/Signal.h"
#include "game/hero/PlayerEvent.h"

class Body;

/// Moves a hero over the ground. A driver gives the direction; this keeps the hero out of walls and gaps, and inside
/// the arena.
class Legs : public Component {
public:
    /// The children of a hero that collide with walls and with gaps.
    static constexpr std::array feet{"box_obstacle", "box_blankground"};

    /// Runs in that direction from now on. Its length does not change the speed, but below 0.15 the hero stands.
    /// Returns whether it runs.
    bool run(vec2 way);
    /// Walks with that velocity, in units a second, instead of the speed in its numbers.
    void stroll(vec2 velocity);
    void stand();
    /// Keeps it where it is, even if its driver wants to move it, until it is released.
    void hold(bool held);
    bool isMoving() const { return isMoving_; }
    /// Says that it runs or stands, for a hero that is not moved by its own legs.
    void setIsMoving(bool moves);
    /// Says in which direction it runs, for such a hero.
    void beLed(vec2 way) { lastWay_ = way; }
    /// The direction of its last step, with length 1.
    vec2 lastWay() const { return lastWay_; }

    /// Moves it in the next step, in addition to its own run, but not into walls. For pushes, slides and hops.
    void shift(vec3 way) { shift_ += way; }
    /// Puts it back into the arena if it is outside.
    void modifyPosition();

    /// Makes it a little slower, because it gained a level. Lasts until its numbers are computed again.
    void slowCurrentSpeed() { hero().now.moveSpeed *= 0.98f; }

    // Changed by skills
    bool drifts = false;      ///< it never stops, but goes on in the direction it ran
    void setThroughWall();    ///< from now on it hops over walls
    void setThroughBlankG();  ///< from now on it walks over gaps

    Signal<bool> changed;  ///< when it starts to run (true) or stops

    void onCreate() override;
    void onFixedStep() override;
    void onFrame() override;

private:
    friend class WallHop;
    PlayerEvent& hero() const { return *hero_; }
    void playRunSound();

    PlayerEvent* hero_ = nullptr;  // both live as long as this
    Body* body_ = nullptr;
    vec2 way_{0}, lastWay_{0};  // way_: its direction; 0 while it stands
    float pace_ = 0;            // the speed given to `stroll`; 0 while it runs
    vec3 shift_{0};
    bool isMoving_ = false;
    bool isHeld_ = false;
    bool isHopping_ = false;  // a hop moves it, and its driver cannot
    double nextSound_ = 0;
};

#pragma once
#include "engine/object/Signal.h"
#include "game/hero/PlayerEvent.h"

class Body;

/// Carries a hero over the ground. Whoever drives it says which way; walls, gaps and the arena's edge are minded here.
class Legs : public Component {
public:
    /// The parts of a hero that walls stop, and gaps.
    static constexpr std::array feet{"box_obstacle", "box_blankground"};

    /// Runs that way from now on, at full speed however far the stick leans; too little (less than 0.15) is none. False
    /// when it does not run.
    bool run(vec2 way);
    /// Strolls at a pace of its own, in units a second, whatever its numbers say.
    void stroll(vec2 velocity);
    void stand();
    /// Keeps it where it is, whatever its driver says, until it may go on.
    void hold(bool held) { isHeld_ = held; }
    bool isMoving() const { return isMoving_; }
    /// Whether it runs or stands, for a hero who is moved by someone else.
    void setIsMoving(bool moves);
    /// The way that it is led by someone else.
    void beLed(vec2 way) { lastWay_ = way; }
    /// The unit way of the last step of a run.
    vec2 lastWay() const { return lastWay_; }

    /// Moves it by so much in the next step, whatever it does itself, but into no wall: a push, a slide, a hop.
    void shift(vec3 way) { shift_ += way; }
    /// Back into the arena, if something put it outside.
    void modifyPosition();

    /// A little slower, until its numbers are summed up anew: it gained a level.
    void slowCurrentSpeed() { hero().now.moveSpeed *= 0.98f; }

    // What skills make of them
    bool drifts = false;      ///< never stands still, but goes on the way it ran
    void setThroughWall();    ///< hops over walls
    void setThroughBlankG();  ///< walks over gaps

    Signal<bool> changed;  ///< it begins to run (true), or stands
    Signal<> stepped;      ///< each step of a run: pets follow, spikes drop

    void onCreate() override;
    void onFixedStep() override;
    void onFrame() override;

private:
    friend class WallHop;
    PlayerEvent& hero() const { return *hero_; }
    void playRunSound();

    PlayerEvent* hero_ = nullptr;  // both live as long as this
    Body* body_ = nullptr;
    vec2 way_{0}, lastWay_{0};  // way_: of the run; none while it stands
    float pace_ = 0;            // of a stroll; 0 while it runs
    vec3 shift_{0};
    bool isMoving_ = false;
    bool isHeld_ = false;
    bool isHopping_ = false;  // nobody else steers meanwhile
    double nextSound_ = 0;
};

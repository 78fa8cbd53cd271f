#pragma once
#include "game/combat/pets/Pet.h"

/// A pet that runs beside its hero and shoots from there. Its template names a weapon of "CSV/weapon", whose shots it
/// fires with its own numbers. Derived classes decide when it shoots, and at whom.
class Follower : public Pet {
public:
    static Fields fields() {
        return Fields{Pet::fields(),
                      field("station", &Follower::station_),
                      field("rests", &Follower::rests_),
                      field("strays", &Follower::strays_),
                      field("weapon", &Follower::weapon_),
                      field("fan", &Follower::fan_)};
    }

protected:
    /// Messages contain the angle of an attack. Its heading is `zero` + `sign` × angle.
    Follower(float zero, float sign) : zero_(zero), sign_(sign) {}

    void act() final;
    /// Called in each step: shoots if it is time to.
    virtual void fight() = 0;
    void shoot(float heading);
    /// For a second it does not turn to where it runs.
    void keepLooking() { looksUntil_ = game().time() + 1; }

    // The numbers of its shots
    float range_ = 0, hit_ = 0, size_ = 1;
    float speed_ = 0;         // 0: a part of the hero's
    float speedPart_ = 0.5f;  // which part that is

private:
    void follow();
    void makeRoom();
    void go(vec3 way, float speed);
    void launch(float heading);
    void repeat(float angle) override;
    float headingOfWay(vec2 way) const override;

    vec2 station_{0};            // where it runs to, seen from its hero: to the right and up the screen
    vec2 rests_{0};              // where it rests without covering the hero, at most 1 from its station
    bool strays_ = true;         // it misses its station by a little, differently each time
    int weapon_ = TYPE_END;      // the number of its skill
    std::vector<float> fan_{0};  // an angle for each shot, in degrees beside its aim
    float zero_, sign_;

    float pace_ = 1;
    vec2 stray_{0};
    double looksUntil_ = 0;  // it does not turn to where it runs
};

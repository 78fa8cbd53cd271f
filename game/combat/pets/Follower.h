#pragma once
#include "game/combat/pets/Pet.h"

/// A pet that runs along at a place beside its hero and shoots from there. Its template says what: shots of a weapon
/// in "CSV/weapon", with the pet's own numbers. When and where to is for the classes made of this one.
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
    /// Others in the room read an attack's angle as `zero` + `sign` × angle.
    Follower(float zero, float sign) : zero_(zero), sign_(sign) {}

    void act() final;
    /// Shoots if it is time to.
    virtual void fight() = 0;
    void shoot(float heading);

    // Of its shots
    float range_ = 0, hit_ = 0, size_ = 1;
    float speed_ = 0;         // 0: by its hero's
    float speedPart_ = 0.5f;  // of that one's

private:
    void follow();
    void makeRoom();
    void go(vec3 way, float speed);
    void launch(float heading);
    void repeat(float angle) override;
    float headingOfWay(vec2 way) const override;

    vec2 station_{0};            // where it runs to, from its hero: to the right and up
    vec2 rests_{0};              // where it stands in nobody's way, no more than 1 from there
    bool strays_ = true;         // not always exactly there
    int weapon_ = TYPE_END;      // the number of its skill
    std::vector<float> fan_{0};  // degrees beside its aim, one for each shot
    float zero_, sign_;

    float pace_ = 1;
    vec2 stray_{0};
    double looksUntil_ = 0;  // where it has shot
};

#pragma once
#include "game/hero/PlayerEvent.h"

/// Things that circle around a hero, on one of its two holders.
class Circling : public Component {
public:
    void onCreate() override { holder_ = &object().at(path_); }
    void onFixedStep() override;

    /// The angle in a room, in degrees. It follows the clock of the room, with a turn in 3.6 seconds, so that everybody
    /// sees a hero's things at the same place.
    static float angleByClock();

protected:
    Circling(const char* holder, float speed) : path_(holder), speed_(speed) {}
    /// Adds one at a place in the holder. The holder's x–y plane lies flat on the ground.
    void put(TemplateName path, vec2 place);
    int count() const { return static_cast<int>(holder_->children().size()); }

    Object* holder_ = nullptr;  // of the hero

private:
    const char* path_;
    float speed_;  // degrees a second; the sign gives the direction
    float angle_ = 0;
};

/// Shields stop the shots of others.
class Shields final : public Circling {
public:
    Shields() : Circling("rotateDun", 600) {}
    void onFixedStep() override;
    /// Adds one, up to the number that its hero has learned.
    void getShield();
};

/// Blades hurt and push the heroes that they touch.
class Blades final : public Circling {
public:
    Blades() : Circling("rotateSh", -540) {}
    /// Makes as many as its hero has learned.
    void getShuriken();
};

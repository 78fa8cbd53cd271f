#pragma once
#include "game/hero/PlayerEvent.h"

/// What circles around a hero, on one of its two holders.
class Circling : public Component {
public:
    void onCreate() override { holder_ = &object().at(path_); }
    void onFixedStep() override;

    /// Online everybody sees a hero's things at the same place, by the clock of the room: degrees, a turn in 3.6
    /// seconds.
    static float angleByClock();

protected:
    Circling(const char* holder, float speed) : path_(holder), speed_(speed) {}
    /// One more, at a place in the holder, whose x–y plane lies flat.
    void put(TemplateName path, vec2 place);
    int count() const { return static_cast<int>(holder_->children().size()); }

private:
    const char* path_;
    float speed_;  // degrees a second; the sign is the way round
    float angle_ = 0;
    Object* holder_ = nullptr;  // of the hero
};

/// Shields stop the shots of others.
class Shields final : public Circling {
public:
    Shields() : Circling("rotateDun", 600) {}
    /// One more, up to as many as it has learned.
    void getShield();
};

/// Blades hurt and push whom they touch.
class Blades final : public Circling {
public:
    Blades() : Circling("rotateSh", -540) {}
    /// As many as it has learned.
    void getShuriken();
};

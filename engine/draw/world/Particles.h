#pragma once
#include <string>
#include <vector>

#include "engine/draw/Drawable.h"

/// What a template says of particles, each value under its name without the line at the end.
struct ParticleStyle {
    // When and where they are made
    float rate_ = 0;
    int burst_ = 0;       // at once in the beginning
    float duration_ = 0;  // 0: until it is stopped, or only the burst
    float radius_ = 0;
    float rim_ = 0;  // above 0: only outside of that radius, up to so far from it
    bool once_ = false;  // its object ends with the last of them
    bool plays_ = true;  // as soon as it is shown; else `play` begins

    // How they fly
    vec2 life_{1};
    vec2 speed_{1};       // along the object's up
    float spread_ = 180;  // degrees around that way
    bool flat_ = false;   // they keep to the plane in which they are drawn
    float gravity_ = 0, drag_ = 0;
    bool follows_ = false;  // they go where their object goes; others stay behind

    // How they look
    std::vector<PictureName> pictures_;  // one of these
    vec2 size_{0.2f};
    vec2 angle_{0}, spin_{0};      // degrees, and degrees a second
    Curve grow_;                   // size over life, which goes from 0 to 1
    std::vector<Colour> colours_;  // over life too
    bool glows_ = false;
};

/// Many small pictures that fly, grow, change their colour and fade: sparks, smoke, confetti. Lengths are units in the
/// world and pixels in the interface, where they lie among the widgets of their panel. All of it is written in a
/// template; two numbers are a range of which each particle gets its own value.
///
///     <particles picture="spark, star" burst="8" once="yes" life="0.2 0.4" speed="1.5 3" spread="60" gravity="6"
///                size="0.1 0.3" grow="0:1 1:0" colours="ffffff, ff5a1f00" angle="0 360" spin="-90 90" glows="yes"/>
///     and rate, duration, radius, rim, drag, flat, follows; what each means stands beside the members above.
///
/// In the world, those that fly when their object is destroyed fly on to their end.
class Particles final : public Drawable, private ParticleStyle {
public:
    static Fields fields();
    Particles() { setStands(true); }

    /// Begins anew; so does showing its object, unless it has `plays="no"`.
    void play();
    /// No more are made; those that fly go on.
    void stop() { emitting_ = false; }
    bool isOver() const { return !emitting_ && all_.empty(); }

    /// How many are made in a second.
    float rate() const { return rate_; }
    void setRate(float rate) { rate_ = rate; }
    /// Of the disc on which they are made, or around which.
    float radius() const { return radius_; }
    void setRadius(float radius) { radius_ = radius; }

    void onEnable() override;
    void onDisable() override;
    void onFrame() override;
    void draw(Batch& out) override;
    bool goesWhole() const override { return false; }

private:
    struct Particle {
        vec3 at, speed;
        float age, life, size, angle, spin;
        std::size_t picture;
    };
    using ParticleStyle::life_;  // not that of a component
    void emit(int count);
    void move(vec3 way);

    std::vector<Particle> all_;
    vec3 place_{0};  // of the object in the last frame
    vec3 way_{0};    // that it took them along since then
    float time_ = 0, owed_ = 0;
    bool emitting_ = false;
    bool isSuccessor_ = false;
};

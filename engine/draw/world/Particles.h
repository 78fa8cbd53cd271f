#pragma once
#include <string>
#include <vector>

#include "engine/draw/Drawable.h"

/// The settings of particles. In a template they have the same names, without the underscore.
struct ParticleStyle {
    // When and where they are made
    float rate_ = 0;
    int burst_ = 0;       // made at once at the beginning
    float duration_ = 0;  // seconds; 0: until stopped, or just the burst
    float radius_ = 0;
    float rim_ = 0;      // above 0: particles start outside the radius, up to this far from it
    bool once_ = false;  // destroys its object after the last particle
    bool plays_ = true;  // begins as soon as it is shown; otherwise `play` starts it

    // How they fly
    vec2 life_{1};
    vec2 speed_{1};       // along the object's up axis
    float spread_ = 180;  // degrees around that direction
    bool flat_ = false;   // particles stay in the plane in which they are drawn
    float gravity_ = 0, drag_ = 0;
    bool follows_ = false;  // particles move along with the object; otherwise they stay behind

    // How they look
    std::vector<PictureName> pictures_;  // each particle gets one of these
    vec2 size_{0.2f};
    vec2 angle_{0}, spin_{0};      // degrees, and degrees a second
    Curve grow_;                   // size over life, which goes from 0 to 1
    std::vector<Colour> colours_;  // over life too
    bool glows_ = false;
};

/// Many small pictures that fly, grow, change their colour and fade: sparks, smoke, confetti. Lengths are units in the
/// world and pixels in the interface, where they lie among the widgets of their panel. Everything is set in a template;
/// where there are two numbers, each particle gets a value between them.
///
///     <particles picture="spark, star" burst="8" once="yes" life="0.2 0.4" speed="1.5 3" spread="60" gravity="6"
///                size="0.1 0.3" grow="0:1 1:0" colours="ffffff, ff5a1f00" angle="0 360" spin="-90 90" glows="yes"/>
///     and rate, duration, radius, rim, drag, flat, follows; the members above say what each means.
///
/// In the world, particles in flight go on to their end even when their object is destroyed.
class Particles final : public Drawable, private ParticleStyle {
public:
    static Fields fields();
    Particles() { setStands(true); }

    /// Starts over. Showing its object does so too, unless it has `plays="no"`.
    void play();
    /// Makes no more particles; those in flight go on.
    void stop() { emitting_ = false; }
    bool isOver() const { return !emitting_ && all_.empty(); }

    /// How many particles are made in a second.
    float rate() const { return rate_; }
    void setRate(float rate) { rate_ = rate; }
    /// The radius of the disc in which they are made; with a rim, they are made around it.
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
    using ParticleStyle::life_;  // not the one inherited from Component
    void emit(int count);
    void move(vec3 way);

    std::vector<Particle> all_;
    vec3 place_{0};  // where the object was in the last frame
    vec3 way_{0};    // how far particles that follow were moved since then
    float time_ = 0, owed_ = 0;
    bool emitting_ = false;
    bool isSuccessor_ = false;
};

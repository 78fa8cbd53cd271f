#pragma once
#include "engine/object/Component.h"

/// Covers the world, but not the interface, with a colour; one can see only around each `Light`. Fades with its object.
class Darkness final : public Component {
public:
    static auto fields() { return Fields{field("colour", &Darkness::colour_)}; }

    Colour colour() const;
    void setColour(Colour colour) { colour_ = colour; }

private:
    Colour colour_ = Colour::hex(0x061a1c, 0.92f);
};

/// A soft circle in which one can see through a `Darkness`; without one it does nothing.
class Light final : public Component {
public:
    static auto fields() { return Fields{field("radius", &Light::radius_), field("soft", &Light::soft_)}; }

    /// In units.
    float radius() const { return radius_; }
    void setRadius(float radius) { radius_ = radius; }
    /// The share of the radius that is its fading rim, from 0 to 1.
    float soft() const { return soft_; }

private:
    float radius_ = 4, soft_ = 0.5f;
};

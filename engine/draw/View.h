#pragma once
#include <optional>

#include "engine/base/Maths.h"

/// How a space is seen on the screen: the matrix for drawing, and the ways back and forth for aiming and tapping.
/// Points of the screen are those of the interface: pixels from its centre, y up.
struct View {
    mat4 matrix{1};  ///< to the graphics card's space
    vec2 screen{1};  ///< in pixels
    vec3 eye{0}, right{1, 0, 0}, up{0, 1, 0}, forward{0, 0, 1};

    /// One unit one pixel.
    static View flat(vec2 screen);
    /// From an eye with an upright angle of view, in degrees; shows what is between two distances.
    static View perspective(vec3 eye, quat rotation, float fieldOfView, vec2 screen, float near = 0.5f,
                            float far = 500);

    /// Which way it looks, level with the ground; none (0) when it looks nearly straight down.
    vec3 heading() const;
    /// Where a point of the space shows on the screen.
    vec2 toScreen(vec3 point) const;
    /// Which point at that height lies under a point of the screen; none when it is sky.
    std::optional<vec3> toGround(vec2 point, float height = 0) const;
};

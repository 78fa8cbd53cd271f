#pragma once
#include <optional>

#include "engine/base/Maths.h"

/// How a space is seen on the screen: the matrix for drawing, and conversions both ways for aiming and tapping.
/// Points of the screen are those of the interface: pixels from its centre, y up.
struct View {
    mat4 matrix{1};  ///< to the graphics card's space
    vec2 screen{1};  ///< in pixels
    vec3 eye{0}, right{1, 0, 0}, up{0, 1, 0}, forward{0, 0, 1};

    /// A flat view in which one unit is one pixel.
    static View flat(vec2 screen);
    /// A perspective view with a vertical field of view, in degrees. Shows what lies between the distances `near` and
    /// `far`.
    static View perspective(vec3 eye, quat rotation, float fieldOfView, vec2 screen, float near = 0.5f,
                            float far = 500);

    /// The direction of view, projected onto the ground; zero when it looks nearly straight down.
    vec3 heading() const;
    /// Where a point of the space appears on the screen.
    vec2 toScreen(vec3 point) const;
    /// The point at that height that lies under a point of the screen; none where there is only sky.
    std::optional<vec3> toGround(vec2 point, float height = 0) const;
};

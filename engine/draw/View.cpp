/*
 * Builds flat and perspective matrices, with which a point becomes screen pixels through a
 * division by w, and a screen point becomes a ray from the eye, followed to a given height.
 */
#include "engine/draw/View.h"

#include <glm/gtc/matrix_transform.hpp>

View View::flat(vec2 screen) {
    View view;
    view.screen = screen;
    view.matrix = glm::scale(mat4(1), vec3(2.0f / screen, 0));
    // Whole coordinates lie between pixels, even when the screen's centre is in the middle of one.
    view.matrix[3] = vec4(glm::mod(screen, vec2(2)) / screen, 0, 1);
    return view;
}

View View::perspective(vec3 eye, quat rotation, float fieldOfView, vec2 screen, float near, float far) {
    View view;
    view.screen = screen;
    view.eye = eye;
    view.right = rotation * vec3(1, 0, 0);
    view.up = rotation * vec3(0, 1, 0);
    view.forward = rotation * vec3(0, 0, 1);
    view.matrix = glm::perspectiveLH(glm::radians(fieldOfView), screen.x / screen.y, near, far) *
                  glm::lookAtLH(eye, eye + view.forward, view.up);
    return view;
}

vec3 View::heading() const {
    constexpr float steep = 0.2f;  // nearly straight down, nothing stands in front of anything else
    const vec3 level(forward.x, 0, forward.z);
    // With a unit rotation this length is the sine of the angle from the vertical, so 0.2 means
    // about 11.5 degrees.
    return glm::length(level) > steep ? glm::normalize(level) : vec3(0);
}

vec2 View::toScreen(vec3 point) const {
    const vec4 seen = matrix * vec4(point, 1);
    return vec2(seen) / seen.w * screen * 0.5f;
}

std::optional<vec3> View::toGround(vec2 point, float height) const {
    // Needs a perspective view: the flat matrix scales depth to 0 and has no inverse.
    const mat4 back = glm::inverse(matrix);
    const vec2 at = point / screen * 2.0f;
    const vec4 on = back * vec4(at, 0.5f, 1);
    const vec3 way = vec3(on) / on.w - eye;
    const float far = (height - eye.y) / way.y;
    // A level ray gives infinity, or NaN from an eye at that very height, which the negated test
    // catches; a negative value lies behind the eye.
    if (!(far > 0) || !std::isfinite(far)) return std::nullopt;
    return eye + way * far;
}

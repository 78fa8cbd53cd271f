#pragma once
#include <algorithm>
#include <cmath>

#include "engine/draw/View.h"
#include "engine/object/Component.h"

/// The eye through which the world is seen, as a perspective along its object's forward axis. It follows nobody by
/// itself. If several are running, the first one is used.
class Camera final : public Component {
public:
    static auto fields() {
        return Fields{field("fieldOfView", &Camera::fieldOfView_), field("near", &Camera::near_),
                      field("far", &Camera::far_), field("background", &Camera::background_)};
    }

    /// The vertical field of view, in degrees.
    float fieldOfView() const { return fieldOfView_; }
    void setFieldOfView(float degrees) { fieldOfView_ = degrees; }
    /// The colour where nothing is drawn.
    Colour background() const { return background_; }

    /// What it sees now, on a screen of that size. One that is higher than wide shows as much to the sides as a square,
    /// unless that would take more than a right angle from top to bottom.
    View view(vec2 screen) const {
        const float half = std::tan(glm::radians(fieldOfView_ / 2)) * std::max(screen.y / screen.x, 1.0f);
        return View::perspective(transform().worldPosition(), transform().worldRotation(),
                                 glm::degrees(2 * std::atan(std::min(half, 1.0f))), screen, near_, far_);
    }

private:
    float fieldOfView_ = 40;
    float near_ = 0.5f, far_ = 500;
    Colour background_ = Colour::hex(0x2c6e63);
};

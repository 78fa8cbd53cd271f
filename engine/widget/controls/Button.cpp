/*
 * Turns touches into a button's state, its signals and its look. The touch handlers keep three
 * flags, `state()` derives one state from them, and both `mark()` and `PressScale` go by that
 * state. A release that counts as a tap ends in `click()`, the same way that code can take.
 */
#include "engine/widget/controls/Button.h"

#include "engine/draw/Batch.h"

static const Registered<Button> registered{"button"};
static const Registered<PressScale> registeredScale{"pressScale"};

Fields Button::fields() { return Fields{TouchArea::fields(), field("sink", &Button::setSink)}; }

Button::State Button::state() const {
    if (!isEnabled()) return State::disabled;
    // A finger that slides off leaves `held_` set, so sliding back on shows the button pressed
    // again.
    if (held_ && over_) return State::pressed;
    return hover_ ? State::hover : State::normal;
}

void Button::click() {
    // Listeners run before the button's own action.
    clicked(object());
    act();
}

/// Removes the colours of the picture and of its tint.
static void makeGrey(Vertex& corner) {
    const std::uint32_t colour = corner.colour;
    // The weights add up to 256, so the shift by 8 keeps the sum within a byte: white stays 255.
    const std::uint32_t light = ((colour & 255) * 77 + (colour >> 8 & 255) * 151 + (colour >> 16 & 255) * 28) >> 8;
    corner.colour = (colour & 0xff000000) | light << 16 | light << 8 | light;
    corner.grey = 255;
}

void Button::mark(std::span<Vertex> shown) const {
    if (!isEnabled())
        for (Vertex& corner : shown) makeGrey(corner);
    if (state() != State::pressed) return;
    // Its lower edge stays where it is, the top sinks.
    const Rect whole = look();
    const vec3 foot = transform().toWorld(vec3(0, whole.min.y, 0)), up(transform().toWorld()[1]);
    // `up` carries the object's scale, and dividing by its square cancels that. Corners then sink
    // in proportion to their height: with a sink of 7 and a height of 70, the top moves by 7, the
    // middle by 3.5 and the foot not at all.
    const float part = sink_ / std::max(whole.size().y * glm::dot(up, up), 1e-6f);
    for (Vertex& corner : shown) corner.at -= up * (glm::dot(corner.at - foot, up) * part);
}

void Button::onPress(const Touch&) {
    held_ = over_ = true;
    changed();
    pressed(object(), true);
}

void Button::onDrag(const Touch& touch) {
    if (touch.over == over_) return;
    over_ = touch.over;
    changed();
}

void Button::onRelease(const Touch&, bool tapped) {
    // Cleared before the signals, so listeners no longer find the button pressed.
    held_ = over_ = false;
    changed();
    pressed(object(), false);
    if (tapped) click();
}

void Button::onHover(bool over) { hover_ = over; }

void PressScale::onFrame() {
    const Button* button = object().get<Button>();
    const Button::State now = button ? button->state() : Button::State::normal;
    if (now == shown_) return;
    // Noted only when leaving a state without its own scale. Going from hover to pressed must not
    // take the hover scale for the normal one.
    if (!isChanged(shown_)) normal_ = transform().scale();
    shown_ = now;
    transform().setScale(!isChanged(now) ? normal_ : now == Button::State::pressed ? pressed : hover);
}

#include "engine/widget/controls/Joystick.h"

#include "engine/device/Events.h"
#include "engine/device/Sticks.h"
#include "engine/motion/Tween.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"
#include "engine/widget/Touches.h"

static const Registered<Joystick> registered{"joystick"};

Fields Joystick::fields() {
    return Fields{TouchArea::fields(), field("stick", &Joystick::stick_), field("reach", &Joystick::reach_),
                  field("base", &Joystick::base_), field("knob", &Joystick::knob_)};
}

void Joystick::onCreate() {
    if (base_) home_ = vec2(base_->transform().position());
}

void Joystick::onEnable() {
    TouchArea::onEnable();
    game().part<Sticks>().enable(stick_, true);
    lean();
    fade(0);
}

void Joystick::onDisable() {
    // When the game ends, nothing is left to react to a stick that is let go.
    if (!game().world().isClosing()) game().part<Sticks>().enable(stick_, false);
    onFrame();  // one last time, to bring the knob home
    TouchArea::onDisable();
}

bool Joystick::takes(int finger) const { return finger != Event::mouse && TouchArea::takes(finger); }

void Joystick::onPress(const Touch& touch) {
    held_ = true;
    centre_ = vec2(transform().toLocal(vec3(touch.start, 0)));
    way_ = vec2(0);
    if (base_) base_->transform().setPosition(vec3(centre_, 0));
}

void Joystick::onDrag(const Touch& touch) {
    // A resting thumb trembles, so small movements don't count at first. Once the stick has moved, they all do.
    constexpr float trembles = 0.12f, leash = 1.6f;
    const vec2 at(transform().toLocal(vec3(touch.at, 0))), start(transform().toLocal(vec3(touch.start, 0)));
    if (!leans_ && glm::distance(at, start) < reach_ * trembles) return;
    if (!std::exchange(leans_, true)) onPress(touch);  // others may have come down since
    vec2 way = at - centre_;
    float length = glm::length(way);
    // A thumb that goes far away pulls the base along, so that it never has a long way back.
    if (length > reach_ * leash) {
        const vec2 kept = way * (reach_ * leash / length);
        centre_ += way - kept;
        way = kept;
        if (base_) base_->transform().setPosition(vec3(centre_, 0));
    }
    if (length > 1) way_ = way;
    lean();
}

void Joystick::onRelease(const Touch&, bool) {
    held_ = leans_ = false;
    game().part<Sticks>().letGo(stick_, Sticks::Hand::thumb);
    if (base_) base_->transform().setPosition(vec3(home_, 0));
}

void Joystick::lean() const {
    if (held_ && leans_) game().part<Sticks>().lean(stick_, way_ / reach_, Sticks::Hand::thumb);
}

/// While the player uses the mouse, the stick only covers the view.
void Joystick::fade(float seconds) {
    const bool isIdle = !held_ && game().part<Touches>().isByMouse();
    if (std::exchange(isFaded_, isIdle) == isIdle || !base_) return;
    AlphaTween& fading = fadeTo(*base_, isIdle ? 0 : 1, seconds);
    if (seconds <= 0) fading.complete();
}

void Joystick::onFrame() {
    fade(0.2f);
    if (!knob_) return;
    const vec3 place(game().part<Sticks>().axis(stick_) * reach_, 0);
    if (knob_->transform().position() != place) knob_->transform().setPosition(place);
}

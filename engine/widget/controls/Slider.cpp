/*
 * Keeps a value from 0 to 1 and shows it by a bar, a knob or both. A finger's position becomes a
 * value in `follow()`, which shares `setValue()` with code that sets it directly. Both directions
 * measure against `track()`, the area of the full bar.
 */
#include "engine/widget/controls/Slider.h"

static const Registered<Slider> registered{"slider"};

Fields Slider::fields() {
    return Fields{TouchArea::fields(), field("value", &Slider::value_), field("bar", &Slider::bar_),
                  field("knob", &Slider::knob_), field("margin", &Slider::setMargin)};
}

/// The area of the whole bar, in the space of the bar's parent.
const Rect& Slider::track() {
    // Measured once, before `show()` first changes the bar's width; afterwards the bar's own area
    // would be that of the value. Later changes to the margin or the bar's place therefore have no
    // effect here.
    if (track_) return *track_;
    const Widget* ground = margin_ ? object().get<Widget>() : nullptr;
    if (ground && bar_) {
        const Rect room{ground->area().min + *margin_, ground->area().max - *margin_};
        // With the pivot at the left, a change of width moves only the right end.
        bar_->setPivot({0, 0.5f});
        bar_->setSize(room.size());
        bar_->transform().setPosition({room.min.x, room.centre().y, 0});
    }
    track_ = bar_ ? bar_->area().moved(vec2(bar_->transform().position())) : Rect{};
    return *track_;
}

void Slider::setValue(float value) {
    value = std::clamp(value, 0.0f, 1.0f);
    if (value == value_) return;
    value_ = value;
    show();
    changed(value);
}

void Slider::show() {
    const vec2 whole = track().size();
    const float length = whole.x * value_;
    if (bar_ && bar_->fill() != Sprite::Fill::all)
        bar_->setAmount(value_);
    else if (bar_)
        bar_->setWidth(value_ > 0 ? std::max(length, std::min(whole.x, whole.y)) : 0);
    if (!knob_) return;
    const vec3 place = knob_->transform().position();
    knob_->transform().setPosition({track().min.x + length, place.y, place.z});
}

void Slider::follow(const Touch& touch) {
    if (!bar_) return;
    const Object* ground = bar_->object().parent();
    // The track is in the space of the bar's parent, so the finger has to be, too.
    const float at = (ground ? ground->transform() : transform()).toLocal(vec3(touch.at, 0)).x;
    const float before = value_;
    setValue((at - track().min.x) / std::max(track().size().x, 1.0f));
    // Only a finger runs the action; a value set by code just sends `changed`.
    if (value_ != before) act();
}

/*
 * Links the general property tween to three things it can change: a tint, the progress of a slider
 * or sprite, and the number in a label. Reads and writes go through a get and set pair that looks
 * up the component on the object at each call. The functions at the end only pass a component's
 * object and the target on to `tweenTo`.
 */
#include "engine/widget/Tweens.h"

#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Slider.h"

static const Registered<ColourTween> colourTween{"colourTween"};
static const Registered<ProgressTween> progressTween{"progressTween"};
static const Registered<NumberTween> numberTween{"numberTween"};

/// The component that a tween changes. If there is none, the empty `Ref` reports that and ends the program.
template <class T>
static T& changed(const Object& object) {
    return *Ref<T>(object.get<T>());
}

Colour tweened::Tint::get(const Object& object) { return changed<Drawable>(object).tint(); }
void tweened::Tint::set(Object& object, Colour value) { changed<Drawable>(object).setTint(value); }

float tweened::Progress::get(const Object& object) {
    // A slider goes first, so an object with both a slider and a sprite moves the slider's value,
    // not the sprite's amount.
    const Slider* slider = object.get<Slider>();
    return slider ? slider->value() : changed<Sprite>(object).amount();
}
void tweened::Progress::set(Object& object, float value) {
    Slider* slider = object.get<Slider>();
    slider ? slider->setValue(value) : changed<Sprite>(object).setAmount(value);
}

// The label's text is the only store of the number, so a text that doesn't begin with one counts
// as 0.
double tweened::Number::get(const Object& object) { return std::atof(changed<Label>(object).text().c_str()); }
// Rounds to the nearest whole number: 2.4 shows 2, and 2.5 shows 3.
void tweened::Number::set(Object& object, double value) { changed<Label>(object).setNumber(std::llround(value)); }

ColourTween& tintTo(Drawable& drawn, Colour tint, float seconds) {
    return tweenTo<tweened::Tint>(drawn.object(), tint, seconds);
}
ProgressTween& slideTo(Slider& slider, float value, float seconds) {
    return tweenTo<tweened::Progress>(slider.object(), value, seconds);
}
ProgressTween& slideTo(Sprite& filled, float amount, float seconds) {
    return tweenTo<tweened::Progress>(filled.object(), amount, seconds);
}
NumberTween& countTo(Label& label, int number, float seconds) {
    return tweenTo<tweened::Number>(label.object(), number, seconds);
}

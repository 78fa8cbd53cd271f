/*
 * Ties a slider's value and a label's number to the property tweens, through getters and setters
 * that require the widget to be on the object.
 */
#include "engine/widget/Counting.h"

#include "engine/widget/Label.h"
#include "engine/widget/Slider.h"

static const Registered<ProgressTween> progressTween{"progressTween"};
static const Registered<NumberTween> numberTween{"numberTween"};

float tweened::Progress::get(const Object& object) { return object.get<Slider>()->value(); }
void tweened::Progress::set(Object& object, float value) { object.get<Slider>()->setValue(value); }

// Text that doesn't start with a number reads as 0. Grouping marks can't get in the way, because
// Label adds them only to its layout.
float tweened::Number::get(const Object& object) { return std::strtof(object.get<Label>()->text().c_str(), nullptr); }
void tweened::Number::set(Object& object, float value) { object.get<Label>()->setNumber(std::lround(value)); }

ProgressTween& slideTo(Slider& slider, float value, float seconds) {
    return tweenTo<tweened::Progress>(slider.object(), value, seconds);
}
NumberTween& countTo(Label& label, int number, float seconds) {
    return tweenTo<tweened::Number>(label.object(), static_cast<float>(number), seconds);
}

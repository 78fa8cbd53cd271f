#pragma once
#include "engine/motion/Tween.h"

class Label;
class Slider;

namespace tweened {
struct Progress {  // of a slider or a bar
    using Value = float;
    static Value get(const Object& object);
    static void set(Object& object, Value value);
};
struct Number {  // that a label shows, without fractions
    using Value = float;
    static Value get(const Object& object);
    static void set(Object& object, Value value);
};
}  // namespace tweened

using ProgressTween = PropertyTween<tweened::Progress>;  ///< `<progressTween from="0" to="1"/>`
using NumberTween = PropertyTween<tweened::Number>;      ///< `<numberTween from="0" to="250"/>`

/// Lets a bar glide to a value.
ProgressTween& slideTo(Slider& slider, float value, float seconds);
/// Lets a label count to a number.
NumberTween& countTo(Label& label, int number, float seconds);

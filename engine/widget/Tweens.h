#pragma once
#include "engine/motion/Tween.h"

class Drawable;
class Label;
class Slider;
class Sprite;

namespace tweened {
struct Tint {  // of anything that is drawn
    using Value = Colour;
    static Value get(const Object& object);
    static void set(Object& object, Value value);
};
struct Progress {  // of a slider, or of a sprite that is filled in part
    using Value = float;
    static Value get(const Object& object);
    static void set(Object& object, Value value);
};
struct Number {  // that a label shows, without fractions
    using Value = double;
    static Value get(const Object& object);
    static void set(Object& object, Value value);
};
}  // namespace tweened

using ColourTween = PropertyTween<tweened::Tint>;        ///< `<colourTween from="ffffff" to="660000"/>`
using ProgressTween = PropertyTween<tweened::Progress>;  ///< `<progressTween from="0" to="1"/>`
using NumberTween = PropertyTween<tweened::Number>;      ///< `<numberTween from="0" to="250"/>`

/// Changes the tint of anything that is drawn.
ColourTween& tintTo(Drawable& drawn, Colour tint, float seconds);
/// Moves a bar to a value.
ProgressTween& slideTo(Slider& slider, float value, float seconds);
ProgressTween& slideTo(Sprite& filled, float amount, float seconds);
/// Lets a label count up or down to a number.
NumberTween& countTo(Label& label, int number, float seconds);

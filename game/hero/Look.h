#pragma once
#include "engine/object/Signal.h"
#include "game/hero/PlayerEvent.h"

/// A hero's body: its skin's model "pp" with the places for what it holds and wears, its size, and whether it is seen.
/// Hears all the others, never decides.
class Look : public Component {
public:
    /// The places that every body has.
    Object& hand() const;     ///< "HandMask": what it holds
    Object& effects() const;  ///< "EffectMask": what shines around it
    Object& body() const;     ///< "pp", turned to where it aims

    float playerCurrentScale() const { return scale_; }
    /// Puts an effect on the body, which goes with it.
    Object* wear(std::string_view path);

    Signal<float> resized;  ///< to that scale, its skills' factors included

private:
    float scale_ = 1;
};

#pragma once
#include "engine/object/Signal.h"
#include "engine/widget/controls/TouchArea.h"

struct Vertex;

/// Something to press. While held, it sinks a little with everything on it; while disabled, it is grey and does not
/// react. A template names its action; code listens to it: `button->clicked.add(*this, &MailPanel::onDelete)`.
/// Listeners receive the button's object. A method may leave that out, a lambda has to take it:
/// `[this](Object&) { … }`.
class Button final : public TouchArea {
public:
    static Fields fields();

    Signal<Object&> clicked;        ///< pressed and released on it
    Signal<Object&, bool> pressed;  ///< true: a finger came down on it; false: it was lifted, wherever it was

    enum class State { normal, hover, pressed, disabled };
    State state() const;
    /// Acts as if a player had tapped it.
    void click();

    /// How far its top sinks, in its own space.
    void setSink(float sink) { sink_ = sink; }
    /// Moves and colours what was drawn of it, according to its state.
    void mark(std::span<Vertex> shown) const;

    void onPress(const Touch& touch) override;
    void onDrag(const Touch& touch) override;
    void onRelease(const Touch& touch, bool tapped) override;
    void onHover(bool over) override;

private:
    float sink_ = 7;
    bool held_ = false, over_ = false, hover_ = false;
};

/// Makes a button grow while the mouse is over it and shrink while it is held. Both values replace the object's scale,
/// so code that scales the object to fit the screen has to multiply them too.
class PressScale final : public Component {
public:
    static auto fields() { return Fields{field("hover", &PressScale::hover), field("pressed", &PressScale::pressed)}; }
    vec3 hover{1.05f}, pressed{0.95f};

    void onFrame() override;

private:
    static bool isChanged(Button::State state) {
        return state == Button::State::hover || state == Button::State::pressed;
    }

    vec3 normal_{1};  // as it was before the finger or the mouse came
    Button::State shown_ = Button::State::normal;
};

#pragma once
#include <vector>

#include "engine/object/Signal.h"
#include "engine/widget/controls/TouchArea.h"

class TextInput;

/// Passes fingers, the mouse and the keyboard on to the widgets. The device reports what the player does, in points of
/// the interface. A finger that no widget takes is left to the sticks and the world.
class Touches {
public:
    /// A finger comes down. True when a widget takes it: then its moves and its release must be reported here, too.
    bool press(int finger, vec2 at);
    void move(int finger, vec2 at);
    void release(int finger, vec2 at);
    /// All fingers are gone without a tap, since the app left the foreground.
    void cancel();
    /// The mouse moves while its button is up.
    void hover(vec2 at);
    /// The mouse wheel turns; `way` is how far the content should move, in pixels.
    void wheel(vec2 at, vec2 way);
    bool holds(int finger) const;
    bool isTouched() const { return !held_.empty(); }  ///< some widget is under a finger
    /// Whether the player has tapped something in this step, so that what happens now is the answer to that.
    bool isTapped() const;
    /// Whether the player last pointed with a mouse.
    bool isByMouse() const { return isByMouse_; }
    /// Sent when a finger comes down anywhere.
    Signal<> touched;
    /// Sent after a finger has pressed something and its listeners were called.
    Signal<> pressed;

    /// The input that receives what is typed. While there is one, a phone shows its keyboard.
    TextInput* focus() const;
    void setFocus(TextInput* input);

private:
    struct Held {
        Touch touch;
        Ref<TouchArea> area;
        bool dragged = false;  // a scroll view took it over, or was offered it
    };
    Ref<TouchArea> areaOf(int finger) const;
    void passToScrollView(Held& held);

    bool isLeftOver(const TouchArea& area, vec2 at) const;

    std::vector<Held> held_;
    struct {
        Ref<TouchArea> area;
        vec2 at{0};
        double time = -1;
    } tapped_;  // the last tap
    Ref<TouchArea> hovered_;
    Ref<Component> focus_;
    bool isByMouse_ = false;
};

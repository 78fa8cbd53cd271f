#pragma once
#include <vector>

#include "engine/object/Signal.h"
#include "engine/widget/controls/TouchArea.h"

class TextInput;

/// Brings fingers, the mouse and the keyboard to the widgets. The device tells it what the player does, in points of
/// the interface; a finger that no widget takes is left to the sticks and the world.
class Touches {
public:
    /// A finger comes down. True when a widget takes it: then its moves and its end belong here too.
    bool press(int finger, vec2 at);
    void move(int finger, vec2 at);
    void release(int finger, vec2 at);
    /// Every finger is gone without a tap: the app left the front.
    void cancel();
    /// The mouse moves without its button.
    void hover(vec2 at);
    /// The mouse wheel, in pixels that the content shall move.
    void wheel(vec2 at, vec2 way);
    bool holds(int finger) const;
    /// The player points with a mouse, as seen last.
    bool isByMouse() const { return isByMouse_; }
    /// A finger comes down, wherever that is.
    Signal<> touched;
    /// A finger has pressed something, and whoever listens to that has answered.
    Signal<> pressed;

    /// The input that the keyboard writes to; the device shows a phone's keyboard while there is one.
    TextInput* focus() const;
    void setFocus(TextInput* input);

private:
    struct Held {
        Touch touch;
        Ref<TouchArea> area;
        bool dragged = false;  // a scroll view has it, or was asked
    };
    Ref<TouchArea> areaOf(int finger) const;
    void passToScrollView(Held& held);

    std::vector<Held> held_;
    Ref<TouchArea> hovered_;
    Ref<Component> focus_;
    bool isByMouse_ = false;
};

#pragma once
#include <array>
#include <string_view>

#include "engine/object/Signal.h"

/// The name of a stick and its position: at most 1 long, x to the right, y up.
struct StickEvent {
    std::string_view name;
    vec2 axis{0};
};

/// The game's two sticks, "MoveJoy" and "ArrowJoy". Thumbs on the screen, the mouse and the keys all move the same two,
/// so listeners need not care which it was. Even the shortest click produces all three events: started, moved and
/// ended.
class Sticks {
public:
    static constexpr std::string_view move = "MoveJoy", aim = "ArrowJoy";

    Sticks();

    Signal<StickEvent&> started;
    Signal<StickEvent&> moved;  ///< every step while held
    Signal<StickEvent&> ended;

    /// Moves a stick. Only the hand that holds it can let it go: a key does not disturb a thumb.
    enum class Hand { thumb, mouse, keys, other };
    void lean(std::string_view stick, vec2 axis, Hand hand = Hand::other);
    void letGo(std::string_view stick, Hand hand = Hand::other);

    /// Disabling a stick while it is held ends it at once. A disabled stick sends no events.
    void enable(std::string_view stick, bool enabled);
    bool isEnabled(std::string_view stick) const;
    bool isHeld(std::string_view stick) const;
    vec2 axis(std::string_view stick) const;

private:
    struct Stick {
        std::string_view name;
        vec2 axis{0};
        Hand hand = Hand::other;
        bool enabled = true, held = false;
        bool toldStart = false;  // since it was pressed
        bool toldMove = false;   // where it is now
    };
    const Stick* find(std::string_view name) const;
    Stick* find(std::string_view name) { return const_cast<Stick*>(std::as_const(*this).find(name)); }
    void step();
    void tell(Stick& stick);
    void end(Stick& stick);

    std::array<Stick, 2> sticks_{Stick{move}, Stick{aim}};
};

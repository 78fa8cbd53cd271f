/*
 * Turns the state of two sticks into started, moved and ended events. `lean` only records a
 * position; `step`, run in the input phase, reports it, while `letGo` and `enable` can end a stick
 * between steps. Flags for what was already told keep the events in order.
 */
#include "engine/device/Sticks.h"

#include <algorithm>
#include <utility>

#include "engine/object/Game.h"

Sticks::Sticks() {
    Game::current().during(Phase::input, [this] { step(); });
}

const Sticks::Stick* Sticks::find(std::string_view name) const {
    const auto found = std::ranges::find(sticks_, name, &Stick::name);
    return found == sticks_.end() ? nullptr : &*found;
}

void Sticks::lean(std::string_view name, vec2 axis, Hand hand) {
    Stick* stick = find(name);
    if (!stick || !stick->enabled || (stick->held && stick->hand != hand)) return;
    const float length = glm::length(axis);
    // Longer axes are cut to length 1 and keep their direction: (3, 4) becomes (0.6, 0.8).
    stick->axis = length > 1 ? axis / length : axis;
    stick->hand = hand;
    stick->held = true;
    stick->toldMove = false;
}

// A press released before the next step still owes its events: the first `tell` sends started, the
// second moved, then `end` sends ended. A listener may disable the stick in between, so `held` is
// checked each time.
void Sticks::letGo(std::string_view name, Hand hand) {
    Stick* stick = find(name);
    if (!stick || stick->hand != hand) return;
    while (stick->held && !stick->toldMove) tell(*stick);
    if (stick->held) end(*stick);
}

void Sticks::enable(std::string_view name, bool enabled) {
    Stick* stick = find(name);
    if (!stick) return;
    stick->enabled = enabled;
    if (!enabled && stick->held) end(*stick);
}

bool Sticks::isEnabled(std::string_view name) const {
    const Stick* stick = find(name);
    return stick && stick->enabled;
}

bool Sticks::isHeld(std::string_view name) const {
    const Stick* stick = find(name);
    return stick && stick->held;
}

vec2 Sticks::axis(std::string_view name) const {
    const Stick* stick = find(name);
    return stick && stick->held ? stick->axis : vec2(0);
}

// The flags change before the signal goes out, so a listener that calls back in finds them up to
// date.
void Sticks::tell(Stick& stick) {
    StickEvent event{stick.name, stick.axis};
    const bool begins = !std::exchange(stick.toldStart, true);
    stick.toldMove = !begins;
    (begins ? started : moved)(event);
}

void Sticks::end(Stick& stick) {
    stick.held = stick.toldMove = false;
    // A stick disabled before its start was told ends without an event.
    if (!std::exchange(stick.toldStart, false)) return;
    StickEvent event{stick.name, stick.axis};
    ended(event);
}

void Sticks::step() {
    for (Stick& stick : sticks_) {
        if (stick.held && !stick.toldStart) tell(stick);
        if (stick.held) tell(stick);  // right after the start, so that the hero moves in this very step
    }
}

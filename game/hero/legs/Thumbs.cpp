/*
 * Passes stick events on to the hero: one stick to its legs, the other to its attack. Pressing and
 * running need the referee's leave, while leaning and releasing always go through. The sticks are
 * on from the beginning until the hero falls.
 */
#include "game/hero/legs/Thumbs.h"

#include "game/hero/Attack.h"
#include "game/hero/Fall.h"
#include "game/hero/Referee.h"
#include "game/hero/legs/Legs.h"

void Thumbs::onBegin() {
    Sticks& sticks = game().part<Sticks>();
    for (const std::string_view stick : {Sticks::move, Sticks::aim}) sticks.enable(stick, true);
    sticks.started.add(*this, &Thumbs::onStart);
    sticks.moved.add(*this, &Thumbs::onMove);
    sticks.ended.add(*this, &Thumbs::onEnd);
    hero().fall().fell.add(*this, &Thumbs::letGo);
}

void Thumbs::onStart(const StickEvent& event) {
    if (event.name == Sticks::aim && Referee::now().mayAct()) hero().attack().press(event.axis);
}

void Thumbs::onMove(const StickEvent& event) {
    if (event.name == Sticks::aim) return hero().attack().lean(event.axis);
    // Without leave a zero direction is passed on, which makes a running hero stand instead of
    // keeping its last direction.
    hero().legs().run(Referee::now().mayAct() ? event.axis : vec2(0));
}

void Thumbs::onEnd(const StickEvent& event) {
    event.name == Sticks::aim ? hero().attack().release() : hero().legs().stand();
}

/// After a fall the sticks do nothing until the player has a new hero.
void Thumbs::letGo() {
    for (const std::string_view stick : {Sticks::move, Sticks::aim}) game().part<Sticks>().enable(stick, false);
}

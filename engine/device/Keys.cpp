/*
 * Gathers new presses in next_, which the input phase moves to down_.
 */
#include "engine/device/Keys.h"

#include <utility>

#include "engine/object/Game.h"

Keys::Keys() {
    Game::current().during(Phase::input, [this] { down_ = std::exchange(next_, {}); });
}

void Keys::press(Key key) {
    if (held_.insert(key).second) next_.insert(key);
}

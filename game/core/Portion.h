#pragma once
#include "engine/object/Game.h"

/// Limits how many things are done in one step of the game and leaves the rest for later steps, so that a room that
/// creates many objects at once does not freeze the picture. `if (portion_.take()) make(one);`
class Portion {
public:
    explicit Portion(int size) : size_(size) {}

    bool take() {
        const std::uint64_t now = Game::current().steps();
        if (std::exchange(step_, now) != now) taken_ = 0;
        return taken_++ < size_;
    }

private:
    const int size_;
    int taken_ = 0;
    std::uint64_t step_ = 0;
};

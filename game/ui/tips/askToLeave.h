#pragma once
#include <functional>

/// Asks whether the player really wants to leave the team. With `closes`, leaving closes it for everybody.
void askToLeave(bool closes, std::function<void()> leave);

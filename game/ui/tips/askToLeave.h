#pragma once
#include <functional>

/// Asks whether the player really wants to leave the team, or to close it for everybody.
void askToLeave(bool closes, std::function<void()> leave);

#pragma once
#include <functional>
#include <string>

#include "engine/object/Game.h"

/// What the small scenes share: a game with nothing in it but what `build` puts there. Without arguments it opens in a
/// window to be played; `scene-widgets page.png 2.5 1280x720 gift 0.5` writes what it shows after 2.5 seconds, a tap on
/// "gift" and half a second. Templates may lie beside the scenes.
int showScene(int count, char** arguments, const std::function<void(Game&)>& build);

/// Puts the scene of a file in this folder into the world.
void putScene(Game& game, const std::string& file);

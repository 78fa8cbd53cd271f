/*
 * Copies the screen size from Panels, cutting off fractions of a pixel.
 */
#include "game/core/GameConfigs.h"

#include "engine/widget/Panels.h"

void GameConfigs::takeScreen() {
    const vec2 screen = Game::current().part<Panels>().screen();
    width = static_cast<int>(screen.x);
    height = static_cast<int>(screen.y);
}

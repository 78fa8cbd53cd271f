#include "engine/object/World.h"
#include "game/ui/motion/ExplodedSystem.h"
#include "tests/scenes/Scene.h"

/// A card whose parts fly together from the corners of the screen, those below each other one after the other.
int main(int count, char** arguments) {
    return showScene(count, arguments, [](Game& game) { putScene(game, "exploded.xml"); });
}

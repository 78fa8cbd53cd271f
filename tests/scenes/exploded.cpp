#include "engine/object/World.h"
#include "game/ui/motion/ExplodedSystem.h"
#include "tests/scenes/Scene.h"

/// A card whose parts fly together from the corners of the screen, each after the one that contains it.
int main(int count, char** arguments) {
    return showScene(count, arguments, [](Game& game) { putScene(game, "exploded.xml"); });
}

/*
 * Shows the scene of motion.xml, in a window or as a picture.
 */
#include "tests/scenes/Scene.h"

int main(int count, char** arguments) {
    return showScene(count, arguments, [](Game& game) { putScene(game, "motion.xml"); });
}

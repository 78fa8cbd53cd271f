#include "tests/scenes/Scene.h"

/// What developers put into a scene of their own: a figure that plays its clips and runs by the keys, a panel with a
/// line, and the checklist before a release.
int main(int count, char** arguments) {
    return showScene(count, arguments, [](Game& game) { putScene(game, "tools.xml"); });
}

#include <cstdio>

#include "engine/device/Screen.h"
#include "engine/object/Game.h"
#include "engine/object/Template.h"
#include "engine/widget/Frame.h"
#include "engine/widget/Panels.h"

/// A small program that uses the engine, up to its first picture: a dialog with texts and buttons.
int main() {
    Game game;
    std::string why;
    const auto screen = Screen::open(Screen::Kind::offscreen, {1280, 720}, "page", why);
    const auto renderer = screen ? Renderer::make(game.part<Pages>(), why) : nullptr;
    if (!renderer) {
        std::fprintf(stderr, "%s\n", why.c_str());
        return 1;
    }
    game.part<Panels>().setScreen(screen->size());
    const Object* page = game.part<Templates>().copy("prefab/widgets/Dialog"_template);
    game.step();
    Frame(game, *renderer).draw(screen->size());
    const Image seen = renderer->read();
    screen->present();
    return page && renderer->drawCalls() > 0 && seen.size == screen->size() ? 0 : 1;
}

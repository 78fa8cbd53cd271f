#include "tests/scenes/Scene.h"

#include <cstdio>
#include <cstdlib>

#include "engine/app/App.h"
#include "engine/device/ImageFile.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/widget/Sight.h"
#include "engine/widget/Touches.h"

/// What a finger does to the object of that name; the screen follows it a moment later.
static bool tap(Game& game, const char* name) {
    const Object* object = game.world().find(name);
    const Aim aim = object ? aimAt(*object) : Aim{.fault = "is not there"};
    if (!aim.fault.empty()) {
        std::fprintf(stderr, "%s %s\n", name, aim.fault.c_str());
        return false;
    }
    game.part<Touches>().press(0, aim.at);
    game.part<Touches>().release(0, aim.at);
    for (const double end = game.time() + 0.5; game.time() < end;) game.step();
    return true;
}

int showScene(int count, char** arguments, const std::function<void(Game&)>& build) {
    const bool isPhoto = count > 1;
    const float seconds = count > 2 ? std::strtof(arguments[2], nullptr) : 1;
    ivec2 size{1280, 720};
    if (count > 3) std::sscanf(arguments[3], "%dx%d", &size.x, &size.y);

    Game game;
    std::string why;
    const auto app = App::open(game, isPhoto ? Screen::Kind::offscreen : Screen::Kind::window, size, arguments[0], why);
    if (!app) {
        std::fprintf(stderr, "%s\n", why.c_str());
        return 1;
    }
    build(game);
    if (!isPhoto) {
        app->run();
        return 0;
    }
    while (game.time() < seconds) game.step();
    for (int i = 4; i < count; ++i)
        if (!tap(game, arguments[i])) return 1;
    if (writeImage(arguments[1], app->picture())) return 0;
    std::fprintf(stderr, "%s cannot be written\n", arguments[1]);
    return 1;
}

void putScene(Game& game, const std::string& file) {
    std::vector<Problem> problems;
    if (const auto scene = Template::read(VANTRA_SCENES "/" + file, problems)) scene->copyScene(game.world());
    for (const Problem& problem : problems) fault(problem.text());
}

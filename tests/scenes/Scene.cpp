#include "tests/scenes/Scene.h"

#include <cstdio>
#include <cstdlib>

#include "engine/app/App.h"
#include "engine/base/Assets.h"
#include "engine/device/ImageFile.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/widget/Sight.h"
#include "engine/widget/Touches.h"

static void wait(Game& game, double time) {
    for (const double end = game.time() + time; game.time() < end;) game.step();
}

/// What a finger does to the object of that name.
static bool tap(Game& game, const char* name) {
    const Object* object = findWidget(name);
    const Aim aim = object ? aimAt(*object) : Aim{.fault = "is not there"};
    if (!aim.fault.empty()) {
        std::fprintf(stderr, "%s %s\n", name, aim.fault.c_str());
        return false;
    }
    game.part<Touches>().press(0, aim.at);
    game.part<Touches>().release(0, aim.at);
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
    game.part<Assets>().alsoLookIn(VANTRA_SCENES);
    build(game);
    if (!isPhoto) {
        app->run();
        return 0;
    }
    wait(game, seconds);
    for (int i = 4; i < count; ++i)
        if (const float pause = std::strtof(arguments[i], nullptr); pause > 0)
            wait(game, pause);
        else if (!tap(game, arguments[i]))
            return 1;
    if (writeImage(arguments[1], app->picture())) return 0;
    std::fprintf(stderr, "%s cannot be written\n", arguments[1]);
    return 1;
}

void putScene(Game& game, const std::string& file) {
    std::vector<Problem> problems;
    const auto scene = Template::read(VANTRA_SCENES "/" + file, problems);
    for (const Problem& problem : problems) fault(problem.text());
    if (scene) scene->copyScene(game.world());
}

/*
 * Runs one small scene, either live in a window or offscreen until its picture is written.
 * showScene opens the app, lets `build` fill the world, for which putScene is at hand, then hands
 * over to App::run or to photograph, which drives the game itself through wait and finger::tap.
 * Faults decide the exit code of a photograph.
 */
#include "tests/scenes/Scene.h"

#include <cstdio>
#include <cstdlib>

#include "engine/app/App.h"
#include "engine/base/Assets.h"
#include "engine/device/ImageFile.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "tests/Finger.h"

static void wait(Game& game, double time) {
    for (const double end = game.time() + time; game.time() < end;) game.step();
}

/// Waits and taps as the arguments say, then writes the picture. Returns what went wrong, or an empty text.
static std::string photograph(Game& game, App& app, std::span<char* const> words) {
    wait(game, words.size() > 1 ? std::strtof(words[1], nullptr) : 1);
    // The first three words are file, wait and size, so the script starts at the fourth; the
    // minimum keeps subspan inside a shorter list. "0.5" reads as a positive number and waits,
    // "gift" reads as 0 and is tapped.
    for (const char* word : words.subspan(std::min<std::size_t>(words.size(), 3)))
        if (const float pause = std::strtof(word, nullptr); pause > 0)
            wait(game, pause);
        else if (const std::string why = finger::tap(game, word); !why.empty())
            return std::string(word) + " " + why;
    return writeImage(words[0], app.picture()) ? "" : std::string(words[0]) + " cannot be written";
}

int showScene(int count, char** arguments, const std::function<void(Game&)>& build) {
    const bool isPhoto = count > 1;
    ivec2 size{1280, 720};
    // Text that cannot be read as a size leaves 1280x720 in place.
    if (count > 3) std::sscanf(arguments[3], "%dx%d", &size.x, &size.y);

    Game game;
    std::string why;
    const auto app = App::open(game, isPhoto ? Screen::Kind::offscreen : Screen::Kind::window, size, arguments[0], why);
    if (!app) {
        std::fprintf(stderr, "%s\n", why.c_str());
        return 1;
    }
    game.part<Assets>().alsoLookIn(VANTRA_SCENES);
    if (!isPhoto) {
        build(game);
        app->run();
        return 0;
    }
    // Stands before build, so that faults met while building count in the result too.
    const FaultCatcher faults(false);  // a scene that crashes has reported why
    build(game);
    if (const std::string wrong = photograph(game, *app, {arguments + 1, arguments + count}); !wrong.empty())
        fault(wrong);
    return faults.all().empty() ? 0 : 1;
}

void putScene(Game& game, const std::string& file) {
    std::vector<Problem> problems;
    const auto scene = Template::read(VANTRA_SCENES "/" + file, problems);
    // Problems are reported one by one, but whatever could be read is still copied into the world.
    for (const Problem& problem : problems) fault(problem.text());
    if (scene) scene->copyScene(game.world());
}

/*
 * Starts the game and opens its window only if startGame returned an empty text. Otherwise the
 * reason is reported and the exit code is 1.
 */
#include <random>

#include "engine/app/App.h"
#include "game/boot/Start.h"

int main() {
    Game game(std::make_unique<SystemClock>(), std::random_device()());
    std::string why = startGame(game);
    const auto app = why.empty() ? App::open(game, Screen::Kind::window, {1280, 720}, "Vantra", why) : nullptr;
    if (!app) {
        fault("the game cannot start: " + why);
        Screen::tell("Vantra", "Vantra cannot start: " + why);
        return 1;
    }
    app->run();
}

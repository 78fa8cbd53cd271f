/*
 * Starts the game offscreen with an empty player folder, steps until the scene is "Main" and once
 * more, and succeeds if the picture has the full size.
 */
#include <cstdio>
#include <filesystem>

#include "engine/app/App.h"
#include "engine/device/Sound.h"
#include "engine/object/World.h"
#include "game/boot/Start.h"

/// The whole game, started for the first time, up to the first picture of "Main".
int main() {
    // A string that can be changed, since mkdtemp writes the final name over the X's.
    std::string name = std::filesystem::temp_directory_path() / "vantra-XXXXXX";
    const std::filesystem::path player = mkdtemp(name.data());
    bool shown = false;
    {
        Game game;
        std::string why;
        const auto app = App::open(game, Screen::Kind::offscreen, {1280, 720}, "game", why);
        if (!app) {
            std::fprintf(stderr, "%s\n", why.c_str());
            return 1;
        }
        game.provide<Sound>(openSound());
        startGame(game, player);
        while (game.world().sceneName() != "Main") game.step();
        game.step();
        shown = app->picture().size == ivec2(1280, 720);
    }
    // The game has ended with the block above, so nothing of it still uses the folder.
    std::filesystem::remove_all(player);
    return shown ? 0 : 1;
}

#include <malloc.h>
#include <cstdlib>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <fstream>

#include "engine/app/App.h"
#include "engine/base/Parse.h"
#include "engine/draw/Pages.h"
#include "engine/device/Sound.h"
#include "engine/object/World.h"
#include "engine/store/Store.h"
#include "game/boot/Start.h"
#include "game/match/Match.h"

static long resident() {
    long all = 0, own = 0;
    std::ifstream("/proc/self/statm") >> all >> own;
    return own * sysconf(_SC_PAGESIZE) / 1024;
}

static void tell(const char* when) {
    const auto heap = mallinfo2();
    std::printf("%s %ld pages %d heap used %zu free %zu mmapped %zu\n", when, resident(), Game::current().part<Pages>().count(), heap.uordblks / 1024, heap.fordblks / 1024, heap.hblkhd / 1024);
}

int main(int count, char** words) {
    const bool isWindow = getenv("DISPLAY") != nullptr;
    ivec2 size{1280, 720};
    if (count > 2) size = {atoi(words[1]), atoi(words[2])};
    std::string name = std::filesystem::temp_directory_path() / "vantra-XXXXXX";
    const std::filesystem::path player = mkdtemp(name.data());
    {
        Game game;
        std::string why;
        game.provide<Sound>(openSound());
        Store(player / "store.db").setInt("guide", 1);
        const auto app = App::open(game, isWindow ? Screen::Kind::window : Screen::Kind::offscreen, size, "evening", why);
        if (!app) return std::fprintf(stderr, "%s\n", why.c_str()), 1;
        startGame(game, player);
        const auto play = [&](int steps, int every) {
            for (int i = 0; i < steps; ++i) {
                game.step();
                if (i % every == 0) app->draw(), game.part<Screen>().present();
            }
        };
        while (game.world().sceneName() != "Main") game.step();
        play(60, 10);
        tell("lobby");
        for (int i = 0; i < 4; ++i) {
            Match::Instance()->playOffline(static_cast<EArenaType>(eLow + i % 4), "Fox");
            play(2400, 30);
            tell("match");
        }
    }
    std::filesystem::remove_all(player);
    return 0;
}

#include <epoxy/gl.h>
#include <unistd.h>

#include <cstdio>
#include <fstream>

#include "engine/app/App.h"
#include "engine/base/Parse.h"
#include "engine/device/Sound.h"
#include "engine/object/World.h"
#include "engine/store/Store.h"
#include "game/boot/Start.h"
#include "game/combat/SkillManager.h"
#include "game/core/GameValues.h"
#include "game/hero/Invincibility.h"
#include "game/match/GameLogic.h"
#include "game/match/Match.h"
#include "game/match/boards/UIRootController.h"
#include "tests/Finger.h"
#include "tests/Folder.h"

/// Plays ten matches one after the other, as a player would, on a screen of the given size: `evening 1280 720`. Prints
/// how many megabytes are resident after the second match and after the last.
int main(int count, char** words) {
    ivec2 size{0};
    if (count < 3 || !parse(words[1], size.x) || !parse(words[2], size.y)) return 1;
    const Folder player;
    Game game;
    std::string why;
    Store(player / "store.db").setInt("guide", 1);  // skips the tutorial
    game.provide<Sound>(openSound());
    const Screen::Kind kind = getenv("DISPLAY") ? Screen::Kind::window : Screen::Kind::offscreen;
    const auto app = App::open(game, kind, size, "evening", why);
    if (!app) return std::fprintf(stderr, "%s\n", why.c_str()), 1;
    startGame(game, player.path());
    const auto play = [&](int seconds) {
        constexpr int pause = 12;  // steps between two pictures, since nobody is watching
        for (int step = 0; step < seconds * Game::stepsPerSecond; ++step) {
            game.step();
            if (step % pause > 0) continue;
            app->draw();
            glFinish();  // like a window that waits for its display
            game.part<Screen>().present();
        }
    };
    const auto resident = [] {
        long all = 0, own = 0;
        std::ifstream("/proc/self/statm") >> all >> own;
        return static_cast<double>(own) * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
    };
    while (game.world().sceneName() != "Main") game.step();
    play(1);
    GameValues::Instance()->isTestPlayer = true;  // a bot plays
    for (int match = 1; match <= 10; ++match) {
        Match::Instance()->playOffline(static_cast<EArenaType>(eLow + match % 4), "Fox");
        for (int part = 0; part < 10; ++part) {
            play(4);
            if (PlayerEvent* own = PlayerEvent::own()) own->gear<Invincibility>().createWudi(false, 10);
            if (SkillManager::Instance()->SkillObject->isShown()) SkillManager::Instance()->choose(0);
        }
        GameLogic::shared().UIRootController()->OnQuitGameBtnClick();
        play(3);
        finger::tap(game, "home");
        play(1);
        if (match == 2 || match == 10) std::printf("%.1f\n", resident());
    }
}

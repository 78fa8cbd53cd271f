#include "game/boot/Start.h"

#include <cstdio>

#include "engine/base/Files.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"
#include "engine/store/Store.h"

/// Writes the developer log to standard error. If the log is off, not even errors are written.
static void showLog(Log& log) {
    log.listen([&log](Log::Level, std::string_view line) {
        if (log.isOn()) std::fprintf(stderr, "%.*s\n", static_cast<int>(line.size()), line.data());
    });
}

bool startGame(Game& game, const std::filesystem::path& folder) {
    showLog(game.log());
    const Files& files = game.provide<Files>(std::make_unique<Files>(folder));
    Store& store = game.provide<Store>(std::make_unique<Store>(files.folder() / "store.db"));
    if (store.isTaken()) return false;
    game.during(Phase::end, [&store] { store.save(); });
    game.world().loadScene("Boot");
    return true;
}

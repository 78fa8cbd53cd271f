#include "game/boot/Start.h"

#include <cstdio>

#include "engine/base/Assets.h"
#include "engine/base/Files.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"
#include "engine/store/Store.h"
#include "game/core/Utils.h"

/// Errors always reach standard error and the player's log.txt, so that a complaint can be looked into, and so do
/// faults. Everything else is for developers, who turn the log on.
static void showLog(Log& log) {
    log.listen([](Log::Level level, std::string_view line) {
        std::fprintf(stderr, "%.*s\n", static_cast<int>(line.size()), line.data());
        if (level == Log::Level::error) Utils::saveLog(line);
    });
}

std::string startGame(Game& game, const std::filesystem::path& folder) {
    showLog(game.log());
    const Files& files = game.provide<Files>(std::make_unique<Files>(folder));
    std::error_code failed;  // then the store reports it
    std::filesystem::create_directories(files.folder(), failed);
    using std::filesystem::perms;  // nobody else looks in
    std::filesystem::permissions(files.folder(), perms::group_all | perms::others_all,
                                 std::filesystem::perm_options::remove, failed);
    game.provide<FaultFile>(std::make_unique<FaultFile>(Utils::getLogFilePath()));
    const Assets& assets = game.part<Assets>();
    for (const char* const scene : {"scenes/Boot", "scenes/Main"})
        if (!assets.find(scene, ".xml")) return "there is no " + std::string(scene) + " in " + assets.root().string();
    Store& store = game.provide<Store>(std::make_unique<Store>(files.folder() / "store.db"));
    if (store.isTaken()) return "it is running already";
    game.during(Phase::end, [&game, &store] {  // a full disk is only asked once a second
        if (!store.isFailing() || game.steps() % Game::stepsPerSecond == 0) store.save();
    });
    game.world().loadScene("Boot");
    return "";
}

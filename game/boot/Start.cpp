#include "game/boot/Start.h"

#include "engine/base/Files.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"
#include "engine/store/Store.h"

void startGame(Game& game, const std::filesystem::path& folder) {
    const Files& files = game.provide<Files>(std::make_unique<Files>(folder));
    Store& store = game.provide<Store>(std::make_unique<Store>(files.folder() / "store.db"));
    game.during(Phase::end, [&store] { store.save(); });
    game.world().loadScene("Boot");
}

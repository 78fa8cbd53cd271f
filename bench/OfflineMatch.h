#pragma once
#include "engine/device/Sound.h"
#include "engine/object/World.h"
#include "engine/store/Store.h"
#include "engine/widget/Panels.h"
#include "game/boot/Start.h"
#include "game/match/Match.h"

/// A match against bots that has just begun, with its own folder for the player's data. There can be several at a time:
/// to do something in one, make its game the current one with `const Game::Presence here(match.game);`.
class OfflineMatch {
    std::filesystem::path player_ = [] {
        std::string name = std::filesystem::temp_directory_path() / "vantra-XXXXXX";
        return std::filesystem::path(mkdtemp(name.data()));
    }();

public:
    Game game{std::make_unique<SetClock>(2026, 3, 1)};

    explicit OfflineMatch(EArenaType arena = eLow) {
        game.provide<Sound>(std::make_unique<Silence>());
        game.part<Panels>().setScreen({1280, 720});
        Store(player_ / "store.db").setInt("guide", 1);  // skips the tutorial
        startGame(game, player_);
        while (game.world().sceneName() != "Main") game.step();
        for (int i = 0; i < 60; ++i) game.step();
        Match::Instance()->playOffline(arena, "Fox");
    }
    ~OfflineMatch() { std::filesystem::remove_all(player_); }
    OfflineMatch(const OfflineMatch&) = delete;
    OfflineMatch& operator=(const OfflineMatch&) = delete;
};

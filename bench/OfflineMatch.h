#pragma once
#include "engine/device/Sound.h"
#include "engine/object/World.h"
#include "engine/store/Store.h"
#include "engine/widget/Panels.h"
#include "game/boot/Start.h"
#include "game/match/Match.h"

/// A match against bots that has just begun, in a folder of its own. There can be several at a time: whoever does
/// something in one is present there, `const Game::Presence here(match.game);`.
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
        Store(player_ / "store.db").setInt("guide", 1);  // the lessons are over
        startGame(game, player_);
        while (game.world().sceneName() != "Main") game.step();
        for (int i = 0; i < 60; ++i) game.step();
        Match::Instance()->playOffline(arena, "Fox");
    }
    ~OfflineMatch() { std::filesystem::remove_all(player_); }
    OfflineMatch(const OfflineMatch&) = delete;
    OfflineMatch& operator=(const OfflineMatch&) = delete;
};

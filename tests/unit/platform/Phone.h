#pragma once
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/object/World.h"
#include "engine/store/Store.h"
#include "game/core/mode/ModeManager.h"
#include "tests/Folder.h"
#include "tests/doubles/ScriptedPhone.h"

using Lines = std::vector<std::string>;

/// A game on a scripted phone, on the first of March at noon, with a player's folder of its own.
struct Phone : testing::Test {
    const Folder folder;
    Game game{std::make_unique<SetClock>(2026, 3, 1)};
    ScriptedPhone& phone = ScriptedPhone::in(game);
    SetClock& clock = static_cast<SetClock&>(game.clock());
    Store& store = game.part<Store>();

    Phone() { game.provide(std::make_unique<Files>(folder.path())); }

    void settings(std::string_view lines) { game.part<Files>().replace("settings.txt", lines); }
    void wait(double seconds) {
        for (long left = std::lround(seconds * Game::stepsPerSecond); left > 0; --left) game.step();
    }
    void play(EModeType mode) {
        if (!ModeManager::current()) game.world().add<ModeManager>("mode");
        game.step();
        MatchPlan::set({.mode = mode});
    }
};

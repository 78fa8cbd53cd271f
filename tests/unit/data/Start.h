#pragma once
#include <algorithm>
#include <fstream>

#include "engine/base/Assets.h"
#include "engine/base/Files.h"
#include "engine/object/Game.h"
#include "engine/store/Store.h"
#include "tests/Folder.h"

/// A game that keeps its data in the player's folder. Several with the same folder, one after the other, act as one
/// installation.
class Start {
public:
    explicit Start(const Folder& player) : game(std::make_unique<SetClock>(2026, 3, 1)) {
        game.provide(std::make_unique<Files>(player.path()));
        game.provide(std::make_unique<Store>(player / "store"));
    }
    ~Start() { game.part<Store>().save(); }

    Game game;
};

/// Tables that a test writes, in place of the shipped ones.
class Tables {
public:
    explicit Tables(Game& game) { game.provide(std::make_unique<Assets>(folder_.path())); }

    /// Blanks separate the cells, and "_" is an empty cell.
    void write(const std::string& path, std::string text) {
        std::ranges::replace(text, ' ', '\t');
        std::erase(text, '_');
        const auto file = folder_.path() / (path + ".tsv");
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file) << text;
    }

private:
    Folder folder_;
};

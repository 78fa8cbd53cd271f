#pragma once
#include "game/hero/PlayerEvent.h"
#include "tests/Folder.h"
#include "tests/doubles/ScriptedPhone.h"
#include "tests/server/GameServer.h"

/// One of the game's own test players, with a game of its own: a bot's mind plays its hero, and its lobby presses the
/// start button by itself. Only the first press, and the way out of each result, come from here.
class TestPlayer {
public:
    TestPlayer(const GameServer& server, int number);

    /// One sixtieth of a second.
    void step();
    /// Those that it has left by its result.
    int matches() const { return matches_; }

    /// What there was in its game when it last came home.
    struct Left {
        std::size_t objects = 0, heroes = 0;
    };
    const Left& left() const { return left_; }

    Game& game() { return game_; }
    /// Its hero while it lives.
    const PlayerEvent* hero();
    /// How long its match has lasted.
    double seconds();
    /// The room that it is in, and the number of its hero there.
    std::pair<int, std::int64_t> seat();

private:
    void press();
    void comeHome();

    const Folder folder_;
    Game game_;
    ScriptedPhone& phone_;
    int matches_ = 0;
    bool isBack_ = false;  // from a match, and has not looked around yet
    Left left_;
};

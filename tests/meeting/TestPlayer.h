#pragma once
#include "game/hero/PlayerEvent.h"
#include "tests/Folder.h"
#include "tests/doubles/ScriptedPhone.h"

/// One of the game's own test players, in a game of its own. A bot's mind plays its hero, and the lobby presses the
/// start button by itself. This class only does the first press, and leaves each result.
class TestPlayer {
public:
    /// Plays against the server at that address.
    TestPlayer(const std::string& server, int number);

    /// Plays for a sixtieth of a second.
    void step();
    /// How many matches it has played to their result.
    int matches() const { return matches_; }

    /// What was left in its game when it last returned to the lobby.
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
    bool isBack_ = false;  // from a match, and has not counted yet what was left
    Left left_;
};

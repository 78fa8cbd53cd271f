#pragma once
#include <map>
#include <set>
#include <string>

#include "engine/object/Game.h"
#include "engine/object/Object.h"
#include "tests/Folder.h"
#include "tests/doubles/ScriptedPhone.h"
#include "tests/server/GameServer.h"

/// A player in the whole game, with the tests' server beside it, who does only what fingers can. Whatever goes wrong is
/// noted, and the player goes on. An `Inspection` then looks whether the game is still as it should be.
class Visitor {
public:
    using Json = GameServer::Json;

    /// A newcomer has not had the lessons yet.
    explicit Visitor(bool isNewcomer, const Json& account);
    ~Visitor();

    Game& game() { return *game_; }
    ScriptedPhone& phone() { return *phone_; }
    GameServer server;
    std::set<std::string> wrong;
    void note(std::string what) { wrong.insert(std::move(what)); }
    /// What the player must still have in the end.
    struct {
        int coins = 0, diamonds = 0;
    } fewest;
    bool isCutOff = false;   ///< the server does not answer
    bool wasCutOff = false;  ///< so the game may have complained about that

    // What a player does
    void pass(double seconds);
    /// Plays on until the condition holds; false if it does not within so many seconds of the game.
    bool until(const std::function<bool()>& so, double longest = 20);
    /// Taps a widget, named by the end of its path or by its text. Returns why that failed, or an empty text.
    std::string tap(std::string_view button);
    void tap(vec2 place);
    /// Taps a widget as soon as that is possible.
    void press(std::string_view button);
    void pressBack();
    /// Does what the lessons ask for, until they are over or `isEnough` holds.
    void learn(const std::function<bool()>& isEnough = [] { return false; });
    /// Taps the way out of what is in front; false if there is none.
    bool leave();
    /// Goes to the lobby by whatever way out there is, and stays there for a moment.
    void goHome();

    // What happens to a player
    void sleep(double seconds);  ///< another app is in front; a long sleep ends every room
    void endRooms();
    void fall();  ///< the own hero does
    void sync(const Json& account);
    /// The phone ends the game without a warning, and the player starts it again. Usually the lobby has all answers of
    /// the server before anything else happens, but not when the start is watched.
    void restart(bool isWatched = false);

    // What a player sees
    static std::string nameOf(int panel);
    /// The number on a label; -1 if there is none.
    static int numberOn(std::string_view label);
    /// Whether the lobby may show this as the last score: it is that of former matches or of one that was cut off, or a
    /// result has shown it.
    bool knowsScore(int score) const;
    static constexpr int lastScore = 4321, bestScore = 98765;  ///< of former matches
    const bool isNewcomer;

private:
    void start(bool isWatched = false);
    void step();
    bool isAtHome() const;
    void look();  ///< at what has opened

    std::unique_ptr<Folder> folder_ = std::make_unique<Folder>();
    std::unique_ptr<Game> game_;
    ScriptedPhone* phone_ = nullptr;
    double tapped_ = 0;  // when the last tap was
    struct Opening {
        Ref<Object> panel;
        int day = 0;
    };
    std::map<int, Opening> seen_;  // panels that were open over the lobby in this run
    int front_ = 0;                // the one that is in front
    std::set<int> scores_;         // numbers that results have shown
    bool hasFought_ = false;       // a match was on when the game was ended
};

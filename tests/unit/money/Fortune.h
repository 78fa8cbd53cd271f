#pragma once
#include <gtest/gtest.h>

#include <optional>

#include "engine/object/World.h"
#include "game/data/UserDataManager.h"
#include "tests/Folder.h"
#include "tests/doubles/ScriptedPhone.h"
#include "tests/unit/money/Bank.h"

/// A player who does random things, one after the other, over an unreliable network, with a plain ledger beside the
/// purse. The two must agree after each frame, and with the server whenever it has been told everything.
///
/// To test what a feature pays or sells, add a source file here with what the player does and what the bank answers:
///
///     const Fortune::Step draws{"draws an egg", 3, [](Fortune& player) {
///         draw();  // sent by `claim`, so the ledger learns the result from the bank
///     }};
///     const Bank::Answers draw{214, …};
///
/// `player.earn` and `player.spend` record money that comes or goes without the server.
class Fortune {
public:
    /// Something that the player may do, and how likely it is.
    struct Step {
        std::string_view name;
        int weight;
        void (*take)(Fortune& player);

        Step(std::string_view what, int often, void (*how)(Fortune&)) : name(what), weight(often), take(how) {
            all().push_back(this);
        }
        static std::vector<const Step*>& all();
    };

    explicit Fortune(unsigned seed, Bank::Temper temper = Bank::trustful);
    ~Fortune();

    /// Takes the step with that name.
    void take(std::string_view step);
    /// Takes so many random steps. Stops and returns false when purse, ledger and server disagree; the test then prints
    /// the last steps.
    bool live(int steps);
    /// Restarts the game over a reliable network and waits until all that is owed is settled and the server knows
    /// everything.
    bool settle();

    /// Money that comes or goes on the device alone.
    void earn(int coins, int diamonds);
    void spend(int coins, int diamonds);
    /// Records what a feature has already added to the purse or taken from it.
    void note(int coins, int diamonds) { own_.coins += coins, own_.diamonds += diamonds; }
    /// What is lost when the game is killed: what happened since the end of the last frame, since the last start, or
    /// all that was ever saved.
    enum Loss { ofFrame, ofRun, ofEverything };
    void kill(Loss loss = ofFrame);
    void nextDay();
    int day() const { return day_; }
    void frame();

    Bank bank;
    std::unique_ptr<Game> game;
    int number = 0;         ///< the last number given to something unique: a match, a gift
    std::vector<int> owed;  ///< numbers of the matches that have ended

private:
    struct Purse {
        std::int64_t coins = 0, diamonds = 0;
        bool operator==(const Purse&) const = default;
    };
    void start();
    Purse expected();
    bool agrees();

    std::unique_ptr<Folder> folder_;
    int day_ = 1;
    Purse own_;        // earned minus spent on the device
    Purse lastFrame_;  // the purse at the end of the last frame
    std::size_t owedBefore_ = 0;
    std::vector<Bank::Order> ordersBefore_;
    std::vector<std::string> story_;
};

#pragma once
#include <gtest/gtest.h>

#include <optional>

#include "game/data/UserDataManager.h"
#include "tests/Folder.h"
#include "tests/doubles/ScriptedPhone.h"
#include "tests/unit/money/Bank.h"

/// A player who does one thing after the other, by chance, while the network has its accidents; and a plain ledger
/// beside the purse. After each frame they must agree, and whenever the server has heard of everything, it with both.
///
/// To try what a feature pays or sells, add a source here that says what the player does and what the bank answers:
///
///     const Fortune::Step draws{"draws an egg", 3, [](Fortune& player) {
///         draw();  // through `claim`: the ledger hears of it from the bank
///     }};
///     const Bank::Answers draw{214, …};
///
/// Money that comes or goes without the server is written down by `player.earn` and `player.spend`.
class Fortune {
public:
    /// What may happen, and how often.
    struct Step {
        std::string_view name;
        int weight;
        void (*take)(Fortune& player);

        Step(std::string_view what, int often, void (*how)(Fortune&)) : name(what), weight(often), take(how) {
            all().push_back(this);
        }
        static std::vector<const Step*>& all();
    };

    explicit Fortune(unsigned seed);
    ~Fortune();

    /// A certain step.
    void take(std::string_view step);
    /// So many by chance; false as soon as something is wrong, which the test then shows with what came before.
    bool live(int steps);
    /// The game starts once more, and nothing has an accident: all that is owed is settled, and the server knows
    /// everything.
    bool settle();

    /// Something of the device itself: 0 and less changes nothing.
    void earn(int coins, int diamonds);
    void spend(int coins, int diamonds);
    /// A feature has done either by itself.
    void note(int coins, int diamonds) { own_.coins += coins, own_.diamonds += diamonds; }
    /// The phone ends the game and starts it again. Unless a frame was ended before, that is lost.
    void kill();
    void nextDay();
    void frame();

    Bank bank;
    std::unique_ptr<Game> game;
    int number = 0;         ///< of whatever is there once: a match, a gift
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
    Purse own_;        // earned less spent here
    Purse lastFrame_;  // what was there at its end
    std::size_t owedBefore_ = 0;
    std::vector<std::string> story_;
};

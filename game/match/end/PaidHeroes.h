#pragma once
#include <string>
#include <vector>

#include "game/core/text/Record.h"

/// What the heroes of the last matches have brought. Who loses the link or closes the game is paid, but a server may
/// keep the hero for a while. Whoever comes back to it is paid only for what is more. Reads the list when it is made.
class PaidHeroes {
public:
    struct Hero {
        std::string name;  ///< shared by no other hero; empty at home
        int coins = 0, bonus = 0;
        WIRE(name, coins, bonus)
    };

    PaidHeroes();
    void save() const;

    /// The hero of the last match.
    Hero& last() { return heroes_.back(); }
    /// A match begins, perhaps with a hero of the list.
    void begin();
    /// The hero is back after a fall. Some servers then give it a new number.
    void rename();

private:
    std::vector<Hero> heroes_;  // the latest at the end
};

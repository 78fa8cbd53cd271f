#pragma once
#include <map>
#include <string>

#include "game/hero/PlayerEvent.h"

/// Who wins: every fall in a match is a win for whoever brought it about and a loss for the fallen, and counts for all
/// the skills that each of them has, and for the hero that it is. Half of all is as good as the others.
class Tally {
public:
    void count(const PlayerEvent* winner, const PlayerEvent& loser);
    /// The player could choose it, and did.
    void offered(int skill) { ++skills_[skill].offered; }
    void chosen(int skill) { ++skills_[skill].chosen; }

    /// Both tables, the best first.
    std::string text() const;

private:
    struct Entry {
        int wins = 0, losses = 0, offered = 0, chosen = 0;
        double part() const { return wins + losses == 0 ? 0 : static_cast<double>(wins) / (wins + losses); }
    };
    using Table = std::map<int, Entry>;

    static void add(Table& table, int id, bool won) { ++(won ? table[id].wins : table[id].losses); }
    void count(const PlayerEvent& hero, bool won);

    Table skills_, heroes_;
};

/// A skill as the player reads it, with its level.
std::string nameOf(int skill);

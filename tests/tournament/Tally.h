#pragma once
#include <array>
#include <map>
#include <string>
#include <vector>

#include "game/hero/PlayerEvent.h"

/// Who wins: every fall in a match is a win for whoever brought it about and a loss for the fallen, and counts for all
/// the skills that each of them has, and for the hero that it is. Higher levels win more, so what a skill is worth is how
/// many more of a hundred fights its holders win than others do who are as far ahead. The player's hero and bots count
/// apart: bots shoot at a pace of their own, whatever they learn, and never come closer.
class Tally {
public:
    void count(const PlayerEvent* winner, const PlayerEvent& loser);
    /// It can be offered in some arena.
    void waits(int skill) { skills_[skill].waits = true; }
    /// The player could choose it, and did.
    void offered(int skill) { ++skills_[skill].offered; }
    void chosen(int skill) { ++skills_[skill].chosen; }
    int timesChosen(int skill) const { return skills_.at(skill).chosen; }
    /// It hit somebody, or changed its hero.
    void worked(int skill) { ++skills_[skill].worked; }

    /// The player's offer of that number in its match, after so many seconds.
    void offerCame(std::size_t number, double seconds);

    /// Both tables, the best first, and those that wait in the offers but did nothing so far.
    std::string text() const;

private:
    struct Fights {
        int wins = 0, all = 0;
        void add(bool won) { ++all, wins += won; }
        double part() const { return all == 0 ? 0 : static_cast<double>(wins) / all; }
    };
    /// Fights by what decides them besides skills: by how many levels one is ahead.
    using ByLead = std::map<int, Fights>;
    enum Side { player, bot, sides };
    struct Entry {
        std::array<ByLead, sides> fights;
        int offered = 0, chosen = 0, worked = 0;
        bool waits = false;
    };
    using Table = std::map<int, Entry>;
    struct Worth {
        int fights = 0;
        double more = 0;  // wins than usual
        std::string text() const;
    };
    struct Row {
        int id;
        const Entry* entry;
        std::array<Worth, sides> worth;
        double part() const;
    };

    void count(const PlayerEvent& hero, int lead, bool won);
    Worth worthOf(const Entry& entry, Side side) const;
    std::vector<Row> sorted(const Table& table) const;

    Table skills_, heroes_;
    std::array<ByLead, sides> usual_;
    struct Offers {
        int count = 0;
        double seconds = 0;
    };
    std::vector<Offers> offers_;  // by their number in a match
};

/// A skill as the player reads it, with its level.
std::string nameOf(int skill);

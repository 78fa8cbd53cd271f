#pragma once
#include <array>
#include <map>
#include <string>
#include <vector>

#include "game/hero/PlayerEvent.h"

/// Counts who wins. Each fall in a match is a win for the hero who caused it and a loss for the fallen one, and counts
/// for the skills and the kind of both heroes. As higher levels win more often, the worth of a skill is how many more
/// of a hundred fights its holders win than other heroes with the same lead in levels. The player's hero and bots are
/// counted separately, since bots shoot at their own pace, whatever they learn.
class Tally {
public:
    void count(const PlayerEvent* winner, const PlayerEvent& loser);
    /// The skill can be offered in some arena.
    void waits(int skill) { skills_[skill].waits = true; }
    /// The player could choose the skill, and did choose it.
    void offered(int skill) { ++skills_[skill].offered; }
    void chosen(int skill) { ++skills_[skill].chosen; }
    int timesChosen(int skill) const { return skills_.at(skill).chosen; }
    /// The skill hit somebody, or changed its hero.
    void worked(int skill) { ++skills_[skill].worked; }

    /// The player got the offer of that number in a match after so many seconds.
    void offerCame(std::size_t number, double seconds);

    /// The tables of skills and heroes, best first, and the skills that can be offered but were never seen at work.
    std::string text() const;

private:
    struct Fights {
        int wins = 0, all = 0;
        void add(bool won) { ++all, wins += won; }
        double part() const { return all == 0 ? 0 : static_cast<double>(wins) / all; }
    };
    /// Fights by the lead in levels, which decides them besides skills.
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
        double more = 0;  // wins more than usual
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

/// The name of a skill as the player reads it, with its level.
std::string nameOf(int skill);

#pragma once
#include "game/match/end/Outcome.h"
#include "game/net/battle/HerosList.h"

/// Notes who is in a running match and how they do, and writes its `Outcome` when it is over for this player. The
/// clocks of players differ by a moment, and those who are ahead have already left by then. They still belong to the
/// result, where everybody must see the same places.
class Books : public Shared<Books> {
public:
    /// A match begins.
    void open();
    /// A frame of the room has come. Where the ranks carry no kills, its heroes do.
    void note(const HerosList& frame);
    void noteRanks();
    /// The match is over. Does nothing if it was already.
    void close(GameConfigs::GameOverType why);

    const Outcome& last() const { return outcome_; }

private:
    struct Line {
        ScoreData row;
        double seen = 0;  // game time
    };
    void take(const std::vector<ScoreData>& rows);
    std::vector<ScoreData> rank(std::vector<Line> lines) const;

    std::vector<Line> lines_;
    Outcome outcome_;
    double news_ = 0;
    bool isOpen_ = false;
};

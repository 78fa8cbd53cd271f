#pragma once
#include "engine/object/Signal.h"
#include "game/match/end/Outcome.h"
#include "game/net/battle/HerosList.h"

/// Notes who is in a running match and how they do, and writes its `Outcome` when it is over for this player. The
/// clocks of players differ by a moment, and those who are ahead have already left by then. They still belong to the
/// result, where everybody must see the same places.
class Scorebook : public Shared<Scorebook> {
public:
    /// A match begins.
    void open();
    /// A frame of the room has come. What it says of the time after the end does not count, as players hear of the end
    /// at different moments.
    void note(const HerosList& frame);
    /// Saves the outcome as it would be now, since the game may be killed before the match is over.
    void save();
    /// The match is over. Does nothing if it was already.
    void close(GameConfigs::GameOverType why);
    /// The arena is left. A match that was not over by then has no outcome.
    void drop() {
        if (isOpen()) state = MatchState::none;
    }

    MatchState state = MatchState::none;  ///< once the match is over, `MatchEnd` and `Settlement` lead it on
    bool isOpen() const { return state == MatchState::runs; }

    const Outcome& last() const { return outcome_; }
    /// The server has answered for the match with this number. If it was the last, its result may already be open.
    void notePaid(int number, const Paid& paid);
    Signal<> answered;

private:
    struct Line {
        ScoreData row;
        std::int64_t came = 0, seen = 0;  // by the time of the room
    };
    void take(const std::vector<ScoreData>& rows, std::int64_t now);
    void write(GameConfigs::GameOverType why);
    void writeRanks();
    void writeSides();
    std::vector<ScoreData> rank(std::vector<Line> lines) const;

    std::vector<Line> lines_;
    Outcome outcome_;
    std::int64_t news_ = 0, end_ = 0;  // times of the room: of the last frame, and of the end of the match
    int bestBefore_ = 0;               // the player's best score when the match began
    std::optional<int> scoreBefore_;   // the hero's own, once the room has told it
};

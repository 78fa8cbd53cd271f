#pragma once
#include <vector>

#include "game/core/GameConfigs.h"
#include "game/core/mode/MatchPlan.h"
#include "game/net/ScoreData.h"

/// How a match ended for this player. `Books` writes it once, when the match is over, and nothing that the server sends
/// later changes it. What the match earns, and every panel about it, reads this and not the room.
struct Outcome {
    /// Of the last match; empty while a match is running.
    static const Outcome& last();

    MatchPlan plan;
    GameConfigs::GameOverType why = GameConfigs::GameOverType::GameOver;
    std::vector<ScoreData> ranks;  ///< everybody, the best first
    ScoreData own;                 ///< the player's own row

    // Between two teams
    std::vector<ScoreData> side;    ///< the player's team
    int kills = 0, rivalKills = 0;  ///< of both teams
    bool hasWon() const { return kills >= rivalKills; }
    /// The player's place in the team by kills; 0: not on the board.
    int placeInTeam() const;
    /// Nobody in the team has more kills.
    bool isBestOfTeam() const { return own.killed > 0 && placeInTeam() == 1; }
};

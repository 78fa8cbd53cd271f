#pragma once
#include <optional>
#include <vector>

#include "game/core/GameConfigs.h"
#include "game/core/mode/LessonRules.h"
#include "game/match/end/MatchPoints.h"
#include "game/net/ScoreData.h"

/// The way of a match to the player's coins. The `Scorebook` knows how far the last one has come.
enum class MatchState {
    none,      ///< there was none yet, or it was left without a result
    runs,      ///< the `Scorebook` notes how everybody does. Each fall, pause and new level in a room saves its worth
    over,      ///< its `Outcome` is written
    inBox,     ///< its coins may still grow: `Settlement` offers them in a gift box, where a video multiplies them
    reported,  ///< they are certain, and `OwedMatches` ask the server for them. `Outcome::paid` says what came
    shown,     ///< `MatchEnd` has opened the result. The server's answer may still come
};

/// What a match has brought. The server decides that or, where none is configured, the game itself.
struct Paid {
    int coins = 0, diamonds = 0;
    int beasts = 0;                    ///< that counted for the hunt
    int rankedBefore = 0, ranked = 0;  ///< the season's score, before and after a ranked match
    MatchPoints festival;
    std::string session;  ///< the server's name for the reward of a battle royale
};

/// How a match ended for this player. The `Scorebook` writes it when the match is over, and nothing that the server
/// sends later changes it; only what the match has brought may come late. What the match is worth, and every panel
/// about it, reads this and not the room.
struct Outcome {
    /// Of the last match; while one is running, as it was last saved.
    static const Outcome& last();

    int number = 0;      ///< tells the match from earlier ones, for which answers may still come
    int paidBefore = 0;  ///< coins that this hero has brought before, as a player may leave it and come back
    MatchPlan plan;
    GameConfigs::GameOverType why = GameConfigs::GameOverType::GameOver;
    std::vector<ScoreData> ranks;  ///< everybody, the best first
    ScoreData own;                 ///< the player's own row; in a battle royale with the place that the player reached

    int level = 0;
    int score = 0;             ///< with all factors; 0 in modes that keep no score
    bool isBestEver = false;   ///< no earlier match had that score
    int bonus = 0;             ///< for the score, in the currency of the profile; paid when the result opens
    std::optional<Paid> paid;  ///< empty until the server has answered

    bool isGuided() const { return plan.lesson != Lesson::none; }
    bool isGuideWon() const { return LessonRules::of(plan.lesson).isWonAt(level); }

    // Between two teams
    std::vector<ScoreData> myScoreData;     ///< the player's team
    int myAllKills = 0, enemyAllKills = 0;  ///< of both teams
    /// A tie is a victory for both teams, but for neither in a ranked match.
    bool hasWon() const;
    /// The player's place in the team by kills; 0: not on the board.
    int placeInTeam() const;
    /// Nobody in the team has more kills.
    bool isBestOfTeam() const { return own.killed > 0 && placeInTeam() == 1; }

    // Kept for others: the game itself calls none of these
    int myKill() const { return own.killed; }
};

#pragma once

struct Outcome;

/// What a match is worth, worked out from how it ended and nothing else. `MatchState` tells how it gets paid.
namespace Earnings {
/// Coins, before the day's limit and what multiplies them. Those of a ranked match are up to the server.
int coins(const Outcome& match);
/// The bonus for a score in an open room or at home, on top of the coins. A new best score is the `best` one already.
int bonus(int score, int best, int base);
/// Points for a festival. The server gives them if that festival counts this mode.
int points(const Outcome& match);
/// The same for a place in a timed room, for a place and kills in a battle royale, and for kills in a team, which the
/// boards show during the match. A place of 0 means that the server has not told it.
int pointsOfPlace(int place);
int pointsInRoyale(int place, int kills);
int pointsOfKills(int kills);
constexpr int pointsOfVictory = 10;
}  // namespace Earnings

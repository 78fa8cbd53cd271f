#pragma once
#include <string_view>

#include "engine/object/Routine.h"
#include "engine/object/Signal.h"
#include "game/core/Singleton.h"
#include "game/core/mode/MatchPlan.h"

class PlayerEvent;
struct HeroPlan;

/// One match from start to end: lays out the map, makes the player's hero, starts play, and clears the arena
/// afterwards. `MatchEnd` decides how it ends; `GameValues` lists what is in the scene.
class Match : public Singleton<Match> {
public:
    /// Decides which match is played from now on. Every way into a match comes through here: at home before the map is
    /// laid out, online as soon as there is a room.
    void begin(const MatchPlan& plan);

    /// Everything between a tap on the button and a running match against bots. A newcomer has the lessons first.
    void playOffline(EArenaType arena, std::string_view name);
    /// The same with a plan that says everything else.
    void playAtHome(const MatchPlan& plan);

    /// Starts another match like the last one.
    void again();

    /// Starts play on the map that is already laid out.
    void playAgain();
    /// The server has brought the player's hero back into the running match.
    void playAgainByRevive();
    /// Makes the player's hero, which replaces the last one.
    PlayerEvent& makeOwn(HeroPlan plan);
    /// Makes the player's hero for an offline match.
    PlayerEvent* createPlayer(bool isRevived);
    /// Makes it for an online match, as the server says.
    PlayerEvent* createPlayerFromNet(vec3 place, std::string_view name, int skinId, bool isRevived);

    /// Removes everything that the match has made.
    void clear();
    /// Leaves the arena, and the room if there is one. Without `clears` the arena stays visible behind the next panel.
    void resetAndPause(bool clears = true);

    void onPause() override;  ///< the game may be about to end for good
    /// Saves what the match has come to, as the game may be killed before the result.
    void saveResult();

    // Kept for others: the game itself calls none of these
    /// Opens the lobby, unless another panel is open. Messages that still come from a room are dropped.
    Routine createStart();

private:
    void startPlay();
    void onOwnFall();
    void reset();
    void updateByArena();
    void showArena(bool shown);
    void showControls(bool shown);
};

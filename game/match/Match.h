#pragma once
#include <string_view>

#include "engine/object/Routine.h"
#include "engine/object/Signal.h"
#include "game/core/Singleton.h"
#include "game/data/UserArenaData.h"
#include "game/match/Aftermath.h"

class PlayerEvent;
struct HeroPlan;

/// One match, from the empty arena to the empty arena: lays out the map, makes the player's own hero, lets play begin,
/// and clears up afterwards. How it ends, `MatchEnd` knows; what there is in the scene, `GameValues`.
class Match : public Singleton<Match> {
public:
    /// The whole way from a button into a match against bots.
    void playOffline(EArenaType arena, std::string_view name);

    /// Another match, as the last one was.
    void again();

    /// Play begins, on the map that lies there.
    void playAgain();
    /// The server has brought the own hero back into the match that runs.
    void playAgainByRevive();
    /// The own hero, in place of the last one.
    PlayerEvent& makeOwn(const HeroPlan& plan);
    /// That of an offline match.
    PlayerEvent* createPlayer(bool isRevived);
    /// That of an online one, as the server says.
    PlayerEvent* createPlayerFromNet(vec3 place, std::string_view name, int skinId, bool isRevived);

    /// Takes away everything that the match made.
    void clear();
    /// Leaves the arena, and the room if there is one. What is not cleared stays to be seen behind the next panel.
    void resetAndPause(bool clears = true);

    /// The lobby comes up, unless something is open; what a room still sends is dropped.
    Routine createStart();

    void onPause() override { keepScore(); }

private:
    void begin();
    void countDown();  // until a fallen hero comes back
    void reset();
    void updateByArena();
    void showArena(bool shown);
    void showControls(bool shown);
};

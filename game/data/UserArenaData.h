#pragma once
#include <vector>

#include "game/core/mode/ModeManager.h"
#include "game/core/text/Record.h"

/// What the player achieved in one arena, online and offline apart.
struct UserArenaOne {
    bool unlock = false;
    int maxonlineScore = 0, maxofflineScore = 0;
    int killonline = 0, killoffline = 0;
    int killonlineover = 0, killofflineover = 0;  ///< heroes of a higher level
    int maxHPonline = 0, maxHPoffline = 0;
    int gameNumber = 0;
    WIRE(unlock, maxonlineScore, maxofflineScore, killonline, killoffline, killonlineover, killofflineover, maxHPonline,
         maxHPoffline, gameNumber)
};

/// The same as the server keeps it. What a reply leaves out is none, and stays as it was.
struct ServerUserArenaItemData {
    std::optional<int> arenaId;  ///< the arena's number, from 1
    std::optional<int> unlock, maxonlineScore, maxofflineScore, killonline, killoffline, killonlineover,
        killofflineover, maxHPonline, maxHPoffline, gameNumber;
    WIRE(arenaId, unlock, maxonlineScore, maxofflineScore, killonline, killoffline, killonlineover, killofflineover,
         maxHPonline, maxHPoffline, gameNumber)
};

/// The player's records of all arenas, one for each `EArenaType` up to the dark one. A new player has the low arena.
struct UserArenaData {
    static constexpr std::size_t MAXARENANUMBER = 5;

    std::vector<UserArenaOne> arenaList{MAXARENANUMBER};
    int heighFirstUnlock = 0;  ///< 1 between the unlocking of the high arena and its hint
    WIRE(arenaList, heighFirstUnlock)

    UserArenaData() { arenaList[eLow].unlock = true; }

    /// The record in a stored text. What that does not tell is as a new player has it.
    static UserArenaData parse(std::string_view json);
};

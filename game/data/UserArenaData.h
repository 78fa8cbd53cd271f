#pragma once
#include <vector>

#include "game/core/mode/MatchPlan.h"
#include "game/core/text/Record.h"

/// The player's results in one arena, separately for online and offline.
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

/// The same as the server stores it. Values missing from a reply are empty and leave the player's own unchanged.
struct ServerUserArenaItemData {
    std::optional<int> arenaId;  ///< the arena's number, from 1
    std::optional<int> unlock, maxonlineScore, maxofflineScore, killonline, killoffline, killonlineover,
        killofflineover, maxHPonline, maxHPoffline, gameNumber;
    WIRE(arenaId, unlock, maxonlineScore, maxofflineScore, killonline, killoffline, killonlineover, killofflineover,
         maxHPonline, maxHPoffline, gameNumber)
};

/// The player's records, one for each `EArenaType` up to the dark one. A new player has only the low arena.
struct UserArenaData {
    static constexpr std::size_t MAXARENANUMBER = 5;

    std::vector<UserArenaOne> arenaList{MAXARENANUMBER};
    int heighFirstUnlock = 0;  ///< 1 from the unlocking of the high arena until its hint was shown
    WIRE(arenaList, heighFirstUnlock)

    UserArenaData() { arenaList[eLow].unlock = true; }

    /// Reads a saved record. Missing values are those of a new player.
    static UserArenaData parse(std::string_view json);
};

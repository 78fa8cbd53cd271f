#pragma once
#include <optional>
#include <string>
#include <vector>

#include "game/net/Ask.h"

/// A player waiting for a battle royale.
struct BattleRoyaleMemberData {
    int userId = 0;
    std::string nickName;
    int skinId = 0;
    int index = 0;  ///< the player who came first has the lowest
    WIRE(userId, nickName, skinId, index)
};

/// The server's answer to a request for a battle royale (80). If there is a room, the reply also has the data for
/// entering it.
struct BattleRoyaleData {
    enum State { waits, gathers, isReady = 3 };
    int state = -1;
    std::optional<std::vector<BattleRoyaleMemberData>> team;
    WIRE(state, team)

    bool isWaiting() const { return state == waits || state == gathers; }
};

/// Requests a battle royale with the profile's name and hero. The player then stays in the queue as long as these
/// requests are repeated.
Later<Answer<BattleRoyaleData>> askForRoyale();

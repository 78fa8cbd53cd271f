#pragma once
#include <optional>
#include <string>
#include <vector>

#include "game/net/Ask.h"

/// A player who waits for a battle royale.
struct BattleRoyaleMemberData {
    int userId = 0;
    std::string nickName;
    int skinId = 0;
    int index = 0;  ///< who came first has the lowest
    WIRE(userId, nickName, skinId, index)
};

/// What the server says to whoever asks for a battle royale (80). When there is a room, the reply leads into it.
struct BattleRoyaleData {
    enum State { waits, gathers, isReady = 3 };
    int state = -1;
    std::optional<std::vector<BattleRoyaleMemberData>> team;
    WIRE(state, team)

    bool isWaiting() const { return state == waits || state == gathers; }
};

/// Asks for it under the profile's name and with its hero. From then on the player is in the queue, until the
/// next question does not come.
Later<Answer<BattleRoyaleData>> askForRoyale();

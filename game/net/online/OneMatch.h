#pragma once
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "engine/base/Maths.h"
#include "game/core/text/Json.h"
#include "game/net/battle/HerosList.h"

/// An online match as its room reports it, and the player's results in it. `TempNetData::clear` resets the whole
/// struct, so new members need no reset code.
struct OneMatch {
    static OneMatch& now();

    // The room
    int roomId = -1;
    std::int64_t entityId = 0;                   ///< the player's own hero
    std::shared_ptr<const Json> pairJsonData;    ///< the reply that assigned the room
    std::shared_ptr<const HerosList> herosList;  ///< the room as described in that reply
    std::shared_ptr<const SocketHeroData> myHero;
    std::map<std::int64_t, int> victories;  ///< by entity id
    /// Those with one victory more in the last frame, by entity id, and where they stood. Whoever fell in it was beaten
    /// by one of them: only the kill feed of a battle royale tells more.
    std::map<std::int64_t, Point> winners;
    vec3 lastPlayerServerPos{0, 1, 0};  ///< the hero's last position according to the server
    std::int64_t roomEnterTime = 0, roomCreateTime = 0;
    /// How far the clock of the frames is ahead of the one that told these two times. Known from the first frame on.
    std::optional<std::int64_t> clockLead;
    std::int64_t enterRoomTime = 0;  ///< on the client's clock

    // Scores
    int score = 0;
    int playerLevel = 0;
    int redAllKills = 0, blueAllKills = 0;
    int fightNum = 0, fightStartNum = -1, topFightNum = 0, topFightStartNum = -1;
    void clearFightNumLogic() { fightNum = fightStartNum = topFightNum = topFightStartNum = -1; }

    // Kept for others: the game itself uses none of these
    std::int64_t receiveNetDataTime = 0;
    bool isSendCheckProcess = false;
};

#pragma once
#include <memory>
#include <vector>

#include "engine/base/Maths.h"
#include "game/core/text/Json.h"
#include "game/net/ScoreData.h"
#include "game/net/battle/HerosList.h"

/// An online match as its room tells it, and how the player does there. `TempNetData::clear` forgets all of it, so the
/// next one begins as at the start: whoever adds a value has nothing to reset.
struct OneMatch {
    static OneMatch& now();

    // The room
    int roomId = -1;
    std::int64_t entityId = 0;                   ///< the own hero's
    std::shared_ptr<const Json> pairJsonData;    ///< the reply that leads into the match
    std::shared_ptr<const HerosList> herosList;  ///< the room as it stood when paired
    std::shared_ptr<const SocketHeroData> myHero;
    vec3 lastPlayerServerPos{0, 1, 0};  ///< where the own hero last stood for the server
    std::int64_t roomEnterTime = 0, roomCreateTime = 0;
    std::int64_t enterRoomTime = 0;  ///< by the own clock
    std::int64_t receiveNetDataTime = 0;
    bool isSendCheckProcess = false;

    // Scores
    int score = 0;
    int playerLevel = 0;
    int redAllKills = 0, blueAllKills = 0;
    int myAllKills = 0, enemyAllKills = 0, myKill = 0;
    std::vector<ScoreData> myScoreData;
    int fightNum = 0, fightStartNum = -1, topFightNum = 0, topFightStartNum = -1;
    void clearFightNumLogic() { fightNum = fightStartNum = topFightNum = topFightStartNum = -1; }
};

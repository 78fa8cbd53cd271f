#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "game/core/Json.h"
#include "game/net/HerosList.h"

/// What the client keeps for one match only. `TempNetData::clear` forgets all of it, so the next one begins as at the
/// start: whoever adds a value has nothing to reset.
struct OneMatch {
    // The room
    int roomId = -1;
    std::int64_t entityId = 0;                   ///< the own hero's
    std::shared_ptr<const Json> pairJsonData;    ///< the reply that leads into the match
    std::shared_ptr<const HerosList> herosList;  ///< the room as it stood when paired
    std::shared_ptr<const SocketHeroData> myHero;
    std::int64_t roomEnterTime = 0, roomCreateTime = 0;
    std::int64_t skillTime = 0;  ///< the own hero's last attack, by the room's clock

    // Scores
    int score = 0;
    int redAllKills = 0, blueAllKills = 0;
    int fightNum = 0, fightStartNum = -1, topFightNum = 0, topFightStartNum = -1;
    void clearFightNumLogic() { fightNum = fightStartNum = topFightNum = topFightStartNum = -1; }

    // Whoever fell, and may come back
    int ReviveTimesInARound = 0;
    int dueCoins = 0, dueDiamonds = 0;  ///< for a way back, taken as soon as the hero is there
    bool QuitByPlayer = false;
    std::int64_t OnlineReliveSecTime = 0;
    std::vector<int> m_listLearnedSkills;
    float m_fPlayerScale = 1;
    int m_nOffLineScore = 0;

    // Battle royale; times in milliseconds of the server's clock
    std::int64_t BattleRoyaleStartTime = 0;
    std::int64_t BattleRoyaleStartLocalTime = 0;  ///< in seconds, by the own clock
    std::int64_t circleStartTime = 0, circleEndTime = 0;
};

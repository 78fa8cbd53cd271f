#pragma once
#include <cstdint>
#include <string>

/// One row of an in-match ranking.
struct ScoreData {
    std::int64_t eid = 0;  ///< entity id of the hero
    int rank = 100;
    std::string name;
    int score = 0, killed = 0;
    int icon = 1;
    int killMonsterNum = 0;
};

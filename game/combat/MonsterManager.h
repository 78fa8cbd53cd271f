#pragma once
#include <vector>

#include "game/core/Singleton.h"
#include "game/data/MonsterData.h"

/// Knows the monsters of offline matches.
class MonsterManager : public Singleton<MonsterManager> {
public:
    std::vector<MonsterData> m_monsterList;

    void updateMonsterList(std::vector<MonsterData> monsters) { m_monsterList = std::move(monsters); }
};

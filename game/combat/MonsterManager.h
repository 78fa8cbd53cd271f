#pragma once
#include <vector>

#include "game/combat/MonsterData.h"
#include "game/core/Singleton.h"

/// Knows the monsters of offline matches.
class MonsterManager : public Singleton<MonsterManager> {
public:
    std::vector<MonsterData> m_monsterList;

    void updateMonsterList(std::vector<MonsterData> monsters) { m_monsterList = std::move(monsters); }
};

#pragma once
#include <vector>

#include "game/core/Singleton.h"
#include "game/data/skills/MonsterData.h"

class MonsterController;

/// Puts monsters into matches at home. Each gets a free lair: the numbered children of the scene's object "Monster". A
/// monster that falls is replaced. So far no match begins with monsters.
class MonsterManager : public Singleton<MonsterManager> {
public:
    std::vector<MonsterData> m_monsterList;

    void updateMonsterList(std::vector<MonsterData> monsters) { m_monsterList = std::move(monsters); }

    /// Its fall begins: it gives experience, may leave a skill behind, and is replaced after a moment.
    void monsterDead(const MonsterController& monster);

    // Kept for others: the game itself calls none of these
    /// Makes two weak monsters, two a little stronger, and one of each of the strongest kinds.
    void initMonsterData();

private:
    struct Lair {
        Ref<Object> place, monster;
    };

    /// Puts any monster of that strength into any free lair.
    void createMonster(int strength);
    void createSkill(int skillid, vec3 position) const;

    std::vector<Lair> lairs_;
};

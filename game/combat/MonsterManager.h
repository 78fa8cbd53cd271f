#pragma once
#include <vector>

#include "game/core/Singleton.h"
#include "game/data/skills/MonsterData.h"

class MonsterController;

/// Knows the monsters of matches at home, and brings them to their lairs: the numbered children of the scene's
/// "Monster", each for one at a time. So far no match begins with monsters; one that falls has a successor.
class MonsterManager : public Singleton<MonsterManager> {
public:
    std::vector<MonsterData> m_monsterList;

    void updateMonsterList(std::vector<MonsterData> monsters) { m_monsterList = std::move(monsters); }

    /// Two weak ones, two a little stronger, and one of each of the strongest.
    void initMonsterData();
    /// Its fall begins: it pays, may leave a skill behind, and is followed after a moment.
    void monsterDead(const MonsterController& monster);

private:
    struct Lair {
        Ref<Object> place, monster;
    };

    /// Any monster of that strength, to any free lair.
    void createMonster(int strength);
    void createSkill(int skillid, vec3 position) const;

    std::vector<Lair> lairs_;
};

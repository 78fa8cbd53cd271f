#pragma once
#include <map>

#include "game/combat/EnemyMove.h"
#include "game/core/Portion.h"
#include "game/core/Singleton.h"

/// The other players of a room and its monsters. Whoever is in a frame of the server has a copy here; who is missing is
/// not seen, and who is missing after its fall is forgotten.
class EnemyManager : public Singleton<EnemyManager> {
public:
    using Heros = std::map<std::int64_t, SocketHeroData>;

    /// Everybody but the player's own hero is there, as the frame says.
    void onEnemyUpdate(const Heros& heros);
    /// Those that one can see.
    std::vector<Object*> getAllEnemys() const;
    /// Another match, or another life of the own hero: they come anew.
    void Clear();

    void onCreate() override;

private:
    EnemyMove* createEnemy(const SocketHeroData& told) const;
    static bool isMonster(const SocketHeroData& told);

    std::map<std::int64_t, Ref<EnemyMove>> enemyDic_;  // by entity id
    Portion arrivals_{8};
};

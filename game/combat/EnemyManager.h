#pragma once
#include <map>

#include "game/combat/EnemyMove.h"
#include "game/core/Portion.h"
#include "game/core/Singleton.h"

/// The other players of a room, and its monsters. Everybody in the server's latest frame has a copy here. The copy of
/// somebody who is missing from it is hidden, and removed if that hero has fallen or there are too many.
class EnemyManager : public Singleton<EnemyManager> {
public:
    using Heros = std::map<std::int64_t, SocketHeroData>;

    /// Brings the copies up to date with a frame, which also lists the player's own hero.
    void onEnemyUpdate(const Heros& heros);
    /// Removes all copies, for another match or another life of the player's hero. The next frame makes new ones.
    void Clear();

    void onCreate() override;

    // Kept for others: the game itself calls none of these
    /// The copies that are not hidden.
    std::vector<Object*> getAllEnemys() const;

private:
    EnemyMove* createEnemy(const SocketHeroData& told) const;
    static bool isMonster(const SocketHeroData& told);

    std::map<std::int64_t, Ref<EnemyMove>> enemyDic_;  // by entity id
    Portion arrivals_{8};
};

#pragma once
#include "game/core/Singleton.h"
#include "game/hero/PlayerEvent.h"

/// What flares up around a hero for a moment: food, hits, levels. Each goes with the hero and ends by itself.
class PlayerEffect : public Singleton<PlayerEffect> {
public:
    void EatHP(const PlayerEvent& hero);
    void EatExp(const PlayerEvent& hero);
    void EatSkill(const PlayerEvent& hero);
    void Hitted(const PlayerEvent& hero);
    void goDown(const PlayerEvent& hero);
    /// Its shots brought it health.
    void Vampire(const PlayerEvent& hero) { EatHP(hero); }
    /// The own hero's alone; the camera feels it too.
    void LevelUp(const PlayerEvent& hero);
    void monsterAppear(const PlayerEvent& monster);
    void monsterDead(const PlayerEvent& monster);

    /// A short tremor of what the player sees.
    void shake();

private:
    Ref<Object> levelupObj;  // begins anew with each level
};

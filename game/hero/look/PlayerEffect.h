#pragma once
#include "game/core/Singleton.h"
#include "game/hero/PlayerEvent.h"

/// Short effects around a hero, for food, hits and levels. They move with the hero and end by themselves.
class PlayerEffect : public Singleton<PlayerEffect> {
public:
    void EatHP(const PlayerEvent& hero);
    void EatExp(const PlayerEvent& hero);
    void EatSkill(const PlayerEvent& hero);
    void Hitted(const PlayerEvent& hero);
    void goDown(const PlayerEvent& hero);
    /// Its shots have healed it.
    void Vampire(const PlayerEvent& hero) { EatHP(hero); }
    /// Only for the player's own hero. Also shakes the camera.
    void LevelUp(const PlayerEvent& hero);
    void monsterAppear(const PlayerEvent& monster);
    void monsterDead(const PlayerEvent& monster);

    /// Shakes the camera for a moment.
    void shake();

private:
    Ref<Object> levelupObj;  // starts again at each level
};

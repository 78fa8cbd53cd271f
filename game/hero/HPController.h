#pragma once
#include "engine/object/Signal.h"
#include "game/hero/PlayerEvent.h"

/// A hero's health, and the shield points that go first. Never asks who hit.
class HPController : public Component {
public:
    static constexpr float MAXHPINIT = 125;      ///< of a hero whose skin says nothing else
    static constexpr float PER_LINE_VALUE = 25;  ///< a cell of the bar

    float getHP() const { return hp_; }
    float getMaxHP() const { return maxHp_; }
    float blueHP() const { return blueHp_; }
    void setHP(float hp);
    void setMaxHP(float hp);
    void addMaxHP(float hp);  ///< and as much health
    void SetBlueHP(float points);
    /// Takes a hit, shield first. True when no health is left.
    bool reduceHP(float damage);
    void addHP(float hp) { reduceHP(-hp); }

    Signal<> changed;  ///< after every change of health

private:
    float hp_ = 0, maxHp_ = MAXHPINIT, blueHp_ = 0;
};

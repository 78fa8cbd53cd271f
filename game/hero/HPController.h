#pragma once
#include "engine/base/Colour.h"
#include "engine/object/Signal.h"
#include "game/hero/PlayerEvent.h"

/// A hero's health, and its shield points, which hits take first.
class HPController : public Component {
public:
    static constexpr float MAXHPINIT = 125;      ///< for a hero whose skin has no other value
    static constexpr float PER_LINE_VALUE = 25;  ///< health in a cell of the bar
    static constexpr Colour usualColour{1, 0, 0, 1};

    float getHP() const { return hp_; }
    float getMaxHP() const { return maxHp_; }
    float blueHP() const { return blueHp_; }
    void setHP(float hp);
    void setMaxHP(float hp);
    void addMaxHP(float hp);  ///< adds to the maximum, and as much to the health
    void SetBlueHP(float points);
    /// Takes damage, first from the shield points. True if no health is left.
    bool reduceHP(float damage);
    void addHP(float hp) { reduceHP(-hp); }

    /// From now on it heals by 2 every 0.4 seconds. Each further call adds 2.
    void HPReplySlow();
    /// Sets the health of the tutorial's target: 25 of 75.
    void guideHP();
    /// Sets the colour of the bar. Once it is not the usual one, it stays.
    void setColor(Colour colour);
    Colour color() const { return colour_; }

    /// The greatest health that its skin gives.
    float getHpMax() const;
    /// Sets the maximum to what its skin and its skills give. Health above that is lost.
    void takeSkinMaximum() { setMaxHP(getHpMax() + added_); }

    Signal<> changed;  ///< after every change of anything here

    void check();

    // Kept for others: the game itself calls none of these
    float heals() const { return heals_; }

private:
    void UpdateHP();
    Routine replyHP();

    float hp_ = 0, maxHp_ = MAXHPINIT, blueHp_ = 0;
    float added_ = 0;  // by skills, to the maximum of the skin
    float heals_ = 0;
    bool isHealing_ = false, isGuideHP_ = false;
    Colour colour_ = usualColour;
};

#pragma once
#include "engine/base/Colour.h"
#include "engine/object/Signal.h"
#include "game/hero/PlayerEvent.h"

/// A hero's health, and the shield points that go first. Never asks who hit.
class HPController : public Component {
public:
    static constexpr float MAXHPINIT = 125;      ///< of a hero whose skin says nothing else
    static constexpr float PER_LINE_VALUE = 25;  ///< a cell of the bar
    static constexpr Colour usualColour{1, 0, 0, 1};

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

    /// It heals by itself from now on: by 2 every 0.4 seconds, and by 2 more for each further call.
    void HPReplySlow();
    float heals() const { return heals_; }
    /// The tutorial's target: 25 of 75.
    void guideHP();
    /// Of the bar. The first colour that is not the usual one stays.
    void setColor(Colour colour);
    Colour color() const { return colour_; }

    /// What its skin can bear.
    float getHpMax() const;
    /// The same, and what its skills have added so far. Health above that is lost.
    void takeSkinMaximum() { setMaxHP(getHpMax() + added_); }

    Signal<> changed;  ///< after every change of anything here

    void check();

private:
    void UpdateHP();
    Routine replyHP();

    float hp_ = 0, maxHp_ = MAXHPINIT, blueHp_ = 0;
    float added_ = 0;  // to what the skin gives
    float heals_ = 0;
    bool isHealing_ = false, isGuideHP_ = false;
    Colour colour_ = usualColour;
};

#pragma once
#include "engine/object/Signal.h"
#include "game/data/ESkillType.h"
#include "game/hero/PlayerEvent.h"

/// The weapon in a hero's hand: its muzzles, and the volleys that leave them. Hears `Attack`; never knows how a shot
/// flies.
class ArrowEvent : public Component {
public:
    /// The kind of shot, and the weapon in the hand; a row of "CSV/weapon" says what they are.
    ESkillType arrowType = TYPE_END;
    ESkillType meleeType = TYPE_END;

    // Shots in a volley, by their way
    int forwardCount = 1, backwardCount = 0, forward1Count = 0, forward2Count = 0, upCount = 0, downCount = 0;
    int continueCount = 1;  ///< volleys in a burst
    ESkillType trajectory = TYPE_END, scaleType = TYPE_END;
    bool throughWall = false;
    int reboundCount = 0;
    float arrowScale = 1;

    /// Takes another weapon.
    struct Row {
        int family = 1;
    };
    const Row& inHand() const {
        static const Row row;
        return row;
    }
    void check() {}
    void changeArrow(ESkillType weapon);
    /// Lays the weapons out anew, after their number or the hero's size changed.
    void updateArrow();
    /// One burst, now. Nobody is asked whether it may.
    void fire();

    Signal<> fired;  ///< a burst begins: pets shoot too
};

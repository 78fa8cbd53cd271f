#pragma once
#include "engine/object/Signal.h"
#include "game/data/skills/Weapon.h"
#include "game/hero/PlayerEvent.h"

/// The weapon in a hero's hand: its muzzles, and the volleys that leave them. Hears `Attack`; never knows how a shot
/// flies.
class ArrowEvent : public Component {
public:
    // The weapons that it knows; a row of "CSV/weapon" says what they are
    ESkillType arrowType = TYPE_END;      ///< of its shots; none is the bow
    ESkillType meleeType = TYPE_END;      ///< what it fights with instead of shots
    ESkillType lastArrowType = TYPE_END;  ///< before `arrowType`: a gift box holds it

    // Shots in a volley, by their way
    int forwardCount = 1, backwardCount = 0, forward1Count = 0, forward2Count = 0, upCount = 0, downCount = 0;
    int continueCount = 1;  ///< volleys in a burst
    // What shots take along
    ESkillType trajectory = TYPE_END;
    ESkillType scaleType = TYPE_END;
    bool throughWall = false;
    int reboundCount = 0;
    float arrowScale = 1;
    bool hasDragonDouble = true;  ///< they hurt the monsters of a room twice as much

    /// Takes the weapon of its skin into its hand; once, when the hero is made.
    void check();

    /// Takes another weapon for its shots.
    void changeArrow(ESkillType weapon);
    /// Takes one to fight with at close range; none puts it away.
    void changeMelee(ESkillType weapon);
    /// Lays out what the hand holds, after its number or the hero's size or strength changed.
    void updateArrow();

    const Weapon& weapon() const;  ///< that it attacks with
    const Weapon& inHand() const;  ///< that one sees, and whose clips its holder plays
    /// The number of those clips.
    int getAttackType() const { return inHand().family; }

    /// One burst, now. Nobody is asked whether it may.
    void fire() { run(burst()); }
    /// The same for a routine that goes on when it is over.
    Routine burst();
    /// One volley. Only the first of a burst goes to the sides and back too.
    void createArrows(bool isFirst);
    /// One attack of a hero that is driven: its clip and its burst, whatever it was doing.
    void onNetAttack();
    /// Pulls the string of a bow, from 0 to 1.
    void draw(float part);

    /// Where a weapon is held, seen from its hero: to the right and ahead, and how far it turns to the right.
    struct Muzzle {
        vec2 place{0};
        float angle = 0;
    };
    /// Those of blades: they point wherever its shots would fly.
    std::vector<Muzzle> blades() const;

    Signal<> fired;           ///< a burst begins: blades swing, pets shoot too
    bool isSwinging = false;  ///< a blade is on its way; no other swing begins until it is back
    /// Whether an attack with what it holds would begin now. Some blades only hurt by touch.
    bool canFire() const { return weapon().use != Weapon::Use::blades || (!isSwinging && !weapon().sound.empty()); }

    void onCreate() override;

private:
    void dress(ESkillType weapon, bool isNew);
    std::vector<Muzzle> muzzles() const;
    void call(const Weapon& weapon) const;  // what one hears of a volley
    void shootAround();
    void launch(vec3 from, float heading, int index);
    vec3 beforeWalls(vec3 from) const;
    void sweep();
    void swing();
    void build();
    void resize(float scale);
    void recoil();
    float strength() const;
    float aim() const;

    PlayerEvent* hero_ = nullptr;
    const Weapon* inHand_ = nullptr;
    TemplateName handPath_, shotPath_;
    Ref<Object> holder_, bow_;  // of the hand weapons
    std::vector<Ref<Object>> hands_;
    std::string built_;               // what they were made from
    std::vector<vec3> launchPlaces_;  // of a whole burst, for what leaves the hand
    float scaleRatio_ = 1;
};

#pragma once
#include <string>
#include <vector>

#include "engine/object/Name.h"
#include "game/data/skills/ESkillType.h"

/// How a weapon is held and thrown. The clips of its hero depend on this.
enum EWeaponFamily { eBow = 1, eThrown, eKnife, eJavelin, eShuriken, eGun, eBlowArrow };

/// A weapon as the table "CSV/weapon" describes it: how it looks, sounds, flies and hurts. Code that treats weapons
/// differently should ask for a value in here, and not for a weapon's number.
struct Weapon {
    /// Where its shots come from.
    enum class Use {
        muzzles,  ///< one from each weapon in the hand
        blades,   ///< there are none: what is in the hand hurts by touch
        sweep,    ///< a fan swings once around its holder
    };
    /// What starts an attack once this weapon is learned.
    enum class Take {
        never,    ///< it cannot be learned
        release,  ///< when the aim is let go
        charge,   ///< the same, but its hero first stands still and charges
        hold,     ///< the same, but only if it was held for long enough
    };
    /// When it hurts whom it touches.
    enum class Touch { enter, stay, both };
    /// What becomes of a shot at the end of its range.
    enum class End { goes, falls, bursts };

    ESkillType type = TYPE_END;
    std::vector<int> heroes;  ///< the only heroes for whom this row counts; none: everybody
    EWeaponFamily family = eBow;
    Use use = Use::muzzles;
    Take take = Take::never;
    bool hasBow = false;  ///< a bow is in the hand too
    TemplateName hand, shot;
    std::string flight;       ///< the component that moves its shots
    bool leavesHand = false;  ///< shots begin in the hand, not before the body
    SoundName drawSound;      ///< when its hero starts to aim
    SoundName sound;          ///< of a volley
    SoundName voice;          ///< a second sound of a volley, special to this weapon
    float volume = 0.5f;
    SoundName wallSound;  ///< when it sticks in a wall; empty: walls do not stop it

    // Factors of its holder's numbers
    float speed = 1, hit = 1, range = 1;
    float lands = 0;  ///< the part of its range after which it lies still; 0: it flies all of it

    ESkillType guard = TYPE_END;  ///< the skill that protects against it
    Touch touch = Touch::enter;
    bool pierces = false;  ///< hits and shields do not stop it
    bool pushes = true;
    bool isGentle = false;  ///< no hit of a hero who has learned it pushes anybody
    bool isOnce = false;    ///< fires only one volley, even in a burst of several
    End end = End::goes;
    TemplateName burst;       ///< appears where a shot bursts, and may hurt
    float burstHit = 1;       ///< the part of the shot's damage that this does
    TemplateName leaves;      ///< appears where a shot has landed
    bool isReplaced = false;  ///< the next learned weapon replaces it

    /// The weapon as that hero uses it, or the bow if that skill is no weapon.
    static const Weapon& of(ESkillType type, int hero = 0);
    /// None if that skill is no weapon.
    static const Weapon* find(ESkillType type, int hero = 0);
    /// All weapons. The usual row of each comes before those for some heroes.
    static const std::vector<Weapon>& all();
};

#pragma once
#include <string>
#include <vector>

#include "engine/object/Name.h"
#include "game/data/skills/ESkillType.h"

/// How a weapon is held and thrown: the clips of its holder go by it.
enum EWeaponFamily { eBow = 1, eThrown, eKnife, eJavelin, eShuriken, eGun, eBlowArrow };

/// A weapon as the table "CSV/weapon" describes it: how it looks, sounds, flies and hurts. Whoever would ask for the
/// number of a weapon asks for a cell of its row instead.
struct Weapon {
    /// Where its shots come from.
    enum class Use {
        muzzles,  ///< one from each weapon in the hand
        blades,   ///< none: what is in the hand hurts
        sweep,    ///< a fan swings once around its holder
    };
    /// How an attack begins as soon as the weapon is learned.
    enum class Take {
        never,    ///< nobody learns it
        release,  ///< when the aim is let go
        charge,   ///< the same, after standing still for a moment
        hold,     ///< the same, if it was held for long enough
    };
    /// When it hurts whom it touches.
    enum class Touch { enter, stay, both };
    /// What becomes of a shot at the end of its range.
    enum class End { goes, falls, bursts };

    ESkillType type = TYPE_END;
    std::vector<int> heroes;  ///< who alone wield it in this way; none: everybody
    EWeaponFamily family = eBow;
    Use use = Use::muzzles;
    Take take = Take::never;
    bool hasBow = false;  ///< a bow is in the hand too
    TemplateName hand, shot;
    std::string flight;       ///< the component that moves its shots
    bool leavesHand = false;  ///< begins right where the hand holds it, instead of before the body
    SoundName drawSound;      ///< as soon as one aims
    SoundName sound;          ///< of a volley
    SoundName voice;          ///< the same, by which one knows the weapon
    float volume = 0.5f;
    SoundName wallSound;  ///< when it sticks; none: no wall stops it

    // Factors of its holder's numbers
    float speed = 1, hit = 1, range = 1;
    float lands = 0;  ///< after this part of its range it comes to lie; 0: it flies on to the end

    ESkillType guard = TYPE_END;  ///< the skill that helps against it
    Touch touch = Touch::enter;
    bool pierces = false;  ///< outlives a hit, and shields do not stop it
    bool pushes = true;
    bool isGentle = false;  ///< whoever knows it pushes nobody, whatever else hits
    bool isOnce = false;    ///< a burst of several volleys has only one of it
    End end = End::goes;
    TemplateName burst;       ///< what is seen, and may hurt, where a shot bursts
    float burstHit = 1;       ///< how much of its hit that has
    TemplateName leaves;      ///< the same where it has landed
    bool isReplaced = false;  ///< the next weapon takes its place

    /// As a hero wields it; the bow for whatever is no weapon.
    static const Weapon& of(ESkillType type, int hero = 0);
    /// None when that skill is no weapon.
    static const Weapon* find(ESkillType type, int hero = 0);
    /// All of them, the usual row of each before those of some heroes.
    static const std::vector<Weapon>& all();
};

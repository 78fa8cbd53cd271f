#pragma once
#include <string>
#include <vector>

#include "engine/object/Name.h"
#include "game/data/skills/ESkillType.h"

/// How a weapon is held and thrown. The hero's animation clips depend on it.
enum EWeaponFamily { eBow = 1, eThrown, eKnife, eJavelin, eShuriken, eGun, eBlowArrow };

/// A weapon as the table "CSV/weapon" describes it: how it looks, sounds, flies and does damage. Code that treats
/// weapons differently should check a value in here, not the weapon's number.
struct Weapon {
    /// Where shots come from.
    enum class Use {
        muzzles,  ///< one from each weapon in the hand
        blades,   ///< no shots: the weapon in the hand does damage by touch
        sweep,    ///< a single fan swings once around the hero
    };
    /// What triggers an attack once this weapon is learned.
    enum class Take {
        never,    ///< it cannot be learned
        release,  ///< when the aim is let go
        charge,   ///< the same, but the hero first stands still and charges
        hold,     ///< the same, but only if the aim was held long enough
    };
    /// When touching a hero does damage.
    enum class Touch { enter, stay, both };
    /// What happens to a shot at the end of its range.
    enum class End { goes, falls, bursts };

    ESkillType type = TYPE_END;
    std::vector<int> heroes;  ///< the heroes this row is for; empty for everybody
    EWeaponFamily family = eBow;
    Use use = Use::muzzles;
    Take take = Take::never;
    bool hasBow = false;  ///< the hero also holds a bow
    TemplateName hand, shot;
    std::string flight;       ///< the component that moves the shots
    bool leavesHand = false;  ///< shots start at the hand, not in front of the body
    SoundName drawSound;      ///< played when the hero starts to aim
    SoundName sound;          ///< played for each volley
    SoundName voice;          ///< a second sound for each volley, specific to this weapon
    float volume = 0.5f;
    SoundName wallSound;  ///< played when a shot sticks in a wall; if empty, walls do not stop shots

    // Factors for the hero's own values
    float speed = 1, hit = 1, range = 1;
    float lands = 0;  ///< the fraction of its range after which a shot lies on the ground; 0: it flies the whole range
    float arc = 0;    ///< how high above the hands it is thrown

    ESkillType guard = TYPE_END;  ///< the skill that protects against this weapon
    Touch touch = Touch::enter;
    bool pierces = false;  ///< shots continue through heroes and shields
    bool pushes = true;
    bool isGentle = false;  ///< once it is learned, none of the hero's hits push anybody
    bool isOnce = false;    ///< fires only one volley, even in a burst of several
    End end = End::goes;
    TemplateName burst;       ///< created where a shot bursts; may do damage
    float burstHit = 1;       ///< damage of the burst, as a fraction of the shot's
    TemplateName leaves;      ///< created where a shot has landed
    bool isReplaced = false;  ///< the next weapon that is learned replaces it

    /// Its shots do not travel, but appear at once.
    bool isBeam() const { return flight == "Beam"; }

    /// How high above the hands a thrown shot is, at that part of its range.
    float heightAt(float part) const { return 4 * arc * part * (1 - part); }

    /// The weapon as that hero uses it, or the bow if the skill is not a weapon.
    static const Weapon& of(ESkillType type, int hero = 0);
    /// Null if the skill is not a weapon.
    static const Weapon* find(ESkillType type, int hero = 0);
    /// All weapons. The default row of each comes before the rows for certain heroes.
    static const std::vector<Weapon>& all();
};

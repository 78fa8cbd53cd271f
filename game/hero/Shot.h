#pragma once
#include "engine/base/Colour.h"
#include "game/data/skills/Weapon.h"
#include "game/hero/PlayerEvent.h"

class Sprite;
class Trail;

/// What left a hero's hand, or stays in it to hurt: whose it is, and the numbers of that moment. On its template it has
/// a `Strike` beside it, which hurts whom it touches; the weapon's way to fly joins when it leaves. It lies flat: its
/// own +y is where it flies. May outlive its hero.
///
///     Shot* shot = Shot::make(hero, Weapon::of(Change_Shuriken));    with the hero's numbers of now
///     shot->hit = 12;                                                which can still be changed
///     shot->leave(place, heading);                                   or `lie`, for what stays where it is
class Shot final : public Component {
public:
    static Fields fields();

    /// A shot of a hero, made from the weapon's template or from another one. None without such a template.
    static Shot* make(PlayerEvent& owner, const Weapon& weapon, TemplateName path = {});

    /// Begins to fly from a place of the world, with the numbers that it has now.
    void leave(vec3 from, float heading);
    /// The same where it is, below whatever holds it: blades in a hand.
    void stay();
    /// Only hurts who comes near, where it is put: spikes, explosions.
    void lie(vec3 at, float heading = 0);
    /// The same blade strikes anew, with its hero's hit of now.
    void renew();
    /// It flies no more, so it neither shines nor draws a trail.
    void dim();
    /// Takes the numbers of a hero; `make` did so.
    void arm(PlayerEvent& owner, const Weapon& weapon);
    /// Takes those of the shot that leaves it behind, whose hero may be gone.
    void arm(const Shot& shot);

    /// Where it flies, in degrees.
    float heading() const { return headingOf(transform().up()); }
    void setHeading(float degrees) { transform().setAngles({90, degrees, 0}); }

    /// Gold below what is one's own, red below all else.
    static Colour sideOf(const PlayerEvent& hero) { return Colour::hex(hero.IsSelf() ? 0xffe66b : 0xff4545); }

    bool getCanDistroy() const { return !isLasting; }  ///< by a hit
    bool getCanRebound() const;                        ///< off a wall
    bool isCanShake() const;                           ///< it falls at the end of its range
    void disable();                                    ///< it touches nothing any more
    /// It pulses in dark red.
    void critAnimation();
    /// The strongest explosion that its hero has learned, or none.
    ESkillType getBombType() const;
    /// Where the hero is that it follows, at its own height.
    vec3 getTargetPosition() const;

    const Weapon* weapon = nullptr;
    Ref<PlayerEvent> owner, target;
    float hit = 0, range = 0, speed = 0;
    float critRate = 0, vampireRatio = 0;
    float lead = 0;  ///< so far before its hero's body it begins
    bool throughWall = false;
    int reboundCount = 0;              ///< walls turn it while there are any
    ESkillType trajectory = TYPE_END;  ///< the skill that bends its way
    ESkillType scaleType = TYPE_END;   ///< the skill that changes its size on the way
    vec3 size{1};                      ///< what that skill begins with
    bool isLasting = false;            ///< no hit ends it
    bool isFlying = false;
    float flown = 0;

private:
    void showOwner();

    float scale_ = 1;   // that its hero's skills give it
    Ref<Sprite> aura_;  // on the ground: gold below one's own shots, red below all others
    Ref<Trail> trail_;  // in the colour of its hero
};

#pragma once
#include "engine/base/Colour.h"
#include "game/data/skills/Weapon.h"
#include "game/hero/PlayerEvent.h"

class Sprite;
class Trail;

/// Something of a hero that hurts: a shot, or a blade in the hand. It knows its owner, and keeps the numbers that the
/// hero had when it was made. Its template also has a `Strike`, which hurts whoever it touches; the weapon's `Flight`
/// is added when it leaves. It lies flat, and flies along its own +y. It may outlive its hero.
///
///     Shot* shot = Shot::make(hero, Weapon::of(Change_Shuriken));  // with the hero's present numbers,
///     shot->hit = 12;                                              // which can still be changed
///     shot->leave(place, heading);                                 // or `lie`, if it does not fly
class Shot final : public Component {
public:
    static Fields fields();

    /// Makes a shot from the weapon's template or from another one. Null if there is no such template.
    static Shot* make(PlayerEvent& owner, const Weapon& weapon, TemplateName path = {});

    /// Starts it at a place of the world.
    void leave(vec3 from, float heading);
    /// Starts it where it is, as the child of what holds it. For blades in a hand.
    void start();
    /// Puts it at a place, where it hurts whoever comes near. For spikes and explosions.
    void lie(vec3 at, float heading = 0);
    /// Lets a blade strike once more, with its hero's present damage.
    void renew();
    /// Takes away its light and its trail, because it no longer flies.
    void dim();
    /// Gives it the numbers of a hero; `make` does this too.
    void arm(PlayerEvent& owner, const Weapon& weapon);
    /// Gives it the numbers of the shot that it comes from, since the hero may be gone.
    void arm(const Shot& shot);

    /// The direction in which it flies, in degrees.
    float heading() const { return headingOf(transform().up()); }
    void setHeading(float degrees) { transform().setAngles({90, degrees, 0}); }

    /// The colour of the light on the ground below a hero's shots and pets: gold for the player's, that of its side for
    /// a hero that has one, and red for all others.
    static Colour sideOf(const PlayerEvent& hero);

    /// How long that hero's beams are at that range. Pixel's are always the same.
    static float beamLength(const PlayerEvent* hero, float range);

    void disable();  ///< from now on it touches nothing

    const Weapon* weapon = nullptr;
    Ref<PlayerEvent> owner, target;
    std::int64_t side = -1;  ///< its owner's number, by which it knows friends; see `Utils::isFriend`
    float hit = 0, range = 0, speed = 0;
    float critRate = 0, vampireRatio = 0;
    std::optional<Random> luck;  ///< draws its double hits, if all screens must agree
    float lead = 0;              ///< how far before its hero's body it begins
    bool throughWall = false;
    int reboundCount = 0;              ///< how many more times walls throw it back
    ESkillType trajectory = TYPE_END;  ///< the skill that bends its path
    ESkillType scaleType = TYPE_END;   ///< the skill that changes its size on the way
    vec3 size{1};                      ///< its size before that skill changes it
    bool isLasting = false;            ///< no hit ends it
    bool isFlying = false;
    float flown = 0;

    // Kept for others: the game itself calls none of these
    bool getCanDistroy() const { return !isLasting; }  ///< whether a hit ends it
    bool getCanRebound() const;                        ///< whether it bounces off walls
    bool isCanShake() const;                           ///< whether it falls at the end of its range
    /// Lets it pulse in dark red.
    void critAnimation();
    /// The strongest explosion that its hero has learned, or `TYPE_END`.
    ESkillType getBombType() const;
    /// The place of the hero that it follows, at the height of the shot.
    vec3 getTargetPosition() const;

private:
    void showOwner();

    float scale_ = 1;   // from its hero's skills
    Ref<Sprite> aura_;  // its light on the ground, coloured by `sideOf`
    Ref<Trail> trail_;  // in the colour of its hero
};

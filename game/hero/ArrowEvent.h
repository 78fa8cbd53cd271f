#pragma once
#include <optional>

#include "engine/object/Signal.h"
#include "game/data/skills/Weapon.h"
#include "game/hero/PlayerEvent.h"

/// The weapon in a hero's hand: where its shots come out, and how many. `Attack` says when it fires, and a shot's
/// `Flight` moves it from there.
class ArrowEvent : public Component {
public:
    // Its weapons, from "CSV/weapon"
    ESkillType arrowType = TYPE_END;      ///< what it shoots with; `TYPE_END` is the bow
    ESkillType meleeType = TYPE_END;      ///< what it fights with at close range, instead of shooting
    ESkillType lastArrowType = TYPE_END;  ///< the one before `arrowType`, which a gift box throws

    // Shots in a volley, by their direction
    int forwardCount = 1, backwardCount = 0, forward1Count = 0, forward2Count = 0, upCount = 0, downCount = 0;
    int continueCount = 1;           ///< volleys in a burst
    int m_nLightSaberDistance = 10;  ///< steps that a light blade darts ahead
    // Passed on to each shot
    ESkillType trajectory = TYPE_END;
    ESkillType scaleType = TYPE_END;
    bool throughWall = false;
    int reboundCount = 0;
    float arrowScale = 1;
    /// In a room, these draw wild paths and each shot's luck by its attack's time, so that all screens agree. Paths
    /// have numbers of their own, as a pet may shoot in between.
    std::optional<Random> wild, luck;
    void drawBy(std::int64_t time) { wild.emplace(time), luck.emplace(~time); }
    bool hasDragonDouble = true;  ///< they hurt the monsters of a room twice as much

    /// Puts the weapon of its skin into its hand. Called once, when the hero is made.
    void check();

    /// Changes the weapon that it shoots with.
    void changeArrow(ESkillType weapon);
    /// Changes the weapon for close range; `TYPE_END` puts it away.
    void changeMelee(ESkillType weapon);
    /// Arranges the weapons in the hand, after their number or the hero's size or strength changed.
    void updateArrow();

    const Weapon& weapon() const;  ///< what it attacks with
    const Weapon& inHand() const;  ///< what one sees in its hand, and what its clips depend on

    /// Fires a burst now, without asking whether it may.
    void fire() { run(burst()); }
    /// The same for a routine that waits for the end of the burst.
    Routine burst();
    /// Fires one volley. Only the first volley of a burst also goes sideways and back.
    void createArrows(bool isFirst);
    /// A whole attack, with its clip, of a hero that a bot or the server controls.
    void onNetAttack();
    /// From now on its light blade darts farther.
    void addLightSaberDistance() { ++m_nLightSaberDistance; }
    /// Pulls the string of the bow; 1 is all the way.
    void draw(float part);

    /// Where a weapon is held, seen from its hero: to the right and ahead, and how far it turns to the right.
    struct Muzzle {
        vec2 place{0};
        float angle = 0;
    };
    /// The places of blades, which point wherever shots would fly.
    std::vector<Muzzle> blades() const;

    Signal<> fired;           ///< at the start of a burst: blades swing, and pets shoot too
    bool isSwinging = false;  ///< a blade is swinging; until it is back no other swing begins

    void onCreate() override;

    // Kept for others: the game itself calls none of these
    /// The number of its clips.
    int getAttackType() const { return inHand().family; }

private:
    void dress(ESkillType weapon, bool isNew);
    std::vector<Muzzle> muzzles(float size = 1) const;
    void call(const Weapon& weapon) const;  // the sounds of a volley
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
    Ref<Object> holder_, bow_;  // holder_: of the weapons in the hand
    std::vector<Ref<Object>> hands_;
    std::string built_;               // describes what `hands_` were made from
    std::vector<vec3> launchPlaces_;  // for a whole burst, since a thrown weapon leaves the hand
    float scaleRatio_ = 1;
};

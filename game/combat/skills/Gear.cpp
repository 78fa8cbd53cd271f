/*
 * Ties skill types to what they set up on a hero. Each static object pairs its types with a
 * function that gets the hero and the skill's row; nothing here calls these functions directly.
 * Some ask the hero for a piece of gear, others set a switch or a number in its legs, look or
 * mouth, and a few reach beyond the hero to the camera or the coins.
 */
#include "game/arena/CameraManager.h"
#include "game/combat/gear/BodyNails.h"
#include "game/combat/gear/Circling.h"
#include "game/combat/gear/Coward.h"
#include "game/combat/gear/NailTrail.h"
#include "game/combat/gear/Pets.h"
#include "game/combat/gear/StandingShield.h"
#include "game/combat/gear/Stealth.h"
#include "game/core/GameValues.h"
#include "game/hero/EatController.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/look/AimLine.h"
#include "game/hero/look/Look.h"
#include "game/hero/skills/SkillEffect.h"

// Skills that bring something along, or change how other components behave.

template <class Gear>
static void bring(PlayerEvent& hero, const SkillData&) {
    // The result is dropped: asking for the gear is all these skills need, and their numbers are
    // not read here.
    hero.gear<Gear>();
}

static const SkillEffect coward{{Special_Coward, New_Special_Coward}, bring<Coward>};
static const SkillEffect bodyNails{{Get_Nail}, bring<BodyNails>};
static const SkillEffect nailTrail{{Special_Nail}, bring<NailTrail>};
static const SkillEffect stealth{{Special_StaticStealth}, bring<Stealth>};
static const SkillEffect standingShield{{Special_StaticDefenceUp}, bring<StandingShield>};
// Unlike the gear above, these also call a method on it, once for each time the skill takes
// effect.
static const SkillEffect shields{{Get_Shield, Get_Shield1},
                                 [](PlayerEvent& hero, const SkillData&) { hero.gear<Shields>().getShield(); },
                                 SkillEffect::atHome};
static const SkillEffect blades{{Get_Bodyguard, Get_Bodyguard1, Get_Bodyguard33},
                                [](PlayerEvent& hero, const SkillData&) { hero.gear<Blades>().getShuriken(); },
                                SkillEffect::atHome};
// One effect serves all kinds of pets, so it passes on the type to tell which one to make.
static const SkillEffect pets{
    Pets::isPet, [](PlayerEvent& hero, const SkillData& skill) { hero.gear<Pets>().createBaby(skill.type); },
    SkillEffect::atHome};

// The ratio is replaced and not added to: 0.2 and then 0.3 leaves 0.3.
static const SkillEffect thorns{{Special_ReboundHit}, [](PlayerEvent& hero, const SkillData& skill) {
                                    hero.reboundHitRatio = skill.value1;
                                    hero.look().wear("Effect/fanshang"_template);
                                }};
static const SkillEffect wallJump{{Special_ThroughSlow},
                                  [](PlayerEvent& hero, const SkillData&) { hero.legs().setThroughWall(); }};
static const SkillEffect gapWalk{{Special_ThroughBlankG},
                                 [](PlayerEvent& hero, const SkillData&) { hero.legs().setThroughBlankG(); }};
// Assigned for everyone, so for the heroes of others it is set to false.
static const SkillEffect drift{{Special_ADHD},
                               [](PlayerEvent& hero, const SkillData&) { hero.legs().drifts = hero.IsSelf(); }};
// Hands the current scale back to the hero; the row's numbers are not used here.
static const SkillEffect mushrooms{
    {ArenaHeigh_MagicMushroom, ArenaHeigh_SmallMushroom},
    [](PlayerEvent& hero, const SkillData&) { hero.setPlayerScale(hero.look().playerCurrentScale()); }};
static const SkillEffect magnet{{Special_Magnet, New_Special_Magnet},
                                [](PlayerEvent& hero, const SkillData& skill) { hero.mouth().setScale(skill.value1); }};
// A hero without an aim line among its children is passed over.
static const SkillEffect sight{{Sight_Glass}, [](PlayerEvent& hero, const SkillData&) {
                                   if (AimLine* line = hero.object().getInChildren<AimLine>()) line->changeSightGlass();
                               }};
// There is one current camera, so another hero's skill must not change it, and there may be none.
static const SkillEffect farSight{{Special_Hawkeye1, Special_Hawkeye2}, [](PlayerEvent& hero, const SkillData&) {
                                      CameraManager* eye = CameraManager::now();
                                      if (eye && hero.IsSelf()) eye->setSniper();
                                  }};
// The ratio is shared by the whole game and not kept in a hero, so only the player's own hero may
// set it.
static const SkillEffect piggyBank{{Ability_CoinAdd}, [](PlayerEvent& hero, const SkillData& skill) {
                                       if (hero.IsSelf()) GameValues::Instance()->coinRatio = skill.value1;
                                   }};

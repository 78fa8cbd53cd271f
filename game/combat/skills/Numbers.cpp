/*
 * Turns rows of skills into changes of a hero's numbers. The small templates cover the plain
 * cases: `raise` adds to the base stats, `add` adds to a field of the hero, and `set` replaces
 * one. Lambdas handle what needs more, such as a factor, a second column or a call into health or
 * arrows. Since most of these add or multiply, applying a skill twice counts twice.
 */
#include "game/hero/ArrowEvent.h"
#include "game/hero/HPController.h"
#include "game/hero/skills/SkillEffect.h"

// Skills that only change a number, for the rest of this life.

template <float Stats::*number>
static void raise(PlayerEvent& hero, const SkillData& skill) {
    // Changes `base` and not `now`: a base hit of 20 with `value1` 5 becomes 25, and 30 after
    // another such skill.
    hero.base.*number += skill.value1;
}
template <float PlayerEvent::*number>
static void add(PlayerEvent& hero, const SkillData& skill) {
    hero.*number += skill.value1;
}
template <float PlayerEvent::*number>
static void set(PlayerEvent& hero, const SkillData& skill) {
    // Replaces what an earlier skill left: 0.2 and then 0.3 gives 0.3, where `add` would give 0.5.
    hero.*number = skill.value1;
}

// Ranges are raised through here, because a light saber has to be told as well as the stats.
static void addRange(PlayerEvent& hero, float range) {
    hero.base.distance += range;
    if (hero.arrows().meleeType == Melee_LightSaber) hero.arrows().addLightSaberDistance();
}

static const SkillEffect hit{
    {Ability_AddHit1, Ability_AddHit2, Ability_AddHit3, Ability_AddHit4, Ability_AddHit5, New_Ability_AddHit5},
    raise<&Stats::hit>};
static const SkillEffect defence{{Ability_AddDefence1, Ability_AddDefence2, Ability_AddDefence3},
                                 raise<&Stats::defence>};
static const SkillEffect distance{
    {Ability_AddDistance1, Ability_AddDistance2, Ability_AddDistance3, New_Ability_AddDistance3, Ability_AddDistance33},
    [](PlayerEvent& hero, const SkillData& skill) { addRange(hero, skill.value1); }};
static const SkillEffect shotSpeed{
    {Ability_ArrowSpeed1, Ability_ArrowSpeed2, Ability_ArrowSpeed3, Ability_ArrowSpeed4, Ability_ArrowSpeed5},
    raise<&Stats::hitSpeed>};
// Reads two columns, the first for the hit and the second for the range, which also reaches a
// light saber.
static const SkillEffect allRound{{Ability_AllUp, New_Ability_AllUp}, [](PlayerEvent& hero, const SkillData& skill) {
                                      hero.base.hit += skill.value1;
                                      addRange(hero, skill.value2);
                                  }};
/// Only for the player's hero: the others run at the pace of whatever drives them.
static const SkillEffect speed{{Ability_Speed, Ability_Speed2, New_Ability_Speed2},
                               [](PlayerEvent& hero, const SkillData& skill) {
                                   if (hero.IsSelf()) hero.base.moveSpeed += skill.value1;
                               }};
// Damage taken is a factor, so these multiply: 0.8 and 0.9 turn 1 into 0.72, in whichever order
// they come. A row with 1 would change nothing.
static const SkillEffect armour{{Special_NoBurden, Ability_Armor, ArenaLow_Garment, ArenaLow_Garment1},
                                [](PlayerEvent& hero, const SkillData& skill) { hero.base.hitted *= skill.value1; }};

static const SkillEffect health{
    {Ability_AddMaxHp1, Ability_AddMaxHp2, Ability_AddMaxHp3, Ability_AddMaxHp4, Ability_AddMaxHp5},
    [](PlayerEvent& hero, const SkillData& skill) { hero.health().addMaxHP(skill.value1); }};
// The row counts in lines of health: a `value1` of 2 gives twice `PER_LINE_VALUE`.
static const SkillEffect bubble{{Special_BlueHP},
                                [](PlayerEvent& hero, const SkillData& skill) {
                                    hero.health().SetBlueHP(skill.value1 * HPController::PER_LINE_VALUE);
                                },
                                SkillEffect::atHome};
// Starts a slow healing in the hero's health; the row's numbers are not passed on.
static const SkillEffect medicine{
    {ArenaLow_Medicine}, [](PlayerEvent& hero, const SkillData&) { hero.health().HPReplySlow(); }, SkillEffect::atHome};

static const SkillEffect appetite{{Special_HPDouble, New_Special_HPDouble}, add<&PlayerEvent::replyHP>};
static const SkillEffect learner{{Special_ExpUp, New_Special_ExpUp}, add<&PlayerEvent::replyExp>};
static const SkillEffect luck{{Special_Crit, New_Special_Crit}, add<&PlayerEvent::critRate>};
static const SkillEffect vampire{{Special_Vampire}, add<&PlayerEvent::vampireRatio>};
static const SkillEffect snack{{Special_KillAddHP}, add<&PlayerEvent::killAddHP>};
// The only one here that uses `set`, so its ratio does not pile up.
static const SkillEffect challenger{{Special_Challenge}, set<&PlayerEvent::chanllengeRatio>};
// Kept under the skill's type, so the three guards stand side by side, and the same one again
// overwrites its own entry.
static const SkillEffect guards{{Dec_Throw, Dec_Melee, Dec_Trap}, [](PlayerEvent& hero, const SkillData& skill) {
                                    hero.m_decList[skill.type] = skill.value1;
                                }};
// A plain switch: having the skill twice changes nothing more.
static const SkillEffect dragonHunter{
    {Attack_DragronDouble}, [](PlayerEvent& hero, const SkillData&) { hero.arrows().hasDragonDouble = true; }};

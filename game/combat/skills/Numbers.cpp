#include "game/hero/ArrowEvent.h"
#include "game/hero/HPController.h"
#include "game/hero/skills/SkillEffect.h"

// What only changes a number for good.

template <float Stats::*number>
static void raise(PlayerEvent& hero, const SkillData& skill) {
    hero.base.*number += skill.value1;
}
template <float PlayerEvent::*number>
static void add(PlayerEvent& hero, const SkillData& skill) {
    hero.*number += skill.value1;
}
template <float PlayerEvent::*number>
static void set(PlayerEvent& hero, const SkillData& skill) {
    hero.*number = skill.value1;
}

static const SkillEffect hit{{27, 73, 74, 75, 76, 1076}, raise<&Stats::hit>};
static const SkillEffect defence{{29, 81, 82}, raise<&Stats::defence>};
static const SkillEffect distance{{30, 83, 84, 1084, 135}, raise<&Stats::distance>};
static const SkillEffect shotSpeed{{32, 87, 88, 89, 90}, raise<&Stats::hitSpeed>};
static const SkillEffect allRound{{130, 1130}, [](PlayerEvent& hero, const SkillData& skill) {
                                      hero.base.hit += skill.value1;
                                      hero.base.distance += skill.value2;
                                  }};
/// Bots and others run at the pace of whoever drives them.
static const SkillEffect speed{{40, 92, 1092}, [](PlayerEvent& hero, const SkillData& skill) {
                                   if (hero.IsSelf()) hero.base.moveSpeed += skill.value1;
                               }};
static const SkillEffect armour{{72, 121, 502, 503},
                                [](PlayerEvent& hero, const SkillData& skill) { hero.base.hitted *= skill.value1; }};

static const SkillEffect health{
    {28, 77, 78, 79, 80}, [](PlayerEvent& hero, const SkillData& skill) { hero.health().addMaxHP(skill.value1); }};
static const SkillEffect bubble{{Special_BlueHP},
                                [](PlayerEvent& hero, const SkillData& skill) {
                                    hero.health().SetBlueHP(skill.value1 * HPController::PER_LINE_VALUE);
                                },
                                SkillEffect::atHome};
static const SkillEffect medicine{
    {ArenaLow_Medicine}, [](PlayerEvent& hero, const SkillData&) { hero.health().HPReplySlow(); }, SkillEffect::atHome};

static const SkillEffect appetite{{19, 1019}, add<&PlayerEvent::replyHP>};
static const SkillEffect learner{{20, 1020}, add<&PlayerEvent::replyExp>};
static const SkillEffect luck{{22, 1022}, add<&PlayerEvent::critRate>};
static const SkillEffect vampire{{Special_Vampire}, add<&PlayerEvent::vampireRatio>};
static const SkillEffect snack{{Special_KillAddHP}, add<&PlayerEvent::killAddHP>};
static const SkillEffect challenger{{Special_Challenge}, set<&PlayerEvent::chanllengeRatio>};
static const SkillEffect guards{{Dec_Throw, Dec_Melee, Dec_Trap}, [](PlayerEvent& hero, const SkillData& skill) {
                                    hero.m_decList[skill.type] = skill.value1;
                                }};
static const SkillEffect dragonHunter{
    {Attack_DragronDouble}, [](PlayerEvent& hero, const SkillData&) { hero.arrows().hasDragonDouble = true; }};

/*
 * Each constant here pairs a list of skill types with a function that receives the hero and the
 * skill's data. The functions fire nothing themselves: they change numbers in the hero's
 * ArrowEvent, Attack or base values. The counts that are raised stack when several skills of a
 * list are learned. Trajectory, scale and automatic fire hold a single value, so there the last
 * skill learned wins.
 */
#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/skills/SkillController.h"
#include "game/hero/skills/SkillEffect.h"

// Skills that add shots, or change the paths they fly.

template <int ArrowEvent::*count, int more = 1>
static void add(PlayerEvent& hero, const SkillData&) {
    // The counter is a template argument, so one function serves all the plain counts without
    // capturing anything.
    hero.arrows().*count += more;
}

static const SkillEffect forward{{Arrow_Forward, Barrage_ForwardDouble, Arrow_Forwardd1, Arrow_Forwardd2,
                                  Arrow_Forwardd3, Arrow_Forwardd4, Arrow_Forwardd5, Arrow_Forwardd6},
                                 add<&ArrowEvent::forwardCount>};
// Adds two at once: a forwardCount of 1 becomes 3.
static const SkillEffect forwardTwo{{Barrage_ForwardTribble}, add<&ArrowEvent::forwardCount, 2>};
static const SkillEffect forwardThree{{Barrage_ForwardFour}, add<&ArrowEvent::forwardCount, 3>};
static const SkillEffect backward{{Arrow_Backward, Barrage_BackwardOne, Arrow_Backward1, Arrow_Backward2,
                                   Arrow_Backward3, Arrow_Backward4, Arrow_Backward5, New_Arrow_Backward5},
                                  add<&ArrowEvent::backwardCount>};
static const SkillEffect again{{Arrow_Continue, Arrow_Continue1, Arrow_Continue2, Arrow_Continue3},
                               add<&ArrowEvent::continueCount>};
static const SkillEffect againTwice{{Barrage_Continue3}, add<&ArrowEvent::continueCount, 2>};
static const SkillEffect right{{Arrow_Down}, add<&ArrowEvent::downCount>};
static const SkillEffect halfRight{{Arrow_Forward2}, add<&ArrowEvent::forward2Count>};

// Raises downCount together with upCount. A hero who also learns Arrow_Down gets 2 for downCount
// but 1 for upCount.
static const SkillEffect bothSides{{Arrow_Up, Arrow_Up1, Arrow_Up2}, [](PlayerEvent& hero, const SkillData&) {
                                       ++hero.arrows().upCount;
                                       ++hero.arrows().downCount;
                                   }};
// Shares forward2Count with Arrow_Forward2 in the same way.
static const SkillEffect bothDiagonals{{Arrow_Forward1, Arrow_Forward45_2}, [](PlayerEvent& hero, const SkillData&) {
                                           ++hero.arrows().forward1Count;
                                           ++hero.arrows().forward2Count;
                                       }};

static const SkillEffect bend{{Trajectory_CurveSmall, Trajectory_CurveBig, Trajectory_Fold, Trajectory_Around,
                               Trajectory_RightAngle, Trajectory_Random},
                              [](PlayerEvent& hero, const SkillData& skill) {
                                  // The skill being learned is left out, or it would be forgotten
                                  // at the moment it takes effect.
                                  for (const int other : {Trajectory_CurveSmall, Trajectory_Fold, Trajectory_Around})
                                      if (other != skill.type) hero.skills().forget(other);
                                  hero.arrows().trajectory = skill.type;
                              }};
static const SkillEffect size{{Scale_Big2Small, Scale_Small2Big, Scale_Random},
                              [](PlayerEvent& hero, const SkillData& skill) {
                                  hero.arrows().scaleType = skill.type;
                                  // Only this scale also changes the damage base, and the bonus is
                                  // added to what is there.
                                  if (skill.type == Scale_Big2Small) hero.base.hit += skill.value1;
                              }};

static const SkillEffect heldFire{{Barrage_AutoArrow, Barrage_AK47, Barrage_Gatlin},
                                  [](PlayerEvent& hero, const SkillData& skill) {
                                      // Both values are replaced together, so the type and its
                                      // time come from the same skill.
                                      hero.attack().autoType = skill.type;
                                      hero.attack().updateTimeInit = skill.value1;
                                  }};
static const SkillEffect chargedVolley{{Special_Continue3}, [](PlayerEvent& hero, const SkillData& skill) {
                                           // Without the lock, `take` in Weapons.cpp would reset
                                           // the attack type to eNormal for a later muzzles weapon
                                           // that is neither charge nor hold. Weapons that charge
                                           // or hold, and melee ones, still set their own type.
                                           hero.attack().isTypeLocked = true;
                                           hero.attack().attackType = EAttackType::eXuliActive;
                                           hero.attack().setXuliTime(skill.value1);
                                           // A minimum, not an addition: 1 becomes 3, while 5
                                           // stays 5. An Arrow_Continue learned afterwards still
                                           // adds to it.
                                           hero.arrows().continueCount = std::max(hero.arrows().continueCount, 3);
                                       }};
// Set rather than added, so a repeat leaves it at 1.
static const SkillEffect bounce{{Special_ReboundWall},
                                [](PlayerEvent& hero, const SkillData&) { hero.arrows().reboundCount = 1; }};
static const SkillEffect throughWalls{{Special_ArrowThrough},
                                      [](PlayerEvent& hero, const SkillData&) { hero.arrows().throughWall = true; }};

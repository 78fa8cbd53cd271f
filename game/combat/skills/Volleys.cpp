#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/skills/SkillController.h"
#include "game/hero/skills/SkillEffect.h"

// More shots, and the ways that they take.

template <int ArrowEvent::*count, int more = 1>
static void add(PlayerEvent& hero, const SkillData&) {
    hero.arrows().*count += more;
}

static const SkillEffect forward{{1, 51, 103, 104, 105, 106, 107, 187}, add<&ArrowEvent::forwardCount>};
static const SkillEffect forwardTwo{{Barrage_ForwardTribble}, add<&ArrowEvent::forwardCount, 2>};
static const SkillEffect forwardThree{{Barrage_ForwardFour}, add<&ArrowEvent::forwardCount, 3>};
static const SkillEffect backward{{2, 53, 108, 109, 110, 111, 112, 1112}, add<&ArrowEvent::backwardCount>};
static const SkillEffect again{{3, 115, 116, 117}, add<&ArrowEvent::continueCount>};
static const SkillEffect againTwice{{Barrage_Continue3}, add<&ArrowEvent::continueCount, 2>};
static const SkillEffect right{{Arrow_Down}, add<&ArrowEvent::downCount>};
static const SkillEffect halfRight{{Arrow_Forward2}, add<&ArrowEvent::forward2Count>};

static const SkillEffect bothSides{{6, 113, 114}, [](PlayerEvent& hero, const SkillData&) {
                                       ++hero.arrows().upCount;
                                       ++hero.arrows().downCount;
                                   }};
static const SkillEffect bothDiagonals{{Arrow_Forward1, Arrow_Forward45_2}, [](PlayerEvent& hero, const SkillData&) {
                                           ++hero.arrows().forward1Count;
                                           ++hero.arrows().forward2Count;
                                       }};

static const SkillEffect bend{{59, 60, 61, 62, 63, 64}, [](PlayerEvent& hero, const SkillData& skill) {
                                  for (const int other : {Trajectory_CurveSmall, Trajectory_Fold, Trajectory_Around})
                                      if (other != skill.type) hero.skills().forget(other);
                                  hero.arrows().trajectory = skill.type;
                              }};
static const SkillEffect size{{65, 66, 67}, [](PlayerEvent& hero, const SkillData& skill) {
                                  hero.arrows().scaleType = skill.type;
                                  if (skill.type == Scale_Big2Small) hero.base.hit += skill.value1;
                              }};

static const SkillEffect heldFire{{56, 57, 58}, [](PlayerEvent& hero, const SkillData& skill) {
                                      hero.attack().autoType = skill.type;
                                      hero.attack().updateTimeInit = skill.value1;
                                  }};
static const SkillEffect chargedVolley{{Special_Continue3}, [](PlayerEvent& hero, const SkillData& skill) {
                                           hero.attack().isTypeLocked = true;
                                           hero.attack().attackType = EAttackType::eXuliActive;
                                           hero.attack().setXuliTime(skill.value1);
                                           hero.arrows().continueCount = 3;
                                       }};
static const SkillEffect bounce{{Special_ReboundWall},
                                [](PlayerEvent& hero, const SkillData&) { hero.arrows().reboundCount = 1; }};
static const SkillEffect throughWalls{{Special_ArrowThrough},
                                      [](PlayerEvent& hero, const SkillData&) { hero.arrows().throughWall = true; }};

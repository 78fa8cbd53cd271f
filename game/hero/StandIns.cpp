// Stands in for the hand and the skills of a hero until those have moved in.
#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/SkillController.h"

static const Registered<ArrowEvent> arrows{"ArrowEvent"};
static const Registered<Attack> attack{"Attack"};
static const Registered<SkillController> skills{"SkillController"};

void SkillController::switchSkillType(int, ELearnSkillType, bool) {}
const SkillData* SkillController::learned(int) const { return nullptr; }
void Attack::press(vec2) { isHeld_ = true; }
void Attack::lean(vec2) {}
void Attack::release() { isHeld_ = false; }
void SkillController::updateBaseAttributes() {}

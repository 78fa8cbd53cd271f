// Stands in for the hand, the skills, the mouth and the referee of a hero until those have moved in.
#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/EatController.h"
#include "game/hero/Referee.h"
#include "game/hero/SkillController.h"

static const Registered<ArrowEvent> arrows{"ArrowEvent"};
static const Registered<Attack> attack{"Attack"};
static const Registered<EatController> mouth{"EatController"};
static const Registered<SkillController> skills{"SkillController"};

void SkillController::switchSkillType(int, ELearnSkillType, bool) {}
const SkillData* SkillController::learned(int) const { return nullptr; }
void Attack::press(vec2) { isHeld_ = true; }
void Attack::lean(vec2) {}
void Attack::release() { isHeld_ = false; }

namespace {
struct StandInReferee : Referee {
    void hit(const Hit&) override {}
    void ate(PlayerEvent&, ESkillType) override {}
    void learned(PlayerEvent&, int) override {}
    void ended(PlayerEvent& fallen) override { fallen.object().destroy(); }
};
}  // namespace
Referee& Referee::now() { return Game::current().part<StandInReferee>(); }

#include "game/core/mode/ModeManager.h"

#include "game/core/mode/ModeRules.h"

static const Registered<ModeManager> registered{"ModeManager"};

namespace {
struct Slot : Shared<Slot> {
    Ref<ModeManager> current;
};
}  // namespace

ModeManager* ModeManager::current() { return Slot::shared().current.get(); }
void ModeManager::setCurrent(ModeManager* manager) { Slot::shared().current = manager; }

void ModeManager::setModeType(EModeType mode) {
    MatchPlan plan = MatchPlan::now();
    plan.mode = mode;
    MatchPlan::set(plan);
}

bool ModeManager::getModeLimited() const { return ModeRules::now().isTimed; }

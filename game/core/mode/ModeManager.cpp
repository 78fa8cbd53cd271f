/*
 * Keeps no mode of its own: each call reads or rewrites the plan of the current game.
 */
#include "game/core/mode/ModeManager.h"

#include "game/core/mode/ModeRules.h"

static const Registered<ModeManager> registered{"ModeManager"};

ModeManager* ModeManager::current() { return Game::current().part<Ref<ModeManager>>().get(); }
void ModeManager::setCurrent(ModeManager* manager) { Game::current().part<Ref<ModeManager>>() = manager; }

void ModeManager::setModeType(EModeType mode) {
    // Starts from the present plan so that its other fields survive.
    MatchPlan plan = MatchPlan::now();
    plan.mode = mode;
    MatchPlan::set(plan);
}

bool ModeManager::getModeLimited() const { return ModeRules::now().isTimed; }

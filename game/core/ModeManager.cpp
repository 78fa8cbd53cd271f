/*
 * Keeps one shared reference to the current mode manager and sorts the modes into limited and
 * unlimited.
 */
#include "game/core/ModeManager.h"

static const Registered<ModeManager> registered{"ModeManager"};

namespace {
struct Slot : Shared<Slot> {
    Ref<ModeManager> current;
};
}  // namespace

ModeManager* ModeManager::current() { return Slot::shared().current.get(); }
void ModeManager::setCurrent(ModeManager* manager) { Slot::shared().current = manager; }

bool ModeManager::getModeLimited() const {
    switch (modeType_) {
        case eOneUnlimited:
        case eTeamUnlimited:
        case e5V5Limited:
        case eOneUnlimitedNew:
        case eOneUnlimitedRoomNew:
        case eBattleRoyale:
        case eQualifying: return false;
        // `eOneLimited`, `eTeamLimited` and any number outside the enum, such as 6, end up here.
        default: return true;
    }
}

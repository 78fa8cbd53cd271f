#include "game/core/ModeManager.h"

static const Registered<ModeManager> registered{"ModeManager"};

bool ModeManager::getModeLimited() const {
    switch (modeType_) {
        case eOneUnlimited:
        case eTeamUnlimited:
        case e5V5Limited:
        case eOneUnlimitedNew:
        case eOneUnlimitedRoomNew:
        case eBattleRoyale:
        case eQualifying: return false;
        default: return true;
    }
}

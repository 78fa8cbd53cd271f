#include "game/core/NativeDataManager.h"
#include "game/data/UserDataManager.h"
#include "game/match/Entrance.h"
#include "game/platform/KqTK.h"
#include "game/team/Team5v5Manager.h"
#include "game/ui/UIManager.h"

namespace {

/// A team registers the player under the name that was chosen for it.
void keepName() { NativeDataManager::Instance()->SetTempNickName(profile().NickName()); }

void enterParty() {
    keepName();
    UIManager::CreateUI(UI_CreateTeam);
}
const Entrance party{"TeamBattle", {.needsName = true}, enterParty};

void enter5v5() {
    keepName();
    Team5v5Manager::Instance()->createTeam([](bool isMade, Team5v5Manager::ERROR_CODE) {
        if (isMade) UIManager::CreateUI(UI_Team5V5Panel);
    });
}
const Entrance team5v5{"Team5v5", {.needsName = true, .clicked = KqTK::TKE_1220_5V5_ACTIVITY_CLICK}, enter5v5};

}  // namespace

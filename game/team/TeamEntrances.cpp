#include "engine/object/Later.h"
#include "game/match/Entrance.h"
#include "game/platform/KqTK.h"
#include "game/team/Team5v5Manager.h"
#include "game/team/UITeam5v5PKPanel.h"
#include "game/team/party/TeamManager.h"
#include "game/ui/UIManager.h"

namespace {

void enterParty() { UIManager::CreateUI(UI_CreateTeam); }
const Entrance party{"TeamBattle", {.needsName = true}, enterParty};

/// Whoever is first opens a room for the same friends, and the others find it.
Routine playOnWithParty() {
    TeamManager& friends = *TeamManager::Instance();
    friends.startTeamBattle(true);
    while (friends.isStarting()) co_await nextFrame();
}
const Entrance againParty{"AgainParty", {.needsName = true}, playOnWithParty};

/// Players who still have a team or a running match are led back there.
Routine enter5v5() {
    Team5v5Manager& team = *Team5v5Manager::Instance();
    bool isFound = false;
    co_await team.findAgain(isFound);
    if (isFound) co_return;
    Later<bool> made;
    const auto here = std::make_shared<const char>();  // expires when this routine is stopped
    team.createTeam([tell = made.teller(), here = std::weak_ptr(here)](bool isMade, Team5v5Manager::ERROR_CODE) {
        if (isMade && here.expired()) return Team5v5Manager::Instance()->quitTeam({});  // the player has gone elsewhere
        tell(isMade);
    });
    if (co_await made) UIManager::CreateUI(UI_Team5V5Panel);
}
const Entrance team5v5{"Team5v5", {.needsName = true, .clicked = KqTK::TKE_1220_5V5_ACTIVITY_CLICK}, enter5v5};

/// Another match right after the last one: friends meet in their room, and whoever came alone looks for others at once.
Routine fightAgain() {
    Team5v5Manager& team = *Team5v5Manager::Instance();
    if (team.hasFriends()) co_return team.after(0, &Team5v5Manager::rejoinFriends);  // joining ends this routine
    co_await enter5v5();
    auto* room = UIManager::find<UITeam5v5PKPanel>(UI_Team5V5Panel);
    if (room && team.IsCaptain() && !team.isPairing()) room->onClickStartBtn();
}
const Entrance again5v5{"Again5v5", {.needsName = true}, fightAgain};

}  // namespace

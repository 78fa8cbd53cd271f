#include "game/team/party/CreateTeamPanelManager.h"

#include "game/data/UserDataManager.h"
#include "game/team/TeamRegisterNet.h"
#include "game/ui/Asking.h"
#include "game/ui/UIManager.h"
#include "game/ui/tips/TeamTipsEasy.h"
#include "game/ui/tips/TipsManager.h"

static const Registered<CreateTeamPanelManager> registered{"CreateTeamPanelManager"};

void CreateTeamPanelManager::OnCreateTeamButton(Object& button) { run(enter(button, "")); }

/// Accepts a party's name however the friend has written it.
void CreateTeamPanelManager::OnjoinButton(Object& button) {
    std::string name = teamIDInput->value();
    std::erase(name, ' ');
    for (char& letter : name)
        if (letter >= 'a' && letter <= 'z') letter = static_cast<char>(letter - 'a' + 'A');
    if (name.empty()) return TipsManager::Instance()->showTeamTips(TeamTipsEasy::noName);
    run(enter(button, name));
}

/// Joins the party with this name, or creates a new one when it is empty. If the server does not know the player, it is
/// asked once more, with a new registration.
Routine CreateTeamPanelManager::enter(Object& button, std::string party) {
    const Asking asked(*button.get<Button>());
    Outcome outcome = co_await ask(party);
    if (outcome.code == TeamManager::ERROR_CODE_USER_ERROR) {
        profile().setUserId(-1);
        outcome = co_await ask(party);
    }
    if (outcome.isInside) {
        UIManager::PopUI(UI_CreateTeam);
        UIManager::CreateUI(UI_Team);
        co_return;
    }
    TipsManager::Instance()->showTeamTips(
        outcome.code == TeamManager::ERROR_CODE_TeamID_error ? TeamTipsEasy::noSuchTeam
        : outcome.code == TeamManager::ERROR_CODE_Team_full  ? TeamTipsEasy::isFull
                                                             : TeamTipsEasy::otherFault);
}

Later<CreateTeamPanelManager::Outcome> CreateTeamPanelManager::ask(const std::string& party) {
    Later<Outcome> answer;
    const auto next = [me = Ref<CreateTeamPanelManager>(this), party, tell = answer.teller()] {
        if (!me) return;
        const auto hear = [me, tell](bool isInside, TeamManager::ERROR_CODE code) {
            if (me) return tell({isInside, code});
            if (isInside) TeamManager::Instance()->leave();  // the player has left this panel meanwhile
        };
        TeamManager& own = *TeamManager::Instance();
        party.empty() ? own.createTeam(hear) : own.joinTeam(party, hear);
    };
    TeamRegisterNet::Instance()->requestRegister(TeamRegisterNet::ownName(), next);
    return answer;
}

#include "game/team/party/CreateTeamPanelManager.h"

#include "game/data/UserDataManager.h"
#include "game/team/TeamRegisterNet.h"
#include "game/ui/UIManager.h"
#include "game/ui/tips/TeamTipsEasy.h"
#include "game/ui/tips/TipsManager.h"

static const Registered<CreateTeamPanelManager> registered{"CreateTeamPanelManager"};

void CreateTeamPanelManager::OnCreateTeamButton() {
    wanted_.clear();
    isKnown_ = true;
    ask();
}

/// Accepts a party's name however the friend has written it.
void CreateTeamPanelManager::OnjoinButton() {
    std::string name = teamIDInput->value();
    std::erase(name, ' ');
    for (char& letter : name)
        if (letter >= 'a' && letter <= 'z') letter = static_cast<char>(letter - 'a' + 'A');
    if (name.empty()) return TipsManager::Instance()->showTeamTips(TeamTipsEasy::noName);
    wanted_ = name;
    isKnown_ = true;
    ask();
}

void CreateTeamPanelManager::ask() {
    TeamRegisterNet::Instance()->requestRegister(TeamRegisterNet::ownName(), [me = Ref<CreateTeamPanelManager>(this)] {
        if (!me) return;
        const auto entered = [me](bool success, TeamManager::ERROR_CODE code) {
            if (me) return me->enter(success, code);
            if (success) TeamManager::Instance()->leave();  // the player has left this panel meanwhile
        };
        TeamManager& party = *TeamManager::Instance();
        me->wanted_.empty() ? party.createTeam(entered) : party.joinTeam(me->wanted_, entered);
    });
}

void CreateTeamPanelManager::enter(bool success, TeamManager::ERROR_CODE code) {
    if (success) {
        UIManager::PopUI(UI_CreateTeam);
        UIManager::CreateUI(UI_Team);
        return;
    }
    if (code == TeamManager::ERROR_CODE_USER_ERROR && std::exchange(isKnown_, false)) {
        profile().setUserId(-1);
        return ask();
    }
    TipsManager::Instance()->showTeamTips(code == TeamManager::ERROR_CODE_TeamID_error ? TeamTipsEasy::noSuchTeam
                                          : code == TeamManager::ERROR_CODE_Team_full  ? TeamTipsEasy::isFull
                                                                                       : TeamTipsEasy::otherFault);
}

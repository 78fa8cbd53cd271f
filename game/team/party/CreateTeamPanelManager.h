#pragma once
#include "engine/widget/controls/TextInput.h"
#include "game/team/party/TeamManager.h"

/// Here the player makes a party, or joins one by the name that a friend has told.
class CreateTeamPanelManager final : public Component {
public:
    static auto fields() { return Fields{child("join/input", &CreateTeamPanelManager::teamIDInput)}; }
    static auto actions() {
        return Actions{action("create", &CreateTeamPanelManager::OnCreateTeamButton),
                       action("join", &CreateTeamPanelManager::OnjoinButton)};
    }

    void OnCreateTeamButton();
    void OnjoinButton();

private:
    void ask();
    void enter(bool success, TeamManager::ERROR_CODE code);

    Ref<TextInput> teamIDInput;
    std::string wanted_;     // a party's name; none: a new one
    bool isKnown_ = true;  // the server has not said yet that it knows no such player
};

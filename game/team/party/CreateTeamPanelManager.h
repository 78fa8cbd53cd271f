#pragma once
#include "engine/widget/controls/TextInput.h"
#include "game/team/party/TeamManager.h"

/// Here the player creates a party, or joins one by the name that a friend has passed on.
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
    std::string wanted_;   // the name of the party to join; empty: a new one
    bool isKnown_ = true;  // false once the server has said that it does not know this player
};

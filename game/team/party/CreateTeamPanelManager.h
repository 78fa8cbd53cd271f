#pragma once
#include "engine/widget/controls/TextInput.h"
#include "game/net/Ask.h"
#include "game/team/party/TeamManager.h"

/// Here the player creates a party, or joins one by the name that a friend has passed on.
class CreateTeamPanelManager final : public Component {
public:
    static auto fields() { return Fields{child("join/input", &CreateTeamPanelManager::teamIDInput)}; }
    static auto actions() {
        return Actions{action("create", &CreateTeamPanelManager::OnCreateTeamButton),
                       action("join", &CreateTeamPanelManager::OnjoinButton)};
    }

    void OnCreateTeamButton(Object& button);
    void OnjoinButton(Object& button);

private:
    struct Outcome {
        bool isInside = false;
        TeamManager::ERROR_CODE code = TeamManager::ERROR_CODE_None;
    };
    Routine enter(Object& button, std::string party);
    Later<Outcome> ask(const std::string& party);

    Ref<TextInput> teamIDInput;
};

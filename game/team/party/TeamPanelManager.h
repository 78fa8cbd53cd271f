#pragma once
#include "engine/widget/Label.h"
#include "game/ui/UIManager.h"
#include "game/ui/heroes/TeamPlace.h"

/// The room of a party. It shows the party's name, for the player to pass on. The leader can remove players, and can
/// start as soon as one other player is there.
class TeamPanelManager final : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("start", &TeamPanelManager::onClickStartBtn), opens("alone", UI_TeamEasyTips),
                       action("close", &TeamPanelManager::onClickBackBtn)};
    }

    void onCreate() override;
    void onFrame() override;

    void onClickStartBtn();
    void onClickBackBtn();

private:
    void showPlaces();
    void leave(int tip);

    Ref<Object> stage_, start_, halo_, alone_, wait_;
    Ref<Label> m_labelTeamId_, m_labelArenaName_;
    std::vector<Ref<TeamPlace>> places_;
};

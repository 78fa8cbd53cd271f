#pragma once
#include "engine/widget/controls/Button.h"
#include "game/ui/RankedScore.h"
#include "game/ui/heroes/TeamPlace.h"

/// The player's ranked team before a match: other players fill the empty places until the team is complete.
class QualifyingReadyPanelComponent final : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("start", &QualifyingReadyPanelComponent::OnClickStart),
                       action("cancel", &QualifyingReadyPanelComponent::OnClickCancel),
                       action("rewards", &QualifyingReadyPanelComponent::OnClickRewardInfo),
                       action("close", &QualifyingReadyPanelComponent::OnClickClose)};
    }

    /// Shows the members, the player first.
    void RefreshPlayerIcon(const std::vector<TeamMemModel>& members);
    void SetMatching(bool isMatching);

    void onCreate() override;

private:
    static constexpr int COUNT_DOWN_TIME = 10;

    void OnClickStart() { run(start()); }
    void OnClickCancel() { run(stop()); }
    void OnClickRewardInfo();
    void OnClickClose();
    Routine leave();
    Routine start();
    Routine stop();
    void RefresTime();
    void showPlaces();

    Ref<Object> stage_;
    Ref<Button> start_, cancel_, close_;
    Ref<Object> halo_;  // around the start button
    Ref<RankedScore> score_;
    std::vector<Ref<TeamPlace>> places_;
    std::vector<TeamMemModel> members_;
    bool isMatching_ = false;
    int left_ = COUNT_DOWN_TIME;  // countdown shown on empty places; it starts again after reaching 0
};

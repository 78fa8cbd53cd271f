#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Button.h"
#include "game/arena/map/Landscape.h"
#include "game/ui/heroes/TeamPlace.h"

/// The own side is complete. While rivals are looked for and the last seconds run, the player may choose another hero;
/// the server hears of it with the next question.
class QualifyingSelectPanelComponent final : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("close", &QualifyingSelectPanelComponent::OnClickClose)}; }

    /// Who is there, the player first.
    void RefreshPlayerIcon(const std::vector<TeamMemModel>& members);
    /// The match begins in so many seconds. One count-down runs to its end, whatever comes meanwhile.
    void StartCountDown(int time);

    void onCreate() override;
    void onBegin() override;
    void onFrame() override;

private:
    void OnClickClose();
    Routine leave();
    Routine CountDown(int time);
    void RefreshCountDown(int time);

    Ref<Object> stage_, sign_, heroes_, matching_, time_;
    Ref<Landscape> land_;
    Ref<Button> close_;
    Ref<Label> number_;
    Ref<Sprite> ring_;
    std::vector<Ref<TeamPlace>> places_;
    std::vector<TeamMemModel> members_;
    double closesFrom_ = 0;  // in game time: nobody has to stay longer
    bool isCountDown_ = false, isCounted_ = false;
};

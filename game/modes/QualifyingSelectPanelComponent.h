#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Button.h"
#include "game/arena/map/Landscape.h"
#include "game/ui/heroes/TeamPlace.h"

/// The player's team is complete. While the server looks for opponents and during the countdown, the player may choose
/// another hero; the next status request tells the server.
class QualifyingSelectPanelComponent final : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("close", &QualifyingSelectPanelComponent::OnClickClose)}; }

    /// Shows the members, the player first.
    void RefreshPlayerIcon(const std::vector<TeamMemModel>& members);
    /// Starts the countdown to the match. Further calls are ignored until rivals are sought again.
    void StartCountDown(int time);
    void SeekRivals();

    void onCreate() override;
    void onBegin() override;
    void onFrame() override;

private:
    void OnClickClose();
    Routine leave();
    Routine CountDown(int time);
    void RefreshCountDown(int time);
    void begin();

    Ref<Object> stage_, sign_, heroes_, matching_, time_, starting_;
    Ref<Landscape> land_;
    Ref<Button> close_;
    Ref<Label> number_;
    Ref<Sprite> ring_;
    std::vector<Ref<TeamPlace>> places_;
    std::vector<TeamMemModel> members_;
    double closesFrom_ = 0;  // game time from which the player may leave
    bool isCountDown_ = false;
};

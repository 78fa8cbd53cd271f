#pragma once
#include "engine/widget/Label.h"
#include "game/ui/WaitingSign.h"
#include "game/ui/heroes/SkillItem.h"
#include "game/ui/heroes/TeamPlace.h"

/// The player's team is complete, and the server looks for rivals. Until the match begins, players may still change
/// their hero.
class Team5V5PreManager final : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("close", &Team5V5PreManager::onCancelPair)}; }

    void onCreate() override;
    void onFrame() override;

    void onCancelPair();
    void StartCountDown();

private:
    /// Returns false when this screen has been closed for another one.
    bool follow();
    void updateTeamData();
    void updateTime();
    void quit();

    Ref<Object> stage_, alone_, closeButton_, battleWait_, mBattleCountDown_;
    Ref<Label> fronTime_;
    Ref<HeroChoice> heroes_;
    std::vector<Ref<TeamPlace>> places_;
    double seeksSince_ = 0;  // in game time
    int left_ = 0;           // seconds
    bool isStartCountDown_ = false;
    std::optional<WaitingSign> sign_;  // while the player leaves
};

#pragma once
#include "engine/widget/Label.h"
#include "game/ui/heroes/SkillItem.h"
#include "game/ui/heroes/TeamPlace.h"

/// The own side is complete, and another one is looked for. Until the match begins each player may still choose another
/// hero.
class Team5V5PreManager final : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("close", &Team5V5PreManager::onCancelPair)}; }

    void onCreate() override;
    void onFrame() override;

    void onCancelPair();
    void StartCountDown();

private:
    /// False when the screen has made room for another one.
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
};

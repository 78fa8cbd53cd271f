#pragma once
#include <vector>

#include "engine/widget/Grid.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/core/GameConfigs.h"
#include "game/net/ScoreData.h"
#include "game/ui/StandingHero.h"

/// The result of a timed room: who has beaten most, where the player stands, and what that earns.
class UIRoomOverController : public Component {
public:
    /// Points that a place in such a room earns for a festival, and those of the player's.
    static int pointsOf(int rank) { return std::max(22 - 2 * rank, 0); }
    static int getCanGetScore();

    static Fields fields();
    static auto actions() {
        return Actions{action("home", &UIRoomOverController::OnButtonReturn),
                       action("again", &UIRoomOverController::OnButtonAgain),
                       action("heroes", &UIRoomOverController::OnSkinButton)};
    }

    void onCreate() override;
    /// Lays it out for how the match ended.
    void switchType(GameConfigs::GameOverType type);

    void OnButtonReturn();
    void OnButtonAgain();
    void OnSkinButton();

private:
    void initLimitedView(const std::vector<ScoreData>& ranks);
    void initGoldUI();
    void initLlimitActivityNew();

    Ref<StandingHero> mvp_icon;
    Ref<Object> mvp_node;  // the player is it
    Ref<Label> Label_MVP_name, Label_MVP_score, mvpOnStage_;
    Ref<Label> Label_my_rank, Label_my_score;
    Ref<Object> button_return, button_again, button_skin, invited_;
    Ref<Grid> earned_;
    Ref<Object> gold_node, m_labelOverLimit, today_, full_;
    Ref<Label> Label_coin_gold, m_labelInfoGather;
    Ref<Sprite> coin_, m_activeReward;
    Ref<Label> m_active_Name, m_active_Reward_Num;
};

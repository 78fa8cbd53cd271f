#pragma once
#include <vector>

#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/net/ScoreData.h"

/// The result of a timed room: who has beaten most, where the player stands, and what that earns.
class UIRoomOverController : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("home", &UIRoomOverController::OnButtonReturn),
                       action("again", &UIRoomOverController::OnButtonAgain),
                       action("heroes", &UIRoomOverController::OnSkinButton)};
    }

    void onCreate() override;

    void OnButtonReturn();
    void OnButtonAgain();
    void OnSkinButton();

private:
    void initLimitedView(const std::vector<ScoreData>& ranks);
    void initGoldUI();

    Ref<Sprite> mvp_icon;
    Ref<Object> mvp_node;  // the player is it
    Ref<Label> Label_MVP_name, Label_MVP_score, mvpOnStage_;
    Ref<Label> Label_my_rank, Label_my_score;
    Ref<Object> gold_node, m_labelOverLimit;
    Ref<Label> Label_coin_gold;
};

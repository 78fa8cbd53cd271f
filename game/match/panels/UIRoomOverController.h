#pragma once
#include <vector>

#include "engine/widget/Label.h"
#include "game/core/GameConfigs.h"
#include "game/match/end/Earnings.h"
#include "game/match/end/Outcome.h"
#include "game/match/panels/Earned.h"
#include "game/net/ScoreData.h"
#include "game/ui/UIManager.h"
#include "game/ui/heroes/StandingHero.h"

/// The result of a timed room: the best player, the player's own place, and what it earns. The best player is the one
/// with the most kills where everybody plays for themselves, and the one with the highest score in a party.
class UIRoomOverController : public Component {
public:
    static int getCanGetScore() { return Earnings::points(Outcome::last()); }  ///< an older name

    static Fields fields();
    static auto actions() {
        return Actions{action("home", &UIRoomOverController::OnButtonReturn),
                       action("again", &UIRoomOverController::OnButtonAgain), opens("heroes", UI_ChooseHeroPanel)};
    }

    void onCreate() override;
    /// Shows the parts that fit how the match ended.
    void switchType(GameConfigs::GameOverType type);

    void OnButtonReturn();
    void OnButtonAgain();

private:
    void initLimitedView(const std::vector<ScoreData>& ranks);
    void initView(const std::vector<ScoreData>& ranks);
    void showMvp(const ScoreData& mvp, int number, bool isOwn);

    Ref<StandingHero> mvp_icon;
    Ref<Label> Label_MVP_name, Label_MVP_score, mvpOnStage_;
    Ref<Label> Label_my_rank, Label_my_score;
    Ref<Label> Label_MVP_killNum, Label_my_killNum;  // show a score where the mode ranks by score
    Ref<Object> button_return, button_again, button_skin, invited_;
    Ref<Earned> earned_;
};

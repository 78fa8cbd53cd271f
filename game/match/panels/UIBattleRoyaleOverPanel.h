#pragma once
#include "engine/widget/Label.h"
#include "game/match/end/Earnings.h"
#include "game/match/end/Outcome.h"
#include "game/ui/UIManager.h"
#include "game/ui/heroes/StandingHero.h"

/// The result of a battle royale: the place, the number of kills, what they earn, and the button for another match.
class UIBattleRoyaleOverPanel final : public Component {
public:
    static int getCanGetScore() { return Earnings::points(Outcome::last()); }  ///< an older name

    static Fields fields();
    static auto actions() {
        return Actions{action("home", &UIBattleRoyaleOverPanel::onClickHomeBtn),
                       action("again", &UIBattleRoyaleOverPanel::onClickRestartBtn),
                       opens("heroes", UI_ChooseHeroPanel)};
    }

    void onCreate() override;

private:
    void onClickHomeBtn();
    void onClickRestartBtn();

    Ref<Label> m_labelRank, m_labelKill;
    Ref<Object> won_, confetti_;
    Ref<StandingHero> hero_;
};

#pragma once
#include "engine/widget/Label.h"
#include "game/match/panels/Earned.h"
#include "game/ui/UIManager.h"
#include "game/ui/heroes/StandingHero.h"
#include "game/ui/text/LocalText.h"

/// The result of a battle royale: the place, the number of kills, what they earn, and the button for another match.
class UIBattleRoyaleOverPanel final : public Component {
public:
    /// The points that a match earns for a festival. A place of 0 means that the server has not sent it.
    static int pointsOf(int place, int kills);
    static int getCanGetScore();

    static Fields fields();
    static auto actions() {
        return Actions{action("home", &UIBattleRoyaleOverPanel::onClickHomeBtn),
                       action("again", &UIBattleRoyaleOverPanel::onClickRestartBtn),
                       opens("heroes", UI_ChooseHeroPanel)};
    }

    void onCreate() override;

private:
    void showReward();
    void onClickHomeBtn();
    void onClickRestartBtn();

    Ref<LocalText> m_labelTitle;
    Ref<Label> m_labelRank, m_labelKill;
    Ref<Earned> earned_;
    Ref<Object> won_, confetti_;
    Ref<StandingHero> hero_;
};

#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/controls/Slider.h"
#include "engine/widget/layout/Grid.h"
#include "game/core/GameConfigs.h"
#include "game/ui/heroes/StandingHero.h"
#include "game/ui/text/LocalText.h"

/// The result of a match in which everybody fights for themselves: the score, the reward for a new best one, and
/// buttons for another match, another hero or the lobby. A player who left for a team's invitation goes there from
/// here.
class GameOverpanelManager : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("home", &GameOverpanelManager::OnButtonReturn),
                       action("again", &GameOverpanelManager::OnButtonAgain),
                       action("heroes", &GameOverpanelManager::OnSkinButton),
                       action("share", &GameOverpanelManager::onClickShare)};
    }

    int initscore = 0, nowscore = 0;  ///< before and after all factors

    void onCreate() override;
    /// Shows the parts that fit how the match ended.
    void switchType(GameConfigs::GameOverType type);

    void OnButtonReturn();
    void OnButtonAgain();
    void OnSkinButton();
    void onClickShare();

private:
    void initUI();
    void initRewardUI();
    static int times();
    void refreshRewardUIOfGold(bool isPaid);
    void showBeaten();
    static void goHome();

    Ref<LocalText> title_;
    Ref<Label> score, online, finalscore, tips, reward, bonus_, nianShouNum;
    Ref<Grid> rows_;      // the rows below the score, whose number varies
    Ref<Slider> beaten_;  // the share of all players that this score beats
    Ref<Object> best_, confetti_, record_;
    Ref<Object> factors_;  // multipliers of the score, which only online matches have
    Ref<Object> button_return, button_again, button_skin, invited_, m_btnShare;
    Ref<Object> rewardRow_, howToEarn_, m_labelOverLimit, nianShouBg;
    Ref<Sprite> m_sprGoldIcon, m_sprGoldUpIcon, m_sprGoldIcon100, m_sprDiamondIcon;
    Ref<StandingHero> hero_;
};

#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/match/end/Earnings.h"
#include "game/match/end/Outcome.h"

/// The gift box after a match. It opens by itself and shows the match's coins, as many as the day still allows; a video
/// multiplies them once. `Settlement` goes on when the player has taken them, whichever button closes the box.
class GiftBoxPanelManager : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("take", &GiftBoxPanelManager::OnCloseClick),
                       action("onClickRecvReward", &GiftBoxPanelManager::OnCloseClick),
                       action("video", &GiftBoxPanelManager::OnVedioClick)};
    }

    int finalReward = 0;  ///< coins that this box brings
    bool isTaken() const { return isTaken_; }

    void onCreate() override;
    void OnCloseClick();
    void OnVedioClick();
    void OnVideoAdComplete(bool completed);
    /// Shows what was in the box: it flies out and is counted.
    void showCoinGiftNum(int count) { show(*coin_num, count); }

    // Kept for others: the game itself calls none of these
    static int getActiveScore() { return Earnings::points(Outcome::last()); }  ///< an older name
    void showDiamondGiftNum(int count) { show(*gem_num, count); }

private:
    void showWhy();
    static void show(Object& sum, int count);
    void OpenGiftBox();
    void ShowVideoButton();
    void ShowCloseButtonLogic() { closeButton->show(); }
    void tell(TextId what);

    Ref<Object> closeButton, mCommonBox, mVedioBtn, receiveLabel, m_btnGetReward, bestScore, fx_open, coin_num, gem_num;
    Ref<Label> coinText, labelMaxScore, maxScoreTips1, multiple_;
    Ref<Sprite> titlebg_;
    bool isTaken_ = false;
};

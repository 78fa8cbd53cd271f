#pragma once
#include "engine/object/Name.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Button.h"
#include "game/ui/UIType.h"

/// Offers a fallen player a way back into the match, for ten seconds: for diamonds, and for a video or, while there is
/// none, for coins. Nothing is charged before it is certain that the hero can come back.
class UIRelivePanel : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{
            action("diamonds", &UIRelivePanel::onClickReliveBtn), action("coins", &UIRelivePanel::onClickReliveByCoin),
            action("video", &UIRelivePanel::onClickAdVideBtn), action("giveUp", &UIRelivePanel::onClickCloseBtn)};
    }

    int m_nCountDownTime = 100;  ///< tenths of a second left
    double reviveDiamonsNew = 50;
    int reviveCoinNew = 100;

    /// False when the player can neither pay for it nor buy what is missing.
    static bool hasWayBack();
    /// Opens the panel again after a dialog or the store has replaced it, with the time that was left then.
    static void reopen(UIType type, int countDown);
    void setCountDownTime(int tenths) { m_nCountDownTime = tenths; }

    void onCreate() override;
    void onBegin() override;
    void onPause() override;
    void onResume() override;

    void onClickReliveBtn();
    void onClickReliveByCoin();
    void onClickAdVideBtn();
    void OnVideoAdComplete(bool isCompleted);
    void onClickCloseBtn();

private:
    void setPrices();
    void showPurse();
    void showHint();
    void showButtons();
    void ShowReturnBtn() { returnButton->show(); }
    void startCountDown();
    void countDown();

    bool isTooLate(int spare) const;
    bool canRelive();
    void gotoRelive(int coins, int diamonds);
    void offerStore(UIType store);
    static void giveUp();

    Ref<Label> m_labelReliveTips, m_labelCountDown;
    Ref<Label> m_labelReliveCost, m_labelReliveCoinCost3;  // prices
    Ref<Label> m_labelDiamondNum, m_labelCoinNum;          // what the player has
    Ref<Sprite> m_spr360;                                  // a ring that empties once a second
    Ref<Button> m_btnRelive, m_btnReliveCoin;
    Ref<Object> m_btnFreeRelive, returnButton;
    bool isWatching_ = false;  // a video is playing
};

#pragma once
#include "engine/object/Name.h"
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "engine/widget/controls/Button.h"
#include "game/ui/UIType.h"

/// Offers whoever fell a way back into the match, for ten seconds: for diamonds, and for a video or, while there is
/// none, for coins. Nothing is paid before it is sure that the hero can come back.
class UIRelivePanel : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{
            action("diamonds", &UIRelivePanel::onClickReliveBtn), action("coins", &UIRelivePanel::onClickReliveByCoin),
            action("video", &UIRelivePanel::onClickAdVideBtn), action("giveUp", &UIRelivePanel::onClickCloseBtn)};
    }

    int m_nCountDownTime = 100;  ///< tenths of a second that are left
    double reviveDiamonsNew = 50;
    int reviveCoinNew = 100;

    /// False: there is nothing to pay with, and no way to get some.
    static bool hasWayBack();
    /// Opens it again, after a dialog or the store took its place, with the time that was left then.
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
    Ref<Label> m_labelDiamondNum, m_labelCoinNum;          // the purse
    Ref<Sprite> m_spr360;                                  // runs empty within each second
    Ref<Button> m_btnRelive, m_btnReliveCoin;
    Ref<Object> m_btnFreeRelive, returnButton;
    bool isWatching_ = false;  // a video
};

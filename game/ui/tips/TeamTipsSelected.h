#pragma once
#include "engine/object/Signal.h"
#include "engine/widget/Label.h"
#include "game/data/heroes/SkinItemConfig.h"

/// Asks the player a question: leave the team? buy this hero? more diamonds? Each button closes the dialog first, and
/// then calls the opener's callback. When diamonds are missing, it also offers some for a free video.
///
///     if (auto* dialog = UIManager::open<TeamTipsSelected>(UI_TeamSelectTips)) {
///         dialog->setTips(TeamTipsSelected::leaveTeam);
///         dialog->setButtonCallback([](int question, int button) { … });
///     }
class TeamTipsSelected : public Component {
public:
    enum Question { closeTeam = 1, leaveTeam, goHome, tryAgain, moreCoins, moreDiamonds, buyHero };
    enum { no, yes };  ///< the possible answers
    using ButtonCallback = std::function<void(int question, int button)>;
    static Fields fields();
    static auto actions() {
        return Actions{action("buttonClicked", &TeamTipsSelected::buttonClicked),
                       action("onClickAdVideBtnByStore", &TeamTipsSelected::onClickAdVideBtnByStore)};
    }

    int mode = 0;  ///< the `Question`
    ButtonCallback buttonCallback;
    SkinItemConfig config;  ///< for `buyHero`: the hero on sale
    // Openers show and hide the buttons as needed.
    Ref<Object> Button_Confirm, Button_Cancel, Button_FreeVido, Button_ZJBuy, Button_ok, Button_RtBy, Button_Return;

    /// Asks a `Question`. For `buyHero`, set `config` first.
    void setTips(int code);
    void setButtonCallback(ButtonCallback cback) { buttonCallback = std::move(cback); }

    void onBegin() override;

    void buttonClicked(Object& clicked);
    void onClickAdVideBtnByStore();
    /// Called when a free video was watched to the end. The player gets the diamonds even if the dialog has closed.
    static void OnVideoAdComplete(const Ref<TeamTipsSelected>& dialog);
    /// Asks the server how many free videos are left today.
    void InitWatchVideNum() { run(sychVedioCountDown()); }

    /// Diamonds fly into the purse, and are counted there.
    void PlayAddNumAnimation(int count);

    /// The number of diamonds that the panels behind should show, including those that are on their way.
    static Signal<int>& diamondsShown();

    // Kept for others: the game itself calls none of these
    void setPanelDiamond();

private:
    enum storeFreeAdType { UI_TYPE_NOVEDIO, UI_TYPE_SEEVEDIO, UI_TYPE_COUNTDOWN, UI_TYPE_NETFAIL };

    void showHero();
    Routine sychVedioCountDown();
    void switchVedioState(storeFreeAdType state, int num);
    static Routine operateDiamond(Ref<TeamTipsSelected> dialog, int diamondNum);
    void OnVedioAdDiamondBack(bool granted);
    static void RefeshUI(int pending);
    void countDiamond();

    Ref<Label> Label_Dissolve, Label_Leave, Label_Gohome, Label_TryAgain, Label_Gold, Label_Diamond, Label_Pay;
    Ref<Label> times_;        // free videos left
    Ref<Object> mDiamondNum;  // the player's diamonds
    Ref<Label> diamondNum_text;
    Ref<Object> diamond_sprite_;
    int numFreeVedio = -1;
    storeFreeAdType objFreeVedioType = UI_TYPE_NOVEDIO;
};

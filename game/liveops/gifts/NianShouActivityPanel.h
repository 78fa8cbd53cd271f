#pragma once
#include "engine/widget/controls/Slider.h"
#include "engine/widget/layout/Cells.h"
#include "game/activities/NianShouDataManager.h"

/// The hunt for the New-Year beast: how many have been beaten, and the rewards for everybody and for the player.
class NianShouActivityPanel : public Component {
public:
    static Fields fields();
    static Actions actions();

    /// Shows the contents of a chest above it.
    void ShowGlobalReward(const NianShouRewardDicItem& row, const Object& box);
    /// Shows what came out of a chest, piece by piece.
    void ShowGetRewardEffect(const NianShouRewardDicItem& row);

    void onCreate() override;

    // Kept for others: the game itself calls none of these
    /// Called with the answer about the hunt. Opens this panel, unless the player has gone elsewhere meanwhile. It
    /// replaces a panel of heroes.
    static void OpenNianShouPanel(const Answer<NianShouData>& answer);

private:
    void fillGlobalTab();
    void showRewardTime();
    void placeBoxes();
    void showTab(bool isPersonal);
    void openRules() { activityDes->show(); }
    void closeRules() { activityDes->hide(); }
    void hideReward() { rewardContent->hide(); }
    void closeReveal();
    void close();

    Ref<Object> globalTab_, personalTab_, boxes_, rewardContent, rewards_, reveal_, slots_, sureButton, activityDes,
        ownKills_;
    Ref<Cells> cells_;
    Ref<Slider> progress_;
};

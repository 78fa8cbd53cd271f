#pragma once
#include "engine/widget/controls/Button.h"
#include "game/activities/ActivityRows.h"
#include "game/activities/tables/AchievementDicDataManger.h"
#include "game/liveops/achievements/RewardItem.h"

/// A goal of a festival in a list, `UIPanels/AchieveItem`. It shows the player's progress, then the button to claim the
/// reward, and finally a mark that it was claimed. `item.RefreshItem(state)` shows one of the server's achievements.
class AchieveItem : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("take", &AchieveItem::take)}; }

    // Kept for others: the game itself calls none of these
    void RefreshItem(const DoubleEggAchievementVarDataItem& state);

private:
    void RefreshAchieveData();
    void take() { run(claimReward()); }
    Routine claimReward();

    AchievementDicItem achieveDicItem;
    DoubleEggAchievementVarDataItem achieveVarItem;
    Ref<RewardItem> rewardItem;
    Ref<Label> achieveDesc, achieveDesc2, finishedLabel, achieveProgress;
    Ref<Button> getRewardBtn;
    Ref<Object> finishedSprite;
};

#pragma once
#include "engine/widget/controls/Slider.h"
#include "engine/widget/layout/Cells.h"
#include "engine/widget/layout/ScrollView.h"
#include "game/liveops/gifts/CristmasReward.h"
#include "game/liveops/gifts/DayReward.h"
#include "game/ui/shop/PurseBar.h"

/// The Christmas panel: a box for each day, and extra rewards for logging in often. Today's box opens by itself.
class ChristmasPanel : public Component {
public:
    static Fields fields();

    /// Asks for the state of the activity, and opens the panel: after a tap in any case, by itself only if there is
    /// something to claim.
    static Routine GetChristmasActivityData(bool isAutoOpen);
    /// Opens the panel by itself, if there is something to claim and no tutorial is running.
    static void CheckDataAndOpenUI();

    /// Scrolls to the boxes around a day, and moves the progress bar there.
    void SetActivityDays(int num);
    /// Updates which of the rewards below can be claimed.
    void showTotals();
    /// Shows a gift from a box, or from one of the rewards below.
    void celebrate(const GetRewardReturnDataClass& gift, const Object& from);
    /// Tells the player why there was no gift. Then asks for the current state, since the gift may have been paid
    /// although the answer was lost.
    void explain(const ReplyHead& answer);

    void onCreate() override;
    void onBegin() override;

private:
    static constexpr int m_ActivityDaysNum = 20;
    void InitData();
    void InitEveryDayRewardUI();
    void InitTotalRewardsUI();
    void showDay();
    void follow();
    int dayBefore() const;
    void RecvGetDaysReward(const ChristmasLogin::Gift& gift);

    int m_CurrentDayNum = 1;
    Ref<Cells> m_CristmasDayRewardsObj;  // from the first day on
    Ref<Object> m_CristmasTotalRewardsObj;
    Ref<ScrollView> listScroll;
    Ref<Slider> reward_progress;
    Ref<Label> label_time, label_day;
    Ref<PurseBar> purse_;
};

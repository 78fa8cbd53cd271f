#pragma once
#include "engine/widget/controls/Slider.h"
#include "engine/widget/layout/Cells.h"
#include "engine/widget/layout/ScrollView.h"
#include "game/liveops/gifts/CristmasReward.h"
#include "game/liveops/gifts/DayReward.h"
#include "game/ui/shop/PurseBar.h"

/// Christmas: a box for each day, and more for those who come often. Today's opens by itself.
class ChristmasPanel : public Component {
public:
    static Fields fields();

    /// Shows the boxes around a day, and how far the days have come.
    void SetActivityDays(int num);
    /// Which of the cards below can be taken now.
    void showTotals();
    /// Something came out of a box, or from one of the cards below.
    void celebrate(const ChristmasReward& gift, const Object& from);
    /// Tells why nothing came, and asks how Christmas stands: a lost answer may have been a gift.
    void explain(const ReplyHead& answer);

    void onCreate() override;
    void onBegin() override;

private:
    static constexpr int m_ActivityDaysNum = 20;
    Routine InitData();
    void InitEveryDayRewardUI();
    void InitTotalRewardsUI();
    Routine lookAgain();
    int dayBefore() const;
    void RecvGetDaysReward(const ChristmasLogin::Gift& gift);

    int m_CurrentDayNum = 1;
    Ref<Cells> boxes_;  // the first day first
    Ref<Object> rows_;
    Ref<ScrollView> listScroll;
    Ref<Slider> reward_progress;
    Ref<Label> label_time, label_day;
    Ref<PurseBar> purse_;
};

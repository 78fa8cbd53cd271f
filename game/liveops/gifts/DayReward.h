#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/activities/ChristmasLogin.h"

/// The box of one day before Christmas. A tap shows its contents.
class DayReward : public Component {
public:
    static Fields fields();

    /// The colours of the boxes repeat every four days.
    void SetRewardData(const ChristmasDayAwardConfig& reward, int day, bool isToCome);
    void SetState(const ChristmasActivityData::EveryDayLoginLog* log);
    /// Shows the contents without a touch.
    void tempt() { tips_->show(); }
    /// The lid opens, and the contents burst out.
    void PlayCoinAnim(int count);

private:
    Routine countUp(int count);

    Ref<Object> open_, disable_, close_, fx_, tips_;
    Ref<Label> reward_time, reward_coin, came_;
    Ref<Sprite> dateGround_, icon_;
};

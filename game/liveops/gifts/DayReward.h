#pragma once
#include "engine/widget/Label.h"
#include "engine/widget/Sprite.h"
#include "game/activities/ChristmasLogin.h"

/// The box of one day before Christmas. As long as it is touched it tells what it holds.
class DayReward : public Component {
public:
    static Fields fields();

    /// The boxes of four days in a row have different colours.
    void SetRewardData(const ChristmasDayAwardConfig& reward, int day, bool isToCome);
    void SetState(const ChristmasActivityData::EveryDayLoginLog* log);
    /// What waits in it shows without a touch.
    void tempt() { tips_->show(); }
    /// Its lid flips, and out bursts what it holds.
    void PlayCoinAnim(int count);

    void onCreate() override;

private:
    Routine countUp(int count);
    void hint(Object&, bool isTouched) { tips_->setActive(isTouched); }

    Ref<Object> open_, disable_, close_, fx_, tips_;
    Ref<Label> reward_time, reward_coin, came_;
    Ref<Sprite> dateGround_, icon_;
};

/*
 * Draws the box of one day and plays its opening. SetRewardData chooses the colours, amount and
 * date, and SetState then shows one of three objects: open, disabled or closed. PlayCoinAnim
 * switches to the open box by itself, without looking at the log, and leaves the rising number to
 * a routine that goes on over the next frames.
 */
#include "game/liveops/gifts/DayReward.h"

#include "engine/widget/Tweens.h"
#include "game/core/TimeHelper.h"
#include "game/core/sound/AudioManager.h"

static const Registered<DayReward> registered{"DayReward"};

Fields DayReward::fields() {
    return Fields{child("open", &DayReward::open_),
                  child("disable", &DayReward::disable_),
                  child("close", &DayReward::close_),
                  child("fx", &DayReward::fx_),
                  child("fx/count", &DayReward::came_),
                  child("tips", &DayReward::tips_),
                  child("tips/what/sprite", &DayReward::icon_),
                  child("tips/what/reward_coin", &DayReward::reward_coin),
                  child("reward_time/date", &DayReward::reward_time),
                  child("reward_time/sprite", &DayReward::dateGround_)};
}

void DayReward::SetRewardData(const ChristmasDayAwardConfig& reward, int day, bool isToCome) {
    struct Colours {
        PictureName closed, body, lid;
    };
    static constexpr std::array colours{
        Colours{"present_red"_picture, "present_open_red"_picture, "present_lid_red"_picture},
        Colours{"present_green"_picture, "present_open_green"_picture, "present_lid_green"_picture},
        Colours{"present_blue"_picture, "present_open_blue"_picture, "present_lid_blue"_picture},
        Colours{"present_purple"_picture, "present_open_purple"_picture, "present_lid_purple"_picture}};
    // The remainder picks the colour: day 5 gives 5 % 4 = 1, green, and day 8 gives 0, red.
    const Colours& own = colours.at(static_cast<std::size_t>(day) % colours.size());
    disable_->get<Sprite>()->setPicture(own.closed);
    close_->get<Sprite>()->setPicture(own.closed);
    disable_->get<Sprite>()->setGrey(!isToCome);  // what was missed is gone
    open_->at<Sprite>("body").setPicture(own.body);
    open_->at<Sprite>("lid").setPicture(own.lid);
    constexpr int inDiamonds = 2;
    icon_->setPicture(reward.type == inDiamonds ? "gem"_picture : "coin"_picture);
    reward_coin->setNumber(reward.num);
    reward_time->setText(TimeHelper::dateText(TimeHelper::dateOf(reward.day), "{1:02}-{2:02}"));
    dateGround_->setTint(isToCome ? Colour::hex(0xa8a8a8) : Colour::hex(0x83b0f4));
}

void DayReward::SetState(const ChristmasActivityData::EveryDayLoginLog* log) {
    // A day without an entry counts as UnableGet and gets the disabled box. That look covers both
    // missed days and days to come; the grey set in SetRewardData tells them apart.
    const int state = log ? log->clientGetState : ChristmasLogin::UnableGet;
    open_->setActive(state == ChristmasLogin::Geted);
    disable_->setActive(state == ChristmasLogin::UnableGet);
    close_->setActive(state == ChristmasLogin::CanGet);
}

void DayReward::PlayCoinAnim(int count) {
    // Every part is switched here, since the box may have been in another state and its tips may
    // still be open.
    tips_->hide();
    disable_->hide();
    close_->hide();
    open_->show();
    fx_->show();
    Object& lid = open_->at("lid");
    lid.get<MoveTween>()->restart();
    lid.get<TurnTween>()->restart();
    run(countUp(count));
    AudioManager::Instance()->playJingle("burst_gift"_sound);
}

Routine DayReward::countUp(int count) {
    constexpr int frames = Game::stepsPerSecond / 2;
    for (int frame = 1; frame <= frames; ++frame) {
        // Multiplying before dividing keeps the steps even and makes the last frame show exactly
        // the count. With 30 frames and a count of 50, frame 1 shows +1, frame 15 shows +25 and
        // frame 30 shows +50. Dividing first would show +0 until the last frame.
        came_->setText("+" + std::to_string(count * frame / frames));
        co_await nextFrame();
    }
}

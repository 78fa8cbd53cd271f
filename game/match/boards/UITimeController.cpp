/*
 * Counts down the time of a timed room and the wait of a fallen hero. startTime works out what is
 * left from the server's times, and updateTime then schedules itself tick by tick, correcting
 * itself by the room's clock where its lead is known. At zero the clocks are hidden, the server
 * may be asked for the end, and after a short patience the match is ended here if the server has
 * not done so. EndTime cancels every pending step, so whatever should outlive it has to be
 * scheduled after it.
 */
#include "game/match/boards/UITimeController.h"

#include "engine/widget/Label.h"
#include "game/combat/SkillManager.h"
#include "game/core/mode/ModeRules.h"
#include "game/core/sound/AudioManager.h"
#include "game/match/Aftermath.h"
#include "game/match/GameLogic.h"
#include "game/match/end/MatchEnd.h"
#include "game/match/online/RoomManager.h"
#include "game/net/battle/NetDataCache.h"
#include "game/net/online/OneMatch.h"
#include "game/net/online/Whereabouts.h"

static const Registered<UITimeController> registered{"UITimeController"};

static constexpr int lastMinute = 60, lastSeconds = 10;

Fields UITimeController::fields() {
    return Fields{
        field("time", &UITimeController::Label_time_),         field("timePlate", &UITimeController::Time_BG_),
        field("wait", &UITimeController::Label_DeadTime_),     field("waitPlate", &UITimeController::DeadTime_BG_),
        field("warning", &UITimeController::Time10NodeLabel_), field("warningPlate", &UITimeController::TimeBg10Node_)};
}

void UITimeController::onBegin() { GameLogic::shared().SetUITimeController(this); }

std::string UITimeController::getTimeString(int time) {
    const auto digits = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
    return digits(time / 60) + ":" + digits(time % 60);
}

// In milliseconds, like the times of the room. TIME is in seconds and widened before it is
// multiplied. An unknown clock lead counts as 0.
std::int64_t UITimeController::closesAt() const {
    const OneMatch& room = OneMatch::now();
    return room.roomCreateTime + room.clockLead.value_or(0) + std::int64_t{TIME} * 1000;
}

bool UITimeController::startTime() {
    Time_BG_->hide();
    const OneMatch& room = OneMatch::now();
    // Seconds that the room was open before the player entered. A negative difference counts as 0,
    // so nobody gets more than TIME.
    const double open = static_cast<double>(std::max<std::int64_t>(room.roomEnterTime - room.roomCreateTime, 0)) / 1000;
    const double left = TIME - open;
    if (left < 0) return false;
    Time_BG_->show();
    time_ = static_cast<int>(left);
    showTime();
    // The first tick takes the broken second, so that later ones fall on whole seconds. Entering a
    // 30 second room after 4.3 seconds leaves 25.7: the clock shows 00:25 and ticks 0.7 seconds
    // later. With nothing broken left it waits a full second.
    const double rest = left - time_;
    cancel(&UITimeController::updateTime);
    after(static_cast<float>(rest > 0 ? rest : 1), &UITimeController::updateTime);
    return true;
}

/// Ticks in step with the room's clock. This one falls behind when it begins late, or while the device sleeps.
void UITimeController::updateTime() {
    constexpr float patience = 3;
    const double told = static_cast<double>(closesAt() - Whereabouts::now().serverTime) / 1000;
    // The upper bound keeps the clock from jumping back up when the server's time lags. Without a
    // known lead it simply counts down from its own time.
    const double left = OneMatch::now().clockLead ? std::clamp<double>(told, 0, time_) : time_;
    // With 24.4 seconds left this shows 24 and ticks again in 0.4 seconds. With exactly 25 it also
    // shows 24, but ticks in a full second. At 0 it becomes -1, which ends the countdown.
    time_ = static_cast<int>(std::ceil(left)) - 1;
    if (time_ >= 0) {
        showTime();
        return after(static_cast<float>(left - time_), &UITimeController::updateTime);
    }
    // Has to come before the `after` below, because it cancels endTimeButServerNoFlagdeal.
    EndTime();
    RoomManager* room = GameLogic::shared().RoomManager();
    if (room && ModeRules::now().asksForEnd) room->RoomNet().startGameOverRequest();
    after(patience, &UITimeController::endTimeButServerNoFlagdeal);
}

/// Ends the match when its time is over but the server has not said so.
void UITimeController::endTimeButServerNoFlagdeal() {
    // The player may have left the room during the patience, and then there is nothing left to
    // end.
    const bool isRunning = ModeRules::now().isTimed && Whereabouts::now().isInRoom();
    if (isRunning && NetDataCache::Instance()->getTimeTriaEnd() != NetDataCache::isOver)
        MatchEnd::Instance()->over(MatchEnd::Type::GameOver);
}

void UITimeController::showTime() {
    const std::string text = getTimeString(time_);
    Label_time_->setText(text);
    // The tint stays until EndTime sets it back, since no branch here does so.
    if (time_ < lastMinute) Label_time_->setTint(Colour::hex(0xff7a6b));
    TimeBg10Node_->setActive(time_ <= lastSeconds);
    Time10NodeLabel_->setText(text);
    if (time_ <= lastSeconds) AudioManager::Instance()->playNote("tick"_sound);
}

void UITimeController::startTimeOffline() const { Time_BG_->hide(); }

void UITimeController::EndTime() {
    cancel(&UITimeController::updateTime);
    cancel(&UITimeController::updateDeadTime);
    cancel(&UITimeController::endTimeButServerNoFlagdeal);
    for (const Ref<Object>& plate : {Time_BG_, DeadTime_BG_, TimeBg10Node_}) plate->hide();
    Label_time_->setTint(Colour());
}

void UITimeController::startDeadTime() {
    constexpr int enough = 9;
    // The wait takes five seconds, so with 10 or more left the hero comes back, and with 9 or
    // fewer the match ends.
    if (time_ > enough) return start5V5DeadTime();
    EndTime();
    after(0, &UITimeController::endTimeButServerNoFlagdeal);  // later: the fall still needs the hero
}

void UITimeController::start5V5DeadTime() {
    constexpr int wait = 5;
    deadtime_ = wait;
    SkillManager::Instance()->clear();
    DeadTime_BG_->show();
    Label_DeadTime_->setNumber(deadtime_);
    // A second fall during the wait starts it anew instead of counting down twice as fast.
    cancel(&UITimeController::updateDeadTime);
    every(1, 1, &UITimeController::updateDeadTime);
}

void UITimeController::updateDeadTime() {
    Label_DeadTime_->setNumber(--deadtime_);
    // The timer repeats by itself, so it is cancelled at 0 before the hero is revived.
    if (deadtime_ > 0) return;
    cancel(&UITimeController::updateDeadTime);
    DeadTime_BG_->hide();
    reviveInRoom();
}

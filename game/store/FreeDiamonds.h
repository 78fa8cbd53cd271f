#pragma once

/// When the store gives diamonds for a video: once a day, and a card each week. Both are kept on the device.
namespace FreeDiamonds {

/// 23 hours after the last one.
bool CanShowDailyReward();
void takeDaily();

/// The place of the card that can be had now, from 0. The next one comes after a week; there are five at most.
constexpr int cardTaken = 100;  ///< none now: those that there are count as received
constexpr int cardLocked = -1;  ///< the clock was set back, or the mark is unreadable
int CheckWeeklyReward();
/// The card of that place was had.
void takeWeekly(int card);

}  // namespace FreeDiamonds

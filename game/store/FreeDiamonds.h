#pragma once
#include "game/platform/StoreDataManager.h"

/// Decides when the store gives diamonds for a video: once a day, and one card a week. Both times are kept on the
/// device.
namespace FreeDiamonds {

/// True when 23 hours have passed since the last one.
bool CanShowDailyReward();
void takeDaily();

constexpr int cardTaken = 100;  ///< no card now, but perhaps another one in a few days
constexpr int cardLocked = -1;  ///< the saved text is unreadable
/// The index of the card that is available now, or one of these two. The next card comes after a week; there are five
/// in all.
int CheckWeeklyReward();
/// How many cards the player has had.
int cardsTaken();
/// The cards that the store has, in their order.
std::vector<DiamondItemData> weeklyCards();
/// Whether the player has not had all of them.
inline bool isCardLeft() { return cardsTaken() < std::ssize(weeklyCards()); }
/// Notes that this card was taken.
void takeWeekly(int card);

}  // namespace FreeDiamonds

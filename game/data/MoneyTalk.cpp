/*
 * Lets one money request run at a time. Requests queue in wait, and onFrame starts the front one
 * once the previous Turn has expired, after a profile exchange if the two sides must first agree.
 */
#include "game/data/MoneyTalk.h"

#include "game/core/SingletonMade.h"
#include "game/data/UserDataManager.h"
#include "game/data/sync/AccountSync.h"

template class Singleton<MoneyTalk>;

MoneyTalk::Turn MoneyTalk::begin() {
    const auto turn = std::make_shared<const char>();
    talking_ = turn;
    return turn;
}

void MoneyTalk::wait(Needs needs, Ask ask) {
    waiting_.push_back({needs, std::move(ask)});
    onFrame();
}

/// Whom the server does not know has no purse there. Each registration is followed by a profile.
void MoneyTalk::onFrame() {
    constexpr int unknown = -1;
    if (profile().UserId() == unknown) return;
    if (!talking_.expired() || (waiting_.empty() && !isProfileDue_)) return;
    const bool canTell = !profile().getIsFirstGame();  // see `Wallet::agree`
    // An empty queue gets this far only with a profile due; isAgreed() is then false, so front()
    // is not evaluated.
    if (!isAgreed() || (waiting_.front().needs == allTold && canTell && !profile().isMoneyTold())) {
        isProfileDue_ = false;
        isAgreed_ = true;  // unless it fails
        return AccountSync::Instance()->exchange(begin());
    }
    const Waiting next = std::move(waiting_.front());
    waiting_.pop_front();
    next.ask(begin());
}

void MoneyTalk::giveUp() {
    isAgreed_ = false;
    for (const Waiting& one : std::exchange(waiting_, {})) one.ask(nullptr);
}

#include "game/data/MoneyTalk.h"

#include "game/core/SingletonMade.h"
#include "game/data/UserDataManager.h"
#include "game/data/sync/AccountSync.h"

template class Singleton<MoneyTalk>;

static bool isAgreed(MoneyTalk::Needs needs) {
    switch (needs) {
        case MoneyTalk::noDoubt: return !profile().isMoneyDoubted();
        case MoneyTalk::allTold: return profile().isMoneyTold();
        default: return true;
    }
}

MoneyTalk::Turn MoneyTalk::begin() {
    const auto turn = std::make_shared<const char>();
    talking_ = turn;
    return turn;
}

void MoneyTalk::wait(Needs needs, Ask ask) {
    waiting_.push_back({needs, std::move(ask)});
    onFrame();
}

void MoneyTalk::goAhead(Ask ask) {
    if (talking_.expired()) return ask(begin());
    waiting_.push_front({nothing, std::move(ask)});
}

void MoneyTalk::onFrame() {
    if (waiting_.empty() || !talking_.expired()) return;
    if (!isAgreed(waiting_.front().needs)) return AccountSync::Instance()->syncUserData();
    const Waiting next = std::move(waiting_.front());
    waiting_.pop_front();
    next.ask(begin());
}

void MoneyTalk::giveUp() {
    for (Waiting& one : std::exchange(waiting_, {}))
        one.needs == nothing ? waiting_.push_back(std::move(one)) : one.ask(nullptr);
}

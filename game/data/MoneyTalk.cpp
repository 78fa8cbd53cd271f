#include "game/data/MoneyTalk.h"

#include "game/core/SingletonMade.h"

template class Singleton<MoneyTalk>;

MoneyTalk::Turn MoneyTalk::begin() {
    const auto turn = std::make_shared<const char>();
    talking_ = turn;
    return turn;
}

void MoneyTalk::wait(std::function<void(Turn)> ask) {
    if (waiting_.empty() && talking_.expired()) return ask(begin());
    waiting_.push_back(std::move(ask));
}

void MoneyTalk::onFrame() {
    if (waiting_.empty() || !talking_.expired()) return;
    const auto ask = std::move(waiting_.front());
    waiting_.pop_front();
    ask(begin());
}

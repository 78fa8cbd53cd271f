#pragma once
#include <deque>
#include <functional>
#include <memory>

#include "game/core/Singleton.h"

/// Everything that the server is asked about the player's money goes out one after the other: claims, the results of
/// matches, the profile sync. So each total that comes counts whatever was asked before it, and no sync uploads a purse
/// that lacks what the server has just paid. `Rewards` and `AccountSync` stand in this line; a feature never does.
class MoneyTalk : public Singleton<MoneyTalk> {
public:
    /// Who holds it may ask. It ends with the request's handler, whether that was called or dropped; then the next one
    /// in the line has its turn.
    using Turn = std::shared_ptr<const void>;

    /// Calls `ask` when it is its turn: now, if nobody else talks.
    void wait(std::function<void(Turn)> ask);

    void onFrame() override;

private:
    Turn begin();

    std::deque<std::function<void(Turn)>> waiting_;
    std::weak_ptr<const void> talking_;
};

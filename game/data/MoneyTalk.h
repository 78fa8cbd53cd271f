#pragma once
#include <deque>
#include <functional>
#include <memory>

#include "game/core/Singleton.h"

/// Everything that the server is asked about the player's money goes out one after the other: claims, the results of
/// matches, the profile sync. So each total that comes counts whatever was asked before it, and no profile tells a
/// purse that lacks what the server has just paid. `Rewards` and `AccountSync` stand in this line; a feature never
/// does.
class MoneyTalk : public Singleton<MoneyTalk> {
public:
    /// Its holder may ask. It ends with the request's handler, whether that was called or dropped; then the next one
    /// in the line has its turn.
    using Turn = std::shared_ptr<const void>;
    using Ask = std::function<void(Turn)>;

    /// What the server and the device must agree on before; a profile sync sees to it.
    enum Needs {
        nothing,
        noDoubt,  ///< what has become of earlier requests
        allTold   ///< each coin: the player wants to pay with them
    };
    /// Calls `ask` when it is its turn: now, if nobody else talks. It gets none when the two cannot agree.
    void wait(Needs needs, Ask ask);
    /// The same ahead of all others.
    void goAhead(Ask ask);

    /// A profile sync came to nothing: all who need one hear of it.
    void giveUp();

    void onFrame() override;

private:
    struct Waiting {
        Needs needs;
        Ask ask;
    };
    Turn begin();

    std::deque<Waiting> waiting_;
    std::weak_ptr<const void> talking_;
};

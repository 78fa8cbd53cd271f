#pragma once
#include <deque>
#include <functional>
#include <memory>

#include "game/core/Singleton.h"

/// Requests that concern the player's money go out one at a time: claims, match results, the profile sync. This way
/// each total that the server returns includes all earlier requests, and the profile never sends a balance that lacks
/// what the server has just paid. Only `Rewards`, `Till` and `AccountSync` use this queue; features never do.
class MoneyTalk : public Singleton<MoneyTalk> {
public:
    /// The right to send a request. It ends when the request's handler is destroyed, whether or not it was called; then
    /// the next in the queue gets its turn.
    using Turn = std::shared_ptr<const void>;
    using Ask = std::function<void(Turn)>;

    /// What the server and the device must agree on first; a profile sync takes care of it.
    enum Needs {
        nothing,
        noDoubt,  ///< the outcome of all earlier requests is known
        allTold   ///< the server knows every coin earned here, because the player wants to spend them
    };
    /// Calls `ask` when its turn comes, which is at once if the queue is idle. The turn is null if the server and the
    /// device could not agree.
    void wait(Needs needs, Ask ask);
    /// The same, but ahead of all others in the queue.
    void goAhead(Ask ask);

    /// A profile sync failed: everybody who needs one is called with a null turn.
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

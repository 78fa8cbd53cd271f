#pragma once
#include <deque>
#include <functional>
#include <memory>

#include "game/core/Singleton.h"

/// Requests that concern the player's money go out one at a time: claims, match results, the profile. This way each
/// total that the server returns includes all earlier requests, and the profile never sends a balance that lacks what
/// the server has just paid. Only `Rewards`, `Till` and `AccountSync` use this queue; features never do.
class MoneyTalk : public Singleton<MoneyTalk> {
public:
    /// The right to send a request. It ends when the request's handler is destroyed, whether or not it was called; then
    /// the next in the queue gets its turn.
    using Turn = std::shared_ptr<const void>;
    using Ask = std::function<void(Turn)>;

    /// What the server and the device must agree on first; the profile takes care of it.
    enum Needs {
        agreement,  ///< the outcome of all earlier requests
        allTold     ///< also every coin earned here, because the player wants to spend them
    };
    /// Calls `ask` when its turn comes, which is at once if the queue is idle. The turn is null if the server and the
    /// device could not agree.
    void wait(Needs needs, Ask ask);

    /// The profile goes out in the next frame, ahead of the queue: the server's balance may have changed unheard.
    void tellProfile() { isProfileDue_ = true; }
    /// That has failed. Everybody in the queue is called with a null turn, and the next one begins with a profile.
    void giveUp();
    /// Whether the outcome of all earlier requests is known.
    bool isAgreed() const { return isAgreed_ && !isProfileDue_; }

    void onFrame() override;

private:
    struct Waiting {
        Needs needs;
        Ask ask;
    };
    Turn begin();

    std::deque<Waiting> waiting_;
    std::weak_ptr<const void> talking_;
    bool isProfileDue_ = false;
    bool isAgreed_ = false;  // the last profile was answered, or still may be
};

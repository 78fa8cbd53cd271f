/*
 * Lets the player start, cancel or leave the search for a ranked match. The buttons run requests
 * on the queue proxy and change nothing on the panel themselves; its look follows calls to
 * SetMatching and RefreshPlayerIcon. Both of these, and the countdown timer, end in showPlaces,
 * which redraws the team from members_, isMatching_ and left_.
 */
#include "game/modes/QualifyingReadyPanelComponent.h"

#include "game/data/UserDataManager.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/modes/QualifyingPollingStatusProxy.h"
#include "game/ui/Asking.h"
#include "game/ui/UIManager.h"
#include "game/ui/tips/askToLeave.h"

static const Registered<QualifyingReadyPanelComponent> registered{"QualifyingReadyPanelComponent"};

static QualifyingPollingStatusProxy& queue() { return *QualifyingPollingStatusProxy::Instance(); }

Fields QualifyingReadyPanelComponent::fields() {
    using Me = QualifyingReadyPanelComponent;
    return Fields{child("stage", &Me::stage_),
                  child("corner/close", &Me::close_),
                  child("right/buttons/start", &Me::start_),
                  child("right/buttons/halo", &Me::halo_),
                  child("right/buttons/cancel", &Me::cancel_),
                  child("right/tier/score", &Me::score_)};
}

void QualifyingReadyPanelComponent::onCreate() {
    places_ = placesIn(*stage_, QualifyingConfig::shared().TeamNumber);
    score_->show(QualifyingDataManager::Instance()->QualifyingScore());
    TeamMemModel own;
    own.userId = profile().UserId();
    members_ = {own};
    showPlaces();
}

void QualifyingReadyPanelComponent::showPlaces() {
    showTeam(places_, members_, {.seeks = isMatching_, .seconds = isMatching_ ? left_ : 0});
}

void QualifyingReadyPanelComponent::RefreshPlayerIcon(const std::vector<TeamMemModel>& members) {
    // An empty list keeps the members already shown, so members_ holds at least the player set in
    // onCreate.
    if (!members.empty()) members_ = members;
    showPlaces();
}

/// When the search ends, only the player remains on the panel.
void QualifyingReadyPanelComponent::SetMatching(bool isMatching) {
    // Repeated calls with the same value stop here; otherwise each one would set the countdown
    // back to 10.
    if (std::exchange(isMatching_, isMatching) == isMatching) return;
    // The player is first in the list, so cutting it to one entry leaves the player.
    if (!isMatching) members_.resize(1);
    start_->object().setActive(!isMatching);
    halo_->setActive(!isMatching);
    close_->object().setActive(!isMatching);
    cancel_->object().setActive(isMatching);
    // Runs on both changes, so the timer stops with the search and a new search doesn't get a
    // second one.
    cancel(&QualifyingReadyPanelComponent::RefresTime);
    left_ = COUNT_DOWN_TIME;
    if (isMatching) every(1, 1, &QualifyingReadyPanelComponent::RefresTime);
    showPlaces();
}

void QualifyingReadyPanelComponent::RefresTime() {
    // Counts 10, 9 and so on to 0; the tick after 0 shows 10 again.
    left_ = left_ > 0 ? left_ - 1 : COUNT_DOWN_TIME;
    showPlaces();
}

Routine QualifyingReadyPanelComponent::start() {
    const Asking asked(*start_);
    co_await queue().startMatching();
}

Routine QualifyingReadyPanelComponent::stop() {
    const Asking asked(*cancel_);
    co_await queue().cancelMatching();
}

void QualifyingReadyPanelComponent::OnClickRewardInfo() { UIManager::CreateUI(UI_QualifyingRewardInfo); }

void QualifyingReadyPanelComponent::OnClickClose() {
    if (!close_->isEnabled()) return;  // already leaving
    // The answer may come after the panel is gone, so the callback holds a Ref and checks it.
    askToLeave(false, [me = Ref<QualifyingReadyPanelComponent>(this)] {
        if (me) me->run(me->leave());
    });
}

Routine QualifyingReadyPanelComponent::leave() {
    const Asking asked(*close_);
    co_await queue().leave();
}

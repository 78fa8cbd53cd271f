/*
 * Shows the complete team while rivals are sought and counts down to the match. StartCountDown and
 * SeekRivals switch the sign between searching, clock and starting; CountDown runs the clock once
 * a second and ends in begin. The flag isCountDown_ and the visibility of starting_ together tell
 * whether a countdown is under way or done. Independently of the sign, closesFrom_ decides in
 * every frame whether the close button is visible.
 */
#include "game/modes/QualifyingSelectPanelComponent.h"

#include "engine/device/Keys.h"
#include "engine/widget/Tweens.h"
#include "game/core/sound/AudioManager.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/modes/QualifyingPollingStatusProxy.h"
#include "game/ui/Asking.h"
#include "game/ui/UIManager.h"
#include "game/ui/tips/askToLeave.h"

static const Registered<QualifyingSelectPanelComponent> registered{"QualifyingSelectPanelComponent"};

Fields QualifyingSelectPanelComponent::fields() {
    using Me = QualifyingSelectPanelComponent;
    return Fields{child("stage", &Me::stage_),
                  child("corner/close", &Me::close_),
                  child("sign/matching", &Me::matching_),
                  child("sign/starting", &Me::starting_),
                  child("sign/clock", &Me::time_),
                  child("sign/clock/number", &Me::number_),
                  child("sign/clock/ring", &Me::ring_),
                  child("sign", &Me::sign_),
                  child("heroes", &Me::heroes_),
                  child("land", &Me::land_)};
}

void QualifyingSelectPanelComponent::onCreate() {
    const QualifyingConfig& config = QualifyingConfig::shared();
    places_ = placesIn(*stage_, config.TeamNumber);
    closesFrom_ = game().time() + config.ShowCloseButtonCountDown;
}

/// With only one hero there is nothing to choose, so the team is shown in the middle.
void QualifyingSelectPanelComponent::onBegin() {
    if (heroes_->isActive()) return;
    // Moves both parts by the sign's own offset, which puts the sign at x = 0 and keeps the
    // distance between them. With the sign at 300 and the stage at -100, they end at 0 and -400.
    const float aside = sign_->transform().position().x;
    for (const Ref<Object>& part : {stage_, sign_})
        part->transform().setPosition(part->transform().position() - vec3(aside, 0, 0));
    land_->setLight(0);
}

void QualifyingSelectPanelComponent::onFrame() {
    const bool mayClose = game().time() >= closesFrom_;
    close_->object().setActive(mayClose);
    // Draws the team anew in every frame, which is why RefreshPlayerIcon just stores the members.
    showTeam(places_, members_, {});
    // The back key lets the player leave even before the button appears.
    if (!mayClose && game().part<Keys>().wentDown(Key::escape) && UIManager::GetStackTopUIType() == UI_QualifyingSelect)
        OnClickClose();
}

void QualifyingSelectPanelComponent::RefreshPlayerIcon(const std::vector<TeamMemModel>& members) { members_ = members; }

void QualifyingSelectPanelComponent::StartCountDown(int time) {
    constexpr float toBegin = 10;
    // True from the start of the countdown until SeekRivals hides starting_ again, including the
    // wait after the clock has run out.
    const bool isCounted = isCountDown_ || starting_->isActive();
    // Closing becomes possible 10 seconds after the expected start: a time of 5 at game time 100
    // gives 115. Later calls with a positive time still move this moment, although they don't
    // restart the clock; a time of 0 leaves it alone once counting has begun.
    if (time > 0 || !isCounted) closesFrom_ = game().time() + std::max(time, 0) + toBegin;
    if (isCounted) return;
    isCountDown_ = true;
    matching_->hide();
    time_->show();
    // At least 1, so that CountDown makes one pass and reaches begin, and the ring's share is not
    // divided by zero.
    run(CountDown(std::max(time, 1)));
}

void QualifyingSelectPanelComponent::SeekRivals() {
    // Does nothing while the clock still runs; the search sign returns after begin has shown the
    // starting sign.
    if (!starting_->isActive()) return;
    starting_->hide();
    matching_->show();
}

Routine QualifyingSelectPanelComponent::CountDown(int time) {
    // Starts one below the given time: 5 shows 4, 3, 2, 1 and calls begin at 0. Each pass lasts a
    // second, so isCountDown_ is cleared one second after begin.
    for (int left = time - 1; left >= 0; --left) {
        RefreshCountDown(left);
        QualifyingDataManager::Instance()->CountDownTime = left;
        // Glides to the new share during the second that follows, so the ring moves evenly: for 5
        // seconds to 0.8, 0.6 and so on down to 0.
        slideTo(*ring_, static_cast<float>(left) / static_cast<float>(time), 1).ease = Ease::linear;
        co_await seconds(1);
    }
    isCountDown_ = false;
}

/// The match may take some more seconds to appear.
void QualifyingSelectPanelComponent::begin() {
    time_->hide();
    starting_->show();
    for (const Ref<TeamPlace>& place : places_) place->cheer();
}

/// Makes the number pop, and the whole countdown pulse in its last seconds.
void QualifyingSelectPanelComponent::RefreshCountDown(int time) {
    constexpr int last = 3;
    constexpr float pop = 0.3f;
    if (time == 0) return begin();
    const bool isLast = time <= last;
    number_->setNumber(time);
    number_->transform().setScale(isLast ? 1.9f : 1.5f);
    scaleTo(number_->object(), vec3(1), pop).ease = Ease::back;
    if (!isLast) return;
    // Gives the sounds 0, 1 and 2 for the numbers 3, 2 and 1.
    AudioManager::Instance()->playCard(static_cast<std::size_t>(last - time));
    time_->transform().setScale(1.12f);
    scaleTo(*time_, vec3(1), pop).ease = Ease::out;
}

void QualifyingSelectPanelComponent::OnClickClose() {
    if (!close_->isEnabled()) return;  // already leaving
    askToLeave(false, [me = Ref<QualifyingSelectPanelComponent>(this)] {
        if (me) me->run(me->leave());
    });
}

Routine QualifyingSelectPanelComponent::leave() {
    const Asking asked(*close_);
    co_await QualifyingPollingStatusProxy::Instance()->leave();
}

/*
 * Fills the result of a ranked match from `Outcome::last()`. Title, kills, score change and side
 * are set directly, while two routines started in `onCreate` run on their own. One moves the tier
 * from the old score to the new one and celebrates a promotion; the other waits for the day's
 * limit before the earnings are set up.
 */
#include "game/match/panels/QualifyingOverPanelComponent.h"

#include <fmt/core.h>

#include "game/core/EventDispatcher.h"
#include "game/core/sound/AudioManager.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/match/end/DayLimit.h"
#include "game/match/end/MatchEnd.h"
#include "game/match/end/Settlement.h"
#include "game/match/panels/showSide.h"
#include "game/net/Ask.h"
#include "game/platform/KqTK.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<QualifyingOverPanelComponent> registered{"QualifyingOverPanelComponent"};

static const Outcome& match() { return Outcome::last(); }
// An outcome without a payment gives a default `Paid`, so callers need no check of their own.
static Paid paid() { return match().paid.value_or(Paid()); }

Fields QualifyingOverPanelComponent::fields() {
    using Me = QualifyingOverPanelComponent;
    return Fields{child("card/outcome", &Me::title_),
                  child("card/numbers/team/number", &Me::teamKilledNumber_),
                  child("card/numbers/own/number", &Me::myKilledNumber_),
                  child("card/numbers/score/number", &Me::sorceChange_),
                  child("stage/tier", &Me::tier_),
                  child("card/side", &Me::playerIconList_),
                  child("card/earned", &Me::earned_),
                  child("stage/promotion", &Me::segmentParticle_),
                  child("stage/new", &Me::newTier_),
                  child("card/info", &Me::rewardInfoNode_)};
}

void QualifyingOverPanelComponent::onCreate() {
    EventDispatcher::shared().AddEventListener(eEventOnTouch, *this, &QualifyingOverPanelComponent::OnTouch);
    RefreshPanel();
    RefreshPlayerIcon();
    run(RefreshSegment());
    run(RefreshGlodLimit());
    AudioManager::Instance()->playJingle(match().hasWon() ? "victory"_sound : "defeat"_sound);
}

void QualifyingOverPanelComponent::RefreshPanel() {
    title_->setText(text(match().hasWon() ? "5v5_won"_tid : "5v5_lost"_tid));
    teamKilledNumber_->setNumber(match().myAllKills);
    myKilledNumber_->setNumber(match().own.killed);
    // The sign is written for gains too: from 100 to 120 shows "+20", from 120 to 100 shows "-20",
    // and no change shows "+0".
    sorceChange_->setText(fmt::format("{:+}", paid().ranked - paid().rankedBefore));
}

/// Shows the player's side, with the player first.
void QualifyingOverPanelComponent::RefreshPlayerIcon() {
    // A copy, because the swap below must not reorder the rows of the outcome itself. If the
    // player is not in the list, the order stays as it is.
    std::vector<ScoreData> side = match().myScoreData;
    const auto own = std::ranges::find(side, match().own.eid, &ScoreData::eid);
    if (own != side.end()) std::swap(*own, side.front());
    showSide(*playerIconList_, side, match().own.eid);
}

Routine QualifyingOverPanelComponent::RefreshSegment() {
    constexpr float look = 0.8f;
    const QualifyingDataManager& ranked = *QualifyingDataManager::Instance();
    // Both scores are copied before the first wait, so the animation keeps its start and its goal.
    const auto [before, now] = std::pair(paid().rankedBefore, paid().ranked);
    const QualifyingRankData last = ranked.GetSegment(before), reached = ranked.GetSegment(now);
    KqTK::TKEventOfValue(KqTK::TKE_QUALIFYING_RANK_PER_BATTLE,
                         fmt::format("段位:{}{}", QualifyingConfig::getSegmentChinese(reached.segment), reached.index));
    tier_->show(before);
    co_await seconds(look);
    co_await tier_->goTo(now);
    // Only a higher segment counts as a promotion; a new index within the same segment does not. A
    // player whose old score was below 1 gets no celebration either.
    if (before < 1 || last.segment >= reached.segment) co_return;
    segmentParticle_->show();
    newTier_->show();
    AudioManager::Instance()->playJingle("levelup"_sound);
}

/// Shows how many coins the day still allows.
Routine QualifyingOverPanelComponent::RefreshGlodLimit() {
    auto answer = DayLimit::fetch();
    // Bounds the wait for the server. Without a good answer the earnings are not set up from here,
    // and the rest of the panel is unaffected.
    waitAtMost(Settlement::longestWait, *this, answer);
    if (co_await answer) earned_->initGoldUI();
}

void QualifyingOverPanelComponent::OnClickRewardInfo() {
    rewardInfoNode_->show();
    isShowTips_ = true;
}
void QualifyingOverPanelComponent::OnTouch() {
    // The flag is read and cleared in one step, so touches while no info is open do nothing.
    if (std::exchange(isShowTips_, false)) rewardInfoNode_->hide();
}

void QualifyingOverPanelComponent::OnClickBackHome() { MatchEnd::goHome(); }

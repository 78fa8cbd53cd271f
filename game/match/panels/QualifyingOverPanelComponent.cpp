#include "game/match/panels/QualifyingOverPanelComponent.h"

#include <fmt/core.h>

#include "game/core/EventDispatcher.h"
#include "game/core/sound/AudioManager.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/match/end/MatchEnd.h"
#include "game/match/end/RankedResult.h"
#include "game/match/end/Settlement.h"
#include "game/match/panels/showSide.h"
#include "game/net/Ask.h"
#include "game/net/online/OneMatch.h"
#include "game/platform/AdsManager.h"
#include "game/platform/KqFightTkManager.h"
#include "game/platform/KqTK.h"
#include "game/ui/text/LanguageManager.h"

static const Registered<QualifyingOverPanelComponent> registered{"QualifyingOverPanelComponent"};

static const RankedResult& result() { return *RankedResult::Instance(); }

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
    AudioManager::Instance()->playJingle(RankedResult::hasWon() ? "victory"_sound : "defeat"_sound);
    KqFightTkManager::Instance()->HandleFightTk();
    AdsManager::Instance()->endGameAndCheckInsert(1);
    KqTK::eventOfGameOver();
}

void QualifyingOverPanelComponent::RefreshPanel() {
    title_->setText(text(RankedResult::hasWon() ? "5v5_won"_tid : "5v5_lost"_tid));
    teamKilledNumber_->setNumber(OneMatch::now().myAllKills);
    myKilledNumber_->setNumber(OneMatch::now().myKill);
    sorceChange_->setText(fmt::format("{:+}", result().score - result().scoreBefore));
    earned_->show(result().money, false, *Settlement::Instance());
}

/// Shows the player's side, with the player first.
void QualifyingOverPanelComponent::RefreshPlayerIcon() {
    std::vector<ScoreData>& side = OneMatch::now().myScoreData;
    const auto own = std::ranges::find(side, OneMatch::now().entityId, &ScoreData::eid);
    if (own != side.end()) std::swap(*own, side.front());
    showSide(*playerIconList_, side);
}

Routine QualifyingOverPanelComponent::RefreshSegment() {
    constexpr float look = 0.8f;
    const QualifyingDataManager& ranked = *QualifyingDataManager::Instance();
    const QualifyingRankData before = ranked.GetSegment(result().scoreBefore), now = ranked.GetSegment(result().score);
    KqTK::TKEventOfValue(KqTK::TKE_QUALIFYING_RANK_PER_BATTLE,
                         fmt::format("段位:{}{}", QualifyingConfig::getSegmentChinese(now.segment), now.index));
    tier_->show(result().scoreBefore);
    co_await seconds(look);
    co_await tier_->goTo(result().score);
    if (result().scoreBefore < 1 || before.segment >= now.segment) co_return;
    segmentParticle_->show();
    newTier_->show();
    AudioManager::Instance()->playJingle("levelup"_sound);
}

/// Shows how many coins the day still allows.
Routine QualifyingOverPanelComponent::RefreshGlodLimit() {
    auto answer = Settlement::askForDay();
    waitAtMost(Settlement::longestWait, *this, answer);
    if (co_await answer) earned_->show(result().money, false, *Settlement::Instance());
}

void QualifyingOverPanelComponent::OnClickRewardInfo() {
    rewardInfoNode_->show();
    isShowTips_ = true;
}
void QualifyingOverPanelComponent::OnTouch() {
    if (std::exchange(isShowTips_, false)) rewardInfoNode_->hide();
}

void QualifyingOverPanelComponent::OnClickBackHome() { MatchEnd::goHome(); }

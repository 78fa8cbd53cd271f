/*
 * Leads the player through the end of a season one page at a time. Refesh swaps the visible page
 * and notes which one follows. The two rank pages are filled from the shared ranked data and start
 * the timer for their button at once, while the reward page starts it later.
 */
#include "game/modes/QualifyingInfoPanelComponent.h"

#include "game/data/live/QualifyingDataManager.h"
#include "game/ui/RankedScore.h"
#include "game/ui/UIManager.h"

static const Registered<QualifyingInfoPanelComponent> registered{"QualifyingInfoPanelComponent"};

namespace {

/// The player's rank in a season.
class QualifyingSeasonPanelComponent final : public Component {
public:
    static auto fields() {
        using Me = QualifyingSeasonPanelComponent;
        return Fields{child("stage/tier", &Me::tier_), child("card/rank/number", &Me::globalRank_),
                      child("card/score/number", &Me::score_)};
    }

    void Refresh(int score, std::int64_t globalRank) {
        globalRank > 0 ? globalRank_->setNumber(globalRank) : globalRank_->setText("–");  // no rank yet
        score_->setNumber(score);
        tier_->show(score);
        run(tier_->enter());
    }

private:
    Ref<RankedScore> tier_;
    Ref<Label> globalRank_, score_;
};
const Registered<QualifyingSeasonPanelComponent> season{"QualifyingSeasonPanelComponent"};

}  // namespace

Fields QualifyingInfoPanelComponent::fields() {
    using Me = QualifyingInfoPanelComponent;
    return Fields{child("last", &Me::lastSeason_), child("reward", &Me::reward_), child("new", &Me::newSeason_),
                  field("showTime", &Me::showTime_)};
}

void QualifyingInfoPanelComponent::onCreate() { Refesh(nextType_); }

void QualifyingInfoPanelComponent::Refesh(SeasonType type) {
    const Ref<Object>& next = type == LAST_SEASON ? lastSeason_ : type == REWARD ? reward_ : newSeason_;
    // On the first call, from onCreate, there is no page to hide yet.
    if (page_) page_->hide();
    page_ = next;
    page_->show();
    // The order of the enum is the order of the pages: LAST_SEASON (1) leads to REWARD (2), then
    // to NEW_SEASON (3). NONE after that tells OnClickNext to close the panel.
    nextType_ = type == NEW_SEASON ? NONE : static_cast<SeasonType>(type + 1);
    if (type == REWARD) return;  // this page calls StartShowNext itself, when its box has been opened
    const QualifyingDataManager& ranked = *QualifyingDataManager::Instance();
    // Both rank pages read the same two values when they open, so the last page shows whatever is
    // stored by then.
    page_->get<QualifyingSeasonPanelComponent>()->Refresh(ranked.QualifyingScore(), ranked.GlobalRank);
    StartShowNext();
}

void QualifyingInfoPanelComponent::StartShowNext() {
    // A repeated call restarts the wait instead of leaving two timers running.
    cancel(&QualifyingInfoPanelComponent::ShowNext);
    after(showTime_, &QualifyingInfoPanelComponent::ShowNext);
}

void QualifyingInfoPanelComponent::ShowNext() { page_->at("next").show(); }

void QualifyingInfoPanelComponent::OnClickNext() { nextType_ == NONE ? RemoveSelf() : Refesh(nextType_); }

void QualifyingInfoPanelComponent::RemoveSelf() { UIManager::close(*this); }

/*
 * Switches the lobby's ranked entry between three displays: the time until the season opens, the
 * player's rank, or an emblem with a name while no rank can be shown. Events redraw the rank, and
 * a timer keeps the choice of display and the countdown current. Opening the entry hands over to
 * the ranked entrance once the season has begun.
 */
#include "game/core/EventDispatcher.h"
#include "game/core/Notices.h"
#include "game/core/text/Fill.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/match/Entrance.h"
#include "game/net/NetConfig.h"
#include "game/ui/LeadsTo.h"
#include "game/ui/RankedScore.h"

namespace {

/// The lobby's entry to ranked matches: shows the player's rank in the season, or the time until it begins.
class QualifyingEnterComponent final : public ILayerOutItem {
public:
    static auto fields() {
        using Me = QualifyingEnterComponent;
        return Fields{child("icon", &Me::emblem_), child("text", &Me::name_), child("tier", &Me::score_),
                      child("closed", &Me::closed_), child("closed/time", &Me::time_)};
    }

    bool IsActive() const override { return NetConfig::shared().hasServer(); }
    void open() override {
        if (season().OpenTime > 0) return tellPlayer("season_not_begun"_tid);
        // Relies on an entrance being registered under exactly this name.
        Entrance::find("Ranked")->press();
    }

    void onCreate() override {
        ILayerOutItem::onCreate();
        EventDispatcher& events = EventDispatcher::shared();
        events.AddEventListener(eEventRefreshQualifyingOpenTime, *this, &QualifyingEnterComponent::RefresgSegnent);
        events.AddEventListener(eEventRefreshLanguage, *this, &QualifyingEnterComponent::RefresgSegnent);
        // The timer leaves the score itself alone, so a changed score is drawn only after one of
        // the two events above.
        every(0, 1, &QualifyingEnterComponent::RefreshTime);
        RefresgSegnent();
    }

private:
    static const QualifyingDataManager& season() { return *QualifyingDataManager::Instance(); }

    void RefresgSegnent() {
        if (hasScore()) score_->show(season().QualifyingScore());
        RefreshTime();
    }
    /// Without a server the score is unknown.
    static bool hasScore() { return season().QualifyingScore() > 0 && !season().StaticRankData.empty(); }

    void RefreshTime() {
        // Closed wins over a known score: the emblem then stays visible, while the countdown takes
        // the place of the name.
        const bool isClosed = season().OpenTime > 0, showsScore = hasScore() && !isClosed;
        score_->object().setActive(showsScore);
        emblem_->setActive(!showsScore);
        name_->setActive(!showsScore && !isClosed);
        closed_->setActive(isClosed);
        // OpenTime is only read here, so the countdown moves as that value is updated elsewhere.
        if (isClosed) time_->setText(timeText(season().OpenTime, "{d:02}d{h:02}h:{m:02}m:{s:02}s"));
    }

    Ref<Object> emblem_, name_, closed_;
    Ref<Label> time_;
    Ref<RankedScore> score_;
};
const Registered<QualifyingEnterComponent> registered{"QualifyingEnterComponent"};

}  // namespace

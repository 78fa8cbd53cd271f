#pragma once
#include <map>

#include "engine/object/Signal.h"
#include "game/core/Singleton.h"

/// Everything that managers announce to open panels.
enum EventNameList {
    eEventNone,
    eEventUpdateScore,
    eEventTest,
    eEventBabyShoot,
    eEventBabyMove,
    eEventCount,
    eEventTipsSkill,
    eEventTipsDefeat,
    eEventUIWarningEnd,
    eEventUIHideLoginView,
    eEventUpdateDelayTime,
    eEventMoveEnd,
    eEventNameChanged,
    eEvent5v5DataChanged,
    eEventUpdateIdUI,
    eEventUpdateFirstChargeState,
    eEventUpdateOneUnlimitedMode,
    eEventUpdateBattleRoyaleState,
    eEventOnTouch,
    eEventRefreshSkinShopRedDot,
    eEventStartGuide,
    eEventRefreshLanguage,
    eEventRefreshQualifyingOpenTime,
    eEventRefreshHomeGlodAndDiamond,
    eEventBuyHeroActivities_Over,
    eEventBuyHeroActivities_GetProductData,
    eEventBuyHeroActivities_BuySuccsee,
    eEventBuyHeroActivities_RefreshTime,
    eEventChristmasUpdate,
    eEventSevenActivityUpdate,
    eEventNewPlayerCardBtnUpdate,
    eEventChirsBtn,
    eEventNianShouBtn,
    eEventActivityScore,
    eEventWeekendActivityBtnRefresh,
    eEventActivityEggBtnRefresh,
    eEventActivityMatchTitleRefresh,
    eEventActivityPanelDiamondAndGoldRefresh,
    eEventGetEggEffectRefresh,
    eEventRefreshEmailRedot,
    eEventRefreshNianShouMark,
    eEventShowDoubleRechargeRedDot,
    eEventRefreshUiTheatre,
    eEventRefreshAvoidAdIcon,
};

/// The event bus: managers announce that something changed, and listeners are called at once, in the order in which
/// they were added. A listener that is destroyed is removed.
class EventDispatcher : public Shared<EventDispatcher> {
public:
    /// Optional data that goes with an event; none of the game's own events has any.
    using Data = const void*;

    /// `AddEventListener(eEventRefreshLanguage, *this, &Panel::onLanguage)`. Added twice, it is called twice.
    template <class T, class Method>
    void AddEventListener(EventNameList event, T& listener, Method handler) {
        events_[event].add(listener, handler);
    }
    /// Removes the handler once: the latest registration if there are several.
    template <class T, class Method>
    void RemoveEventListener(EventNameList event, T& listener, Method handler) {
        const auto entry = events_.find(event);
        if (entry == events_.end()) return tellMissing(event);
        entry->second.remove(listener, handler);
        if (entry->second.empty()) events_.erase(entry);
    }
    /// False when nobody listens.
    bool InvokeEvent(EventNameList event, Data data = nullptr);

    // Kept for others: the game itself calls none of these
    void RemoveEventListenerAll(EventNameList event) { events_.erase(event); }

private:
    static void tellMissing(EventNameList event);

    std::map<EventNameList, Signal<Data>> events_;
};

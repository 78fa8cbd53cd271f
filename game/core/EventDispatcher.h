#pragma once
#include <map>

#include "engine/object/Signal.h"
#include "game/core/Singleton.h"

/// Everything that managers tell open panels about. The numbers are the names' order.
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

/// The bus by which managers tell whoever listens that something changed. Raising an event calls its listeners at
/// once, in the order in which they came; a listener that is destroyed is forgotten.
class EventDispatcher : public Shared<EventDispatcher> {
public:
    /// Something that goes with an event; none of the game's own events carries anything.
    using Data = const void*;

    /// `AddEventListener(eEventRefreshLanguage, *this, &Panel::onLanguage)`. Added twice, it is called twice.
    template <class T, class Method>
    void AddEventListener(EventNameList event, T& listener, Method handler) {
        events_[event].add(listener, handler);
    }
    /// Drops the handler once, the last if there are more.
    template <class T, class Method>
    void RemoveEventListener(EventNameList event, T& listener, Method handler) {
        const auto entry = events_.find(event);
        if (entry == events_.end()) return tellMissing(event);
        entry->second.remove(listener, handler);
        if (entry->second.empty()) events_.erase(entry);
    }
    void RemoveEventListenerAll(EventNameList event) { events_.erase(event); }
    /// False when nobody listens.
    bool InvokeEvent(EventNameList event, Data data = nullptr);

private:
    static void tellMissing(EventNameList event);

    std::map<EventNameList, Signal<Data>> events_;
};

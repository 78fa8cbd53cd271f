#include "game/core/EventDispatcher.h"

#include "game/core/Debugger.h"

std::string_view nameOf(EventNameList event) {
    static constexpr std::string_view names[] = {
        "eEventNone",
        "eEventUpdateScore",
        "eEventTest",
        "eEventBabyShoot",
        "eEventBabyMove",
        "eEventCount",
        "eEventTipsSkill",
        "eEventTipsDefeat",
        "eEventUIWarningEnd",
        "eEventUIHideLoginView",
        "eEventUpdateDelayTime",
        "eEventMoveEnd",
        "eEventNameChanged",
        "eEvent5v5DataChanged",
        "eEventUpdateIdUI",
        "eEventUpdateFirstChargeState",
        "eEventUpdateOneUnlimitedMode",
        "eEventUpdateBattleRoyaleState",
        "eEventOnTouch",
        "eEventRefreshSkinShopRedDot",
        "eEventStartGuide",
        "eEventRefreshLanguage",
        "eEventRefreshQualifyingOpenTime",
        "eEventRefreshHomeGlodAndDiamond",
        "eEventBuyHeroActivities_Over",
        "eEventBuyHeroActivities_GetProductData",
        "eEventBuyHeroActivities_BuySuccsee",
        "eEventBuyHeroActivities_RefreshTime",
        "eEventChristmasUpdate",
        "eEventSevenActivityUpdate",
        "eEventNewPlayerCardBtnUpdate",
        "eEventChirsBtn",
        "eEventNianShouBtn",
        "eEventActivityScore",
        "eEventWeekendActivityBtnRefresh",
        "eEventActivityEggBtnRefresh",
        "eEventActivityMatchTitleRefresh",
        "eEventActivityPanelDiamondAndGoldRefresh",
        "eEventGetEggEffectRefresh",
        "eEventRefreshEmailRedot",
        "eEventRefreshNianShouMark",
        "eEventShowDoubleRechargeRedDot",
        "eEventRefreshUiTheatre",
        "eEventRefreshAvoidAdIcon",
    };
    return names[event];
}

bool EventDispatcher::InvokeEvent(EventNameList event, Data data) {
    const auto entry = events_.find(event);
    if (entry == events_.end()) return false;
    // A handler may drop the whole entry.
    const auto listeners = entry->second;
    listeners(data);
    return true;
}

void EventDispatcher::tellMissing(EventNameList event) {
    Debugger::Log("EventDispatch Warnning... [" + std::string(nameOf(event)) + "] is already Remove!");
}

/*
 * Runs the lobby's requests as coroutines on the profile: they wait for the server, check that the
 * answer is still of use, and then store it, raise an event or open a panel. After a sync the
 * card's answer leads to at most one of gift, activity panel, forced offer and double recharge.
 * Forced offers go from StartForceLogic through ForcePanel to ForcePanelSucces, which counts the
 * show and saves the day; PlayerOffers reads those counters for the next choice.
 */
#include "game/data/OfferRequests.h"

#include "game/core/Debugger.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameConfigs.h"
#include "game/core/KqProcessFlag.h"
#include "game/core/NativeDataManager.h"
#include "game/data/LocalEmailManager.h"
#include "game/data/NetForNotice.h"
#include "game/data/UserDataManager.h"
#include "game/liveops/ChristmasPanel.h"
#include "game/net/Ask.h"
#include "game/net/TempNetData.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/KqOptimization.h"
#include "game/platform/KqTK.h"
#include "game/store/UIFirstChargePanel.h"
#include "game/ui/TipsManager.h"
#include "game/ui/UIManager.h"

namespace {
UserDataManager& profile() { return *UserDataManager::Instance(); }
void toast(std::string_view tid) { TipsManager::Instance()->showTipOfTID(tid); }
bool isLobbyInFront() { return UIManager::GetStackTopUIType() == UI_Start; }

/// Most requests only name the player.
struct OfPlayer {
    int userId;
    WIRE(userId)
};

/// A card that the server does not know is none.
using Card = std::optional<NewPlayerCardData>;
}  // namespace

// After a sync

void OfferRequests::GetNewPlayerCardDataLogic() {
    if (KqOptimization::NEW_CARD_ACTIVITY) profile().run(offerAfterSync());
}

// The card is stored before the event goes out, so listeners that read it find the new state.
void OfferRequests::takeCard(std::optional<NewPlayerCardData> card) {
    newPlayerCardDataConfig = std::move(card);
    EventDispatcher::shared().InvokeEvent(eEventNewPlayerCardBtnUpdate);
}

Routine OfferRequests::offerAfterSync() {
    const auto card = co_await ask<Card>(NetConfig::HttpTaskType_New_Player_Card, OfPlayer{profile().UserId()});
    // Without data the old card stays; data that holds no card still goes to takeCard and clears
    // it.
    if (!card.data) co_return;
    takeCard(*card.data);
    // takeTutorial runs earlier in the same sync and may have set these flags: a player in the
    // guide, or one already sent to the gift panel, gets nothing on top.
    if (profile().isNewPlayer || KqProcessFlag::shared().IS_SHOW_SEVEN_LOGIN_ACTIVITY_DATA) co_return;
    const bool mayForce = !BothNoNeedForce();
    // The gift has priority only when both forced offers are used up. While one is left, the
    // activity panel is tried first and the forced offer after it.
    if (!mayForce && CanAcceptGift()) co_return GetSevenLoginActivityData();
    if (IsShowActivityPanel()) co_return GetDoubleEggActivityLogic();
    // The empty key leaves out the daily limit. When nothing is forced, the chance passes to the
    // double recharge.
    if (mayForce && StartForceLogic("", LOGIN_GAME_TYPE)) co_return;
    openDoubleRecharge();
}

void OfferRequests::openDoubleRecharge() {
    if (isToday(RECHARGE_ACTIVITY_KEY) || !IsDoubleRechargeOpen() || !IsDoubleRechagePanelOpen()) return;
    UIManager::CreateUI(UI_RechargeActivityPanel);
    KqTK::TKEvent(KqTK::TK_OPEN_DOUBLE_RECHARGE_PANEL);
}

// Forced offers

bool OfferRequests::StartForceLogic(std::string_view key, int openType) {
    if (BothNoNeedForce() || (!key.empty() && isToday(key))) return false;
    KqTK::TKEvent(KqTK::TKE_START_FORCE_LOGIC);
    // A draw of 2 ends the attempt after it was reported as started. The day is not saved, so the
    // same key can try again today.
    if (Game::current().random().whole(1, 3) == 2) return false;
    ForcePanel(WhichPanel(), openType, key);
    return true;
}

// After a sync the card has just been fetched, so its panel opens directly; with NEED_POP_TYPE it
// is asked for again first. The key is copied because the coroutine can outlive the caller's view.
void OfferRequests::ForcePanel(ForcedOffer panelType, int openType, std::string_view key) {
    if (panelType == FORCE_FIRST_PAY_PANEL)
        profile().run(OpenFirstPanelLogic(std::string(key)));
    else if (panelType == FORCE_NEW_PLAYER_CARD_PANEL && openType == NEED_POP_TYPE)
        profile().run(NewCardOpenLogic(std::string(key)));
    else if (panelType == FORCE_NEW_PLAYER_CARD_PANEL && UIManager::CreateUI(UI_NewPlayerPanel))
        ForcePanelSucces(FOUI_NEW_PLAYER_NUM, key);
}

// Called only once a panel is open, so failed attempts use up neither a show nor the day. With 4
// shows saved, this one makes 5 and reaches the limit.
void OfferRequests::ForcePanelSucces(std::string_view type, std::string_view key) {
    NativeDataManager& saved = *NativeDataManager::Instance();
    const int shown = saved.getIntValue(type, 0) + 1;
    saved.save(type, shown);
    if (shown >= FOUI_FORCE_LIMIT) KqTK::TKEvent(KqTK::TKE_FORCE_TO_LIMIT);
    KqTK::TKEvent(type == FOUI_NEW_PLAYER_NUM ? KqTK::TKE_Force_New_Player_Panel : KqTK::TKE_Force_First_Pay_Panel);
    if (!key.empty()) setToday(key);
}

Routine OfferRequests::NewCardOpenLogic(std::string key) {
    const auto card = co_await ask<Card>(NetConfig::HttpTaskType_New_Player_Card, OfPlayer{profile().UserId()});
    // The player may have left the lobby during the wait; then no panel opens over another screen.
    if (!isLobbyInFront() || !card.data) co_return;
    takeCard(*card.data);
    if (!ActivityNewPlayerCardIsOpen()) co_return toast("xmas_login_finish_tips");
    if (UIManager::CreateUI(UI_NewPlayerPanel)) ForcePanelSucces(FOUI_NEW_PLAYER_NUM, key);
}

Routine OfferRequests::OpenFirstPanelLogic(std::string key) {
    const auto offer =
        co_await ask<FirstChargeRewardRecvData>(NetConfig::HttpTaskType_FirstCharge, OfPlayer{profile().UserId()});
    if (!isLobbyInFront() || !offer) co_return;
    const UIClass* opened = UIManager::CreateUI(UI_FirstCharge);
    if (!opened) co_return;
    if (auto* panel = opened->obj->get<UIFirstChargePanel>()) panel->setDataToPanel(*offer);
    ForcePanelSucces(FOUI_FIRST_PAY_NUM, key);
}

// Gifts and activities

void OfferRequests::GetSevenLoginActivityData() {
    if (!DeviceHelper::isNetworkReady() || KqDebug::shared().kq_test_SHOW_SevenLogic)
        return toast("server_tips_signal_weak");
    // The config arrives with the profile's reply, through takeRevivesAndGifts. Until then the
    // player only gets a tip.
    if (TempNetData::Instance()->sevenloginAwardConfig) {
        UIManager::CreateUI(UI_SevenLoginActivity);
        return;
    }
    const auto height = static_cast<float>(GameConfigs::shared().height);
    TipsManager::Instance()->showTipOnce("正在请求，请稍后再试", {0, height / 5, 0});
}

void OfferRequests::GetDoubleEggActivityLogic() { profile().run(ShowActivityPanelLogic()); }

Routine OfferRequests::ShowActivityPanelLogic() {
    struct User {
        int user;
        WIRE(user)
    };
    const auto scores =
        co_await ask<NewyncActivityData>(NetConfig::HttpTaskType_Get_Activity_data, User{profile().UserId()});
    if (!isLobbyInFront() || !scores) co_return;
    if (const auto& list = scores->activityList) {
        for (const auto& [activity, score] : *list)
            AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(activity).score = score;
        const auto tabs = GetActivityVarItems();
        // The weekend activity is sorted last, so it is preselected only when there is no other.
        // Without tabs the earlier choice stays.
        if (!tabs.empty()) ActivityConstant::shared().CurChooseActivityId = tabs.front().ActivityId;
    }
    ActivityConstant::shared().FROM_WHERE_TO_OPEN = ActivityConstant::FROM_FORCE_OPEN_PANEL;
    UIManager::CreateUI(UI_DoubleDenierPanel);
    KqTK::TKEvent(KqTK::TKE_1220_ACTIVITY_PANEL_OPEN);
    setToday(ACTIVITY_TIME_DATE);
}

void OfferRequests::GetChristmasActivityData(bool isAutoOpen) {
    if (!DeviceHelper::isNetworkReady()) return toast("server_tips_signal_weak");
    profile().run(christmas(isAutoOpen));
}

Routine OfferRequests::christmas(bool isAutoOpen) {
    constexpr int isOver = -101;
    struct Client {
        int userId;
        std::string clientVersion;
        int systemType, channelId;
        std::string hardId;
        WIRE(userId, clientVersion, systemType, channelId, hardId)
    };
    const Client client{profile().UserId(), Debugger::shared().cv, Debugger::shared().systemType,
                        NetForNotice::GetChannel(), DeviceHelper::getDeviceId()};
    const auto activity = co_await ask<ChristmasActivityData>(NetConfig::HttpTaskType_ChristmasActivityData, client);
    // Any answer replaces the stored data, even one that carries none; a request without an answer
    // keeps it.
    if (activity.isAnswered()) ChristmasRecvData = activity.data;
    // Tested before the general failure, so that the end of the event brings a tip and not an
    // error in the log.
    if (activity.code == isOver) {
        mSaleActiveOpen = false;
        toast("xmas_login_finish_tips");
    } else if (!activity) {
        Debugger::LogError("code : " + std::to_string(activity.code) + " message : " + activity.message);
    } else if (isAutoOpen) {
        ChristmasPanel::CheckDataAndOpenUI();
    } else {
        UIManager::CreateUI(UI_ChristmasPanel);
    }
    EventDispatcher::shared().InvokeEvent(eEventChristmasUpdate);
}

// Mail

void OfferRequests::TrySyncNewEamil() {
    EventDispatcher::shared().InvokeEvent(eEventRefreshEmailRedot);
    const std::string last = LocalEmailManager::Instance()->LastRequestStatusTime();
    // The gap is 15 minutes: 899999 milliseconds after the last answer nothing is asked, at 900000
    // it is.
    const auto passed = Game::current().clock().unixMilliseconds() - std::strtoll(last.c_str(), nullptr, 10);
    if (last.empty() || passed >= LocalEmailManager::RequestDeltaTime) SyncNewEamil();
}

void OfferRequests::SyncNewEamil() { profile().run(lookForMail()); }

Routine OfferRequests::lookForMail() {
    struct Channel {
        int channelID;
        WIRE(channelID)
    };
    LocalEmailManager& box = *LocalEmailManager::Instance();
    const auto mail = co_await ask<NewEmailData>(NetConfig::HttpTaskType_Get_New_Email, Channel{box.GetCurChanneliD()});
    // A failed look leaves both times as they were, so it does not hold back the next
    // TrySyncNewEamil.
    if (!mail) co_return;
    const std::string before = box.NewEmailUpdateTime();
    // On the first look any mail is new. Later the server's time decides: 1000 saved and 2000
    // received is new, 2000 again is not.
    const bool isNew = before.empty() ? mail->num > 0 : std::strtoll(before.c_str(), nullptr, 10) < mail->recivetime;
    if (isNew) box.setHaveNewEmail(true);
    box.setNewEmailUpdateTime(std::to_string(mail->recivetime));
    EventDispatcher::shared().InvokeEvent(eEventRefreshEmailRedot);
    box.setLastRequestStatusTime(std::to_string(Game::current().clock().unixMilliseconds()));
}

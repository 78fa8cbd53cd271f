#include "game/data/OfferRequests.h"

#include "game/core/Debugger.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameConfigs.h"
#include "game/core/JsonObject.h"
#include "game/core/KqProcessFlag.h"
#include "game/core/NativeDataManager.h"
#include "game/data/LocalEmailManager.h"
#include "game/data/NetForNotice.h"
#include "game/data/UserDataManager.h"
#include "game/liveops/ChristmasPanel.h"
#include "game/net/NetManager.h"
#include "game/net/ReportServer.h"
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

/// Sends a request that only names the player.
void ask(NetConfig::HttpTaskType type, std::string_view userKey, NetRequests::EventHandler handler) {
    JsonObject request;
    request.encode(userKey, profile().UserId());
    NetManager::Instance()->call(type, request, "", std::move(handler));
}

template <class Reply>
std::optional<Reply> read(const NetData& reply) {
    return reply._isSuccess ? record::decode<Reply>(reply._data) : std::nullopt;
}
}  // namespace

// After a sync

void OfferRequests::GetNewPlayerCardDataLogic() {
    if (!KqOptimization::NEW_CARD_ACTIVITY) return;
    ask(NetConfig::HttpTaskType_New_Player_Card, "userId", replyTo(profile(), &OfferRequests::GetNewPlayerCardData));
}

bool OfferRequests::takeCard(const NetData& reply) {
    NetManager::Instance()->RemoveRegisterHttpTime(reply._key);
    auto card = read<NewPlayerCardDataBase>(reply);
    if (!card) return false;
    newPlayerCardDataConfig = std::move(card);
    EventDispatcher::shared().InvokeEvent(eEventNewPlayerCardBtnUpdate);
    return true;
}

void OfferRequests::GetNewPlayerCardData(const NetData& reply) {
    if (!takeCard(reply)) return;
    if (profile().isNewPlayer || KqProcessFlag::shared().IS_SHOW_SEVEN_LOGIN_ACTIVITY_DATA) return;
    const bool mayForce = !BothNoNeedForce();
    if (!mayForce && CanAcceptGift()) return GetSevenLoginActivityData();
    if (IsShowActivityPanel()) return GetDoubleEggActivityLogic();
    if (mayForce && StartForceLogic("", LOGIN_GAME_TYPE)) return;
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
    if (Game::current().random().whole(1, 3) == 2) return false;
    ForcePanel(WhichPanel(), openType, key);
    return true;
}

void OfferRequests::ForcePanel(ForcedOffer panelType, int openType, std::string_view key) {
    if (panelType == FORCE_FIRST_PAY_PANEL) return OpenFirstPanelLogic(key);
    if (panelType != FORCE_NEW_PLAYER_CARD_PANEL) return;
    if (openType == NEED_POP_TYPE) return NewCardOpenLogic(key);
    if (UIManager::CreateUI(UI_NewPlayerPanel)) ForcePanelSucces(FOUI_NEW_PLAYER_NUM, key);
}

void OfferRequests::ForcePanelSucces(std::string_view type, std::string_view key) {
    NativeDataManager& saved = *NativeDataManager::Instance();
    const int shown = saved.getIntValue(type, 0) + 1;
    saved.save(type, shown);
    if (shown >= FOUI_FORCE_LIMIT) KqTK::TKEvent(KqTK::TKE_FORCE_TO_LIMIT);
    KqTK::TKEvent(type == FOUI_NEW_PLAYER_NUM ? KqTK::TKE_Force_New_Player_Panel : KqTK::TKE_Force_First_Pay_Panel);
    if (!key.empty()) setToday(key);
}

void OfferRequests::NewCardOpenLogic(std::string_view key) {
    ask(NetConfig::HttpTaskType_New_Player_Card, "userId", [key = std::string(key)](const NetData& reply) {
        if (!isLobbyInFront()) return NetManager::Instance()->RemoveRegisterHttpTime(reply._key);
        if (!profile().takeCard(reply)) return;
        if (!profile().ActivityNewPlayerCardIsOpen()) return toast("xmas_login_finish_tips");
        if (UIManager::CreateUI(UI_NewPlayerPanel)) ForcePanelSucces(FOUI_NEW_PLAYER_NUM, key);
    });
}

void OfferRequests::OpenFirstPanelLogic(std::string_view key) {
    FirstChargeRewardUpLoadData request;
    request.userId = profile().UserId();
    const auto open = [key = std::string(key)](const NetData& reply) {
        NetManager::Instance()->finishRequest(reply, ReportHttpTaskType::HttpTaskType_FirstCharge);
        const auto offer = read<FirstChargeRewardRecvContent>(reply);
        if (!isLobbyInFront() || !offer || offer->code != 0) return;
        const UIClass* opened = UIManager::CreateUI(UI_FirstCharge);
        if (!opened) return;
        auto* panel = opened->obj->get<UIFirstChargePanel>();
        if (panel && offer->data) panel->setDataToPanel(*offer->data);
        ForcePanelSucces(FOUI_FIRST_PAY_NUM, key);
    };
    NetManager::Instance()->call(NetConfig::HttpTaskType_FirstCharge, request, open);
}

// Gifts and activities

void OfferRequests::GetSevenLoginActivityData() {
    if (!DeviceHelper::isNetworkReady() || KqDebug::shared().kq_test_SHOW_SevenLogic)
        return toast("server_tips_signal_weak");
    if (TempNetData::Instance()->sevenloginAwardConfig) {
        UIManager::CreateUI(UI_SevenLoginActivity);
        return;
    }
    const auto height = static_cast<float>(GameConfigs::shared().height);
    TipsManager::Instance()->showTipOnce("正在请求，请稍后再试", {0, height / 5, 0});
}

void OfferRequests::GetDoubleEggActivityLogic() {
    ask(NetConfig::HttpTaskType_Get_Activity_data, "user", replyTo(profile(), &OfferRequests::ShowActivityPanelLogic));
}

void OfferRequests::ShowActivityPanelLogic(const NetData& reply) {
    NetManager::Instance()->RemoveRegisterHttpTime(reply._key);
    const auto scores = read<NewSyncActivityDataBase>(reply);
    if (!isLobbyInFront() || !scores || !scores->data) return;
    if (const auto& list = scores->data->activityList) {
        for (const auto& [activity, score] : *list)
            AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(activity).score = score;
        const auto tabs = GetActivityVarItems();
        if (!tabs.empty()) ActivityConstant::shared().CurChooseActivityId = tabs.front().ActivityId;
    }
    ActivityConstant::shared().FROM_WHERE_TO_OPEN = ActivityConstant::FROM_FORCE_OPEN_PANEL;
    UIManager::CreateUI(UI_DoubleDenierPanel);
    KqTK::TKEvent(KqTK::TKE_1220_ACTIVITY_PANEL_OPEN);
    setToday(ACTIVITY_TIME_DATE);
}

void OfferRequests::GetChristmasActivityData(bool isAutoOpen) {
    if (!DeviceHelper::isNetworkReady()) return toast("server_tips_signal_weak");
    IsAutoOpen = isAutoOpen;
    JsonObject request;
    request.encode("userId", profile().UserId())
        .encode("clientVersion", Debugger::shared().cv)
        .encode("systemType", Debugger::shared().systemType)
        .encode("channelId", NetForNotice::GetChannel())
        .encode("hardId", DeviceHelper::getDeviceId());
    NetManager::Instance()->call(NetConfig::HttpTaskType_ChristmasActivityData, request, "",
                                 replyTo(profile(), &OfferRequests::RecvChristmasActivityData));
}

void OfferRequests::RecvChristmasActivityData(const NetData& reply) {
    constexpr int isOver = -101;
    NetManager::Instance()->RemoveRegisterHttpTime(reply._key);
    if (auto activity = read<ChristmasRecvContent>(reply)) {
        ChristmasRecvData = std::move(activity);
        const int code = ChristmasRecvData->code;
        if (code == isOver) {
            mSaleActiveOpen = false;
            toast("xmas_login_finish_tips");
        } else if (code != 0) {
            Debugger::LogError("code : " + std::to_string(code) + " message : " + ChristmasRecvData->message);
        } else if (IsAutoOpen) {
            ChristmasPanel::CheckDataAndOpenUI();
        } else {
            UIManager::CreateUI(UI_ChristmasPanel);
        }
    }
    EventDispatcher::shared().InvokeEvent(eEventChristmasUpdate);
    IsAutoOpen = false;
}

// Mail

void OfferRequests::TrySyncNewEamil() {
    EventDispatcher::shared().InvokeEvent(eEventRefreshEmailRedot);
    const std::string last = LocalEmailManager::Instance()->LastRequestStatusTime();
    const auto passed = Game::current().clock().unixMilliseconds() - std::strtoll(last.c_str(), nullptr, 10);
    if (last.empty() || passed >= LocalEmailManager::RequestDeltaTime) SyncNewEamil();
}

void OfferRequests::SyncNewEamil() {
    JsonObject request;
    request.encode("channelID", LocalEmailManager::Instance()->GetCurChanneliD());
    NetManager::Instance()->call(NetConfig::HttpTaskType_Get_New_Email, request, "",
                                 replyTo(profile(), &OfferRequests::GetNewEmailData));
}

void OfferRequests::GetNewEmailData(const NetData& reply) {
    NetManager::Instance()->RemoveRegisterHttpTime(reply._key);
    const auto mail = read<NewEmailDataBase>(reply);
    if (!mail || mail->code != 0 || !mail->data) return;
    LocalEmailManager& box = *LocalEmailManager::Instance();
    const std::string before = box.NewEmailUpdateTime();
    const bool isNew =
        before.empty() ? mail->data->num > 0 : std::strtoll(before.c_str(), nullptr, 10) < mail->data->recivetime;
    if (isNew) box.setHaveNewEmail(true);
    box.setNewEmailUpdateTime(std::to_string(mail->data->recivetime));
    EventDispatcher::shared().InvokeEvent(eEventRefreshEmailRedot);
    box.setLastRequestStatusTime(std::to_string(Game::current().clock().unixMilliseconds()));
}

#include "game/net/CommonHttpManager.h"

#include "game/core/Debugger.h"
#include "game/core/NativeDataManager.h"
#include "game/data/UserDataManager.h"
#include "game/net/MessageRecords.h"
#include "game/net/ReportServer.h"
#include "game/platform/DeviceHelper.h"
#include "game/ui/TipsManager.h"

namespace {
/// Those members that are there are stored.
struct WeekCards {
    std::optional<int> perpetual, common, commonRemain, advance, advanceRemain;
    WIRE(perpetual, common, commonRemain, advance, advanceRemain)
};

struct WeekCardsReply {
    std::optional<int> code;
    std::optional<WeekCards> data;
    WIRE(code, data)
};

void store(const WeekCards& cards) {
    auto& local = *NativeDataManager::Instance();
    if (cards.perpetual) local.setWeekCardPerpetual(*cards.perpetual);
    if (cards.common) local.setWeekCardCommon(*cards.common);
    if (cards.commonRemain) local.setWeekCardCommonRemain(*cards.commonRemain);
    if (cards.advance) local.setWeekCardAdvance(*cards.advance);
    if (cards.advanceRemain) local.setWeekCardAdvanceRemain(*cards.advanceRemain);
}
}  // namespace

void CommonHttpManager::refreshWeekCardStateRequest(EventHandler handler) {
    const int user = UserDataManager::Instance()->UserId();
    if (user == -1) return;
    if (!DeviceHelper::isNetworkReady()) {
        if (std::exchange(isShowWeakNet, true)) TipsManager::Instance()->showTipOfTID("server_tips_signal_weak");
        return;
    }
    if (handler) _refreshWeekCardStateHandler = std::move(handler);
    SendUserDeviceData request;
    request.userId = user;
    request.deviceId = DeviceHelper::getDeviceId();
    Debugger::Log(NetManager::Instance()->call(NetConfig::HttpTaskType_WeekCardStateRefresh, request,
                                               replyTo(*this, &CommonHttpManager::responseRefreshWeekCardState)));
}

void CommonHttpManager::responseRefreshWeekCardState(const NetData& netData) {
    NetManager::Instance()->finishRequest(netData, ReportHttpTaskType::HttpTaskType_WeekCardStateRefresh);
    if (!netData._isSuccess) return Debugger::Log("week cards: no answer");

    WeekCardsReply reply;  // a refusal may carry any data
    if (const auto json = record::parse(netData._data)) record::readWhatFits(*json, reply);
    if (!reply.code) return Debugger::Log("week cards: unreadable answer");
    const bool success = reply.code == 0;
    if (success && reply.data) store(*reply.data);
    if (const auto handler = std::exchange(_refreshWeekCardStateHandler, nullptr)) handler(success, *reply.code);
}

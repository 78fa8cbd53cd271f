/*
 * Fetches the data of the Christmas login activity, keeps it for later checks and opens the panel.
 * A request starts a coroutine that waits for the server. When the player asked, a good answer
 * opens the panel directly, while an automatic request opens it only if there is a reward to claim
 * and the player is not learning.
 */
#include "game/liveops/ChristmasLogin.h"

#include "game/core/Debugger.h"
#include "game/core/EventDispatcher.h"
#include "game/core/SingletonMade.h"
#include "game/data/ActivityConstant.h"
#include "game/data/AtSync.h"
#include "game/data/NetForNotice.h"
#include "game/net/Ask.h"
#include "game/platform/DeviceHelper.h"
#include "game/ui/TipsManager.h"
#include "game/ui/UIManager.h"

template class Singleton<ChristmasLogin>;

static void toast(TextId tid) { TipsManager::Instance()->showTipOfTID(tid); }

bool ChristmasLogin::CheckIsHaveReward() const {
    if (!ChristmasRecvData || !ChristmasRecvData->saleActiveUser) return false;
    const auto& player = *ChristmasRecvData->saleActiveUser;
    // A daily reward counts only on its own day, but a total stays open once reached: with a
    // loginCount of 5, unclaimed totals for 3 and 5 days count, and one for 7 does not.
    return std::ranges::any_of(ChristmasRecvData->everyDayLoginLog,
                               [&](const auto& day) { return day.receive != 1 && day.diffDays == player.diffDays; }) ||
           std::ranges::any_of(ChristmasRecvData->totalLoginLog, [&](const auto& total) {
               return total.receive == 0 && player.loginCount >= total.totalDays;
           });
}

void ChristmasLogin::CheckDataAndOpenUI() const {
    if (Player::shared().isLearning() || !CheckIsHaveReward()) return;
    // A panel that is already open is removed first, so that the new one does not come on top of
    // it.
    if (UIManager::GetUI(UI_ChristmasPanel)) UIManager::PopUI(UI_ChristmasPanel);
    UIManager::CreateUI(UI_ChristmasPanel);
}

void ChristmasLogin::GetChristmasActivityData(bool isAutoOpen) {
    if (!DeviceHelper::isNetworkReady()) return toast("server_tips_signal_weak"_tid);
    run(look(isAutoOpen));
}

Routine ChristmasLogin::look(bool isAutoOpen) {
    constexpr int isOver = -101;
    struct Client {
        int userId;
        std::string clientVersion;
        int systemType, channelId;
        std::string hardId;
        WIRE(userId, clientVersion, systemType, channelId, hardId)
    };
    const Client client{Player::shared().id, Debugger::shared().cv, Debugger::shared().systemType,
                        NetForNotice::GetChannel(), DeviceHelper::getDeviceId()};
    const auto activity = co_await ask<ChristmasActivityData>(NetConfig::HttpTaskType_ChristmasActivityData, client);
    // Stored before the branches below, because CheckDataAndOpenUI reads it from here. Without an
    // answer the earlier data stays.
    if (activity.isAnswered()) ChristmasRecvData = activity.data;
    // Tested first, so that the end of the activity is handled alike for automatic requests and
    // those of the player.
    if (activity.code == isOver) {
        ActivityConstant::shared().mSaleActiveOpen = false;
        toast("xmas_login_finish_tips"_tid);
    } else if (activity && isAutoOpen) {
        CheckDataAndOpenUI();
    } else if (activity) {
        UIManager::CreateUI(UI_ChristmasPanel);
    } else if (activity.isAnswered()) {
        Debugger::LogError("code : " + std::to_string(activity.code) + " message : " + activity.message);
    }
    // Raised after every outcome, even when no answer came, so listeners cannot take it as a sign
    // of new data.
    EventDispatcher::shared().InvokeEvent(eEventChristmasUpdate);
}

static void endSale() { ActivityConstant::shared().mSaleActiveOpen = false; }
static const AtSync sale{SyncStep::activities, endSale};

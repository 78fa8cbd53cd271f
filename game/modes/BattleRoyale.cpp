#include "game/core/Notices.h"
#include "game/data/UserDataManager.h"
#include "game/match/Entrance.h"
#include "game/match/online/BattleStartNet.h"
#include "game/net/Ask.h"
#include "game/platform/KqTK.h"
#include "game/ui/UIManager.h"

namespace {

/// The queue is joined by asking for it; sometimes a room is open at once.
Routine gotoBattleRoyale() {
    struct Entrant {
        int userId = profile().UserId(), pairType = eBattleRoyale, skinId = profile().getSkinId();
        std::string nickName = profile().NickName();
        WIRE(userId, pairType, skinId, nickName)
    };
    struct Queue {
        int state = -1;
        WIRE(state)
    };
    enum { waits, gathers, isReady = 3 };
    const Entrant player;
    profile().setIsFirstGame();
    const auto queue = co_await ask<Queue>(NetConfig::HttpTaskType_BattleRoyale, player);
    if (queue && (queue->state == waits || queue->state == gathers))
        UIManager::CreateUI(UI_BattleRoyalePanel);
    else if (queue && queue->state == isReady)
        BattleStartNet::Instance()->enterFound(queue.text, eBattleRoyale);
    else
        tellPlayer("net_error_check_your_net"_tid);
}
const Entrance royale{
    "BattleRoyale",
    {.needsName = true, .clicked = KqTK::TKE_1220_BATTEL_ACTIVITY_CLICK, .asksNetworkFirst = true},
    gotoBattleRoyale};

}  // namespace

/*
 * Registers the battle royale entrance and joins the player to its queue. The routine asks the
 * server for a place, then opens the queue panel, enters a room that is ready, or reports a
 * network error.
 */
#include "game/core/Notices.h"
#include "game/data/UserDataManager.h"
#include "game/match/Entrance.h"
#include "game/match/online/BattleStartNet.h"
#include "game/modes/RoyaleQueue.h"
#include "game/net/NetManager.h"
#include "game/platform/KqTK.h"
#include "game/ui/UIManager.h"

Later<Answer<BattleRoyaleData>> askForRoyale() {
    struct BattleRoyaleSendContent {
        int userId = profile().UserId(), pairType = eBattleRoyale, skinId = profile().getSkinId();
        std::string nickName = profile().NickName();
        WIRE(userId, pairType, skinId, nickName)
    };
    const BattleRoyaleSendContent player;
    return ask<BattleRoyaleData>(HttpTask(NetConfig::HttpTaskType_BattleRoyale).repeatedly(), player);
}

/// A room may already be available at the first request.
static Routine gotoBattleRoyale() {
    /// Whoever goes elsewhere meanwhile, or gets no answer, leaves the queue: the others would wait for that hero.
    struct Place {
        bool isSettled = false;
        // Also runs when the routine is destroyed while it is suspended, which is how leaving
        // during a wait is noticed.
        ~Place() {
            if (!isSettled && NetManager::Instance()) ask(NetConfig::HttpTaskType_CancelBattleRoyale, OfPlayer());
        }
    } place;
    profile().setIsFirstGame();
    const auto queue = co_await askForRoyale();
    if (queue && queue->isWaiting())
        UIManager::CreateUI(UI_BattleRoyalePanel);
    else if (queue && queue->state == BattleRoyaleData::isReady)
        co_await BattleStartNet::Instance()->enter(queue.text, {.mode = eBattleRoyale, .arena = eHeigh});
    else
        tellPlayer("net_error_check_your_net"_tid);
    // Any answer settles the place, even a refusal. This comes after the wait for enter, so a
    // routine dropped while entering still sends the cancel.
    place.isSettled = queue.isAnswered();
}

static const Entrance royale{
    "BattleRoyale",
    {.needsName = true, .clicked = KqTK::TKE_1220_BATTEL_ACTIVITY_CLICK, .asksNetworkFirst = true},
    gotoBattleRoyale};

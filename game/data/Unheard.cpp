#include "game/data/Unheard.h"

#include "engine/store/Store.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/DiamondVideos.h"

template class Singleton<Unheard>;

static constexpr std::string_view unheard = "unheardMoney";  // 1: the server may have paid something
static NativeDataManager& saved() { return *NativeDataManager::Instance(); }

void Unheard::onCreate() {
    if (game().part<Store>().isBehind()) expect();
}

void Unheard::expect() {
    saved().save(unheard, 1);
    game().part<Store>().secure();
}

bool Unheard::isMissing() const { return saved().getIntValue(unheard, 0) != 0; }

void Unheard::settle(int coins) {
    saved().save(unheard, 0);
    if (coins > 0) found(coins);
}

/// The answer to a reward for a video holds both balances, and this one rewards with nothing. No server has to know
/// that, so only more than was known counts: a lower balance may mean that nobody has filled it in. Those of a newcomer
/// are not replaced by the profile, so they need not be asked for. Without any answer, the line may be dead, and the
/// profile will not get through either: then the next sync asks again.
Routine Unheard::fetch() {
    constexpr float patience = 4;  // a new connection over a slow line takes some seconds
    if (!isMissing() || profile().getIsFirstGame()) co_return;
    for (int tries = 3; tries > 0; --tries) {
        const VideoReward nothing;
        auto answer = ask<OperateBackData>(NetConfig::HttpTaskType_OperateDiamond, nothing);
        waitAtMost(patience, *this, answer);
        const auto reply = co_await answer;
        if (!reply.isAnswered()) continue;
        const OperateBackData there = reply.data.value_or(OperateBackData());
        const int diamonds = profile().diamondsThere(), coins = profile().coinsThere();
        profile().receiveDiamonds(std::max(there.diamond.value_or(0), diamonds) - diamonds);
        co_return settle(profile().receiveCoins(std::max(there.coin.value_or(0), coins) - coins));
    }
}

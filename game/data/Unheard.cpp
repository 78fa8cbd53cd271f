#include "game/data/Unheard.h"

#include "engine/store/Store.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/DiamondVideos.h"

template class Singleton<Unheard>;

static constexpr std::string_view unheard = "unheardMoney";  // if not 0: the price of what may be sold, and 1

void Unheard::onCreate() {
    if (game().part<Store>().isBehind()) expect();
}

void Unheard::expect(int price) {
    saved().save(unheard, price + 1);
    game().part<Store>().secure();
}

bool Unheard::isMissing() const { return saved().getIntValue(unheard, 0) != 0; }

void Unheard::settle(int coins) {
    saved().save(unheard, 0);
    if (coins > 0) found(coins);
}

/// No server has to tell its balances. One that is lower than a sale explains was not filled in. Whoever had less than
/// the price paid in the other money.
static std::optional<int> changeOf(int known, std::optional<int> now) {
    const int price = saved().getIntValue(unheard, 1) - 1;
    if (!now || *now < known - (price > known ? 0 : price)) return {};
    return *now - known;
}

/// The answer to a reward for a video holds both balances, and this one rewards with nothing. Those of a newcomer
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
        const OperateBackData there = balancesIn(reply.data.value_or(OperateBackData()), !reply);
        profile().receiveDiamonds(changeOf(profile().diamondsThere(), there.diamond).value_or(0));
        if (const auto coins = changeOf(profile().coinsThere(), there.coin)) settle(profile().receiveCoins(*coins));
        co_return;  // without coins, the answer to the profile tells
    }
}

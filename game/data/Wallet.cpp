#include "game/data/Wallet.h"

#include <cmath>
#include <limits>

#include "game/core/NativeDataManager.h"
#include "game/core/Utils.h"
#include "game/data/ActivityConstant.h"
#include "game/data/props/PropVarDataManger.h"

/// Limits a balance to the range from 0 to the largest int.
static int possible(std::int64_t money) {
    return static_cast<int>(std::clamp<std::int64_t>(money, 0, std::numeric_limits<int>::max()));
}

/// If this device has lost its latest changes, the server has usually heard of all that is left here. Only what its
/// next total holds beyond that is new.
void Wallet::loadMoney() {
    const bool isBehind = Game::current().part<Store>().isBehind();
    coins_.here = possible(saved().getCoinNum(0));
    coins_.there = isBehind ? coins_.here : saved().getCoinsThere(coins_.here);
    diamonds_.here = possible(saved().getDiamondNum(0));
    diamonds_.there = isBehind ? diamonds_.here : saved().getDiamondsThere(diamonds_.here);
    mirrorMoney();
}

void Wallet::convertOldMoney() {
    constexpr int isOld = 1, converted = 1, most = 2500;
    if (saved().getNewMoneySystem() != -1 || saved().getOldUserAcceptAward() != isOld) return;
    const int before = coins_.here;
    const auto now = std::min<std::int64_t>(std::llrint(static_cast<float>(before) / 100), most);
    Utils::saveLog("fist transform:  new gold " + std::to_string(now) + " old gold: " + std::to_string(before) +
                   " diamond: " + std::to_string(diamonds_.here));
    set(coins_, now);
    saved().setNewMoneySystem(converted);
}

// How money changes

int Wallet::set(Money& money, std::int64_t now) {
    const int before = std::exchange(money.here, possible(now));
    saved().saveCoinNum(coins_.here);
    saved().saveCoinsThere(coins_.there);
    saved().saveDiamondNum(diamonds_.here);
    saved().saveDiamondsThere(diamonds_.there);
    mirrorMoney();
    if (money.here != before) Game::current().part<Store>().secure();
    return money.here - before;
}

void Wallet::earn(Money& money, int earned) { set(money, std::int64_t{money.here} + std::max(earned, 0)); }
void Wallet::spend(Money& money, int price) { set(money, std::int64_t{money.here} - std::max(price, 0)); }

int Wallet::receive(Money& money, int paid) {
    money.there = possible(std::int64_t{money.there} + paid);
    return set(money, std::int64_t{money.here} + paid);
}

int Wallet::take(Money& money, int total) {
    if (total < 0) {
        Game::current().log().error("no total of money: " + std::to_string(total));
        total = money.there;
    }
    const std::int64_t own = std::int64_t{money.here} - std::exchange(money.there, total);
    return set(money, total + own);
}

/// Some servers take over the balance that they are sent, others keep their own. All of them keep that of a newcomer,
/// who may be an old player on a new phone. What was earned there meanwhile is told after the lessons.
int Wallet::agree(Money& money, int sent, std::optional<int> total, bool isNewcomer) {
    const int now = total.value_or(sent);
    const int unheard = now == sent || now < 0 ? 0 : now - money.there;
    if (now == sent || !isNewcomer) money.there = sent;
    take(money, now);
    return unheard;
}

void Wallet::mirrorMoney() const {
    PropVarDataManger::Instance()->PutPropItemData({ActivityConstant::PROP_COIN_ID, coins_.here});
    PropVarDataManger::Instance()->PutPropItemData({ActivityConstant::PROP_DIAMOND_ID, diamonds_.here});
}

std::string Wallet::moneyText() const {
    return "gold: " + std::to_string(coins_.here) + " diamond: " + std::to_string(diamonds_.here);
}

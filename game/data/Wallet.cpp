#include "game/data/Wallet.h"

#include <cmath>
#include <limits>

#include "game/core/NativeDataManager.h"
#include "game/core/Utils.h"
#include "game/core/text/Record.h"
#include "game/data/ActivityConstant.h"
#include "game/data/props/PropVarDataManger.h"

static NativeDataManager& saved() { return *NativeDataManager::Instance(); }

/// What has been earned or spent here that the server may have heard of: when the latest changes were lost, or when a
/// profile went out before it was known what the server had paid.
struct Unsure {
    int coins = 0, diamonds = 0;
    WIRE(coins, diamonds)
};
static constexpr std::string_view lostMoney = "lostMoney";     // empty: nothing was lost
static constexpr std::string_view regained = "regainedCoins";  // until a sync has told whose they are

/// Limits a balance to the range from 0 to the largest int.
static int possible(std::int64_t money) {
    return static_cast<int>(std::clamp<std::int64_t>(money, 0, std::numeric_limits<int>::max()));
}

void Wallet::loadMoney() {
    coins_.here = possible(saved().getCoinNum(0));
    coins_.there = saved().getCoinsThere(coins_.here);
    diamonds_.here = possible(saved().getDiamondNum(0));
    diamonds_.there = saved().getDiamondsThere(diamonds_.here);
    regainedCoins_ = saved().getIntValue(regained, 0);
    if (Game::current().part<Store>().isBehind()) moneyIsUnsure();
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

// The account sync

void Wallet::moneyIsTold() {
    for (Money* money : {&coins_, &diamonds_}) money->told = money->here;
    isDoubted_ = false;
    if (isMoneyLost()) moneyIsUnsure();
}

void Wallet::moneyIsKnown(std::optional<int> coins, std::optional<int> diamonds) {
    for (Money* money : {&coins_, &diamonds_}) money->there = std::exchange(money->told, {}).value_or(money->there);
    foundCoins_ = take(coins_, coins.value_or(coins_.there)) + std::exchange(regainedCoins_, 0);
    saved().save(regained, regainedCoins_);
    take(diamonds_, diamonds.value_or(diamonds_.there));
    saved().save(lostMoney, "");
}

bool Wallet::isMoneyTold() const {
    return !isMoneyDoubted() && coins_.here == coins_.there && diamonds_.here == diamonds_.there;
}

/// Saved, as the game may be killed before the answer comes.
void Wallet::moneyIsAwaited(bool isAwaited) {
    saved().save(lostMoney, isAwaited ? record::encode(Unsure()) : "");
    if (isAwaited) Game::current().part<Store>().secure();
}

void Wallet::moneyIsUnsure() const {
    saved().save(lostMoney, record::encode(Unsure{coins_.here - coins_.there, diamonds_.here - diamonds_.there}));
}

bool Wallet::isMoneyLost() const { return !saved().getStringValue(lostMoney, "").empty(); }

void Wallet::moneyIsFound(std::optional<int> coins, std::optional<int> diamonds) {
    const auto unsure = record::decode<Unsure>(saved().getStringValue(lostMoney, "")).value_or(Unsure());
    regainedCoins_ += find(coins_, coins, unsure.coins);
    saved().save(regained, regainedCoins_);
    find(diamonds_, diamonds, unsure.diamonds);
    saved().save(lostMoney, "");
}

/// If the server still has the balance that is known here, it has heard of nothing else. Returns how much was added. A
/// lower total takes nothing: it may only mean that nobody filled it in.
int Wallet::find(Money& money, std::optional<int> total, int unsure) {
    if (!total || *total == money.there) return 0;
    return receive(money, possible(std::int64_t{*total} - money.there - unsure));
}

void Wallet::mirrorMoney() const {
    PropVarDataManger::Instance()->PutPropItemData({ActivityConstant::PROP_COIN_ID, coins_.here});
    PropVarDataManger::Instance()->PutPropItemData({ActivityConstant::PROP_DIAMOND_ID, diamonds_.here});
}

std::string Wallet::moneyText() const {
    return "gold: " + std::to_string(coins_.here) + " diamond: " + std::to_string(diamonds_.here);
}

#include "game/data/Wallet.h"

#include <cmath>
#include <limits>

#include "game/core/NativeDataManager.h"
#include "game/core/Utils.h"
#include "game/data/ActivityConstant.h"
#include "game/data/PropVarDataManger.h"

static NativeDataManager& saved() { return *NativeDataManager::Instance(); }

/// Whether the server does not know all that was earned and spent here.
static constexpr std::string_view untold = "moneyUntold";

/// Nobody has less than nothing, nor more than a whole number holds.
static int together(std::int64_t one, std::int64_t other) {
    return static_cast<int>(std::clamp<std::int64_t>(one + other, 0, std::numeric_limits<int>::max()));
}

/// No server holds less than nothing for a player: such a total is a fault, and changes nothing.
static bool isTotal(int total) {
    if (total < 0) Game::current().log().error("no total of money: " + std::to_string(total));
    return total >= 0;
}

void Wallet::loadMoney() {
    m_nCoinNum_ = saved().getCoinNum(0);
    m_nDiamondNum_ = saved().getDiamondNum(0);
    isDoubted_ = saved().getBoolValue(untold, false);
}

void Wallet::keepDoubt() {
    const bool isUntold = !isMoneyTold();
    if (saved().getBoolValue(untold, false) != isUntold) saved().save(untold, isUntold);
}

void Wallet::convertOldMoney() {
    constexpr int isOld = 1, converted = 1, most = 2500;
    if (saved().getNewMoneySystem() != -1 || saved().getOldUserAcceptAward() != isOld) return;
    const int before = std::exchange(
        m_nCoinNum_, static_cast<int>(std::min(std::nearbyint(static_cast<float>(m_nCoinNum_) / 100), float{most})));
    Utils::saveLog("fist transform:  new gold " + std::to_string(m_nCoinNum_) + " old gold: " + std::to_string(before) +
                   " diamond: " + std::to_string(m_nDiamondNum_));
    saved().saveCoinNum(m_nCoinNum_);
    saved().setNewMoneySystem(converted);
}

void Wallet::setCoinNum(int coins) {
    m_nCoinNum_ = coins;
    saved().saveCoinNum(coins);
    PropVarDataManger::Instance()->PutPropItemData({ActivityConstant::PROP_COIN_ID, coins});
}

void Wallet::addCoin(int nAdd) {
    const int earned = std::max(nAdd, 0);
    ownCoins_.sum += earned;
    setCoinNum(together(m_nCoinNum_, earned));
    keepDoubt();
}

void Wallet::costCoin(int nCost) {
    const int spent = std::clamp(nCost, 0, std::max(m_nCoinNum_, 0));
    ownCoins_.sum -= spent;
    setCoinNum(m_nCoinNum_ - spent);
    keepDoubt();
}

int Wallet::receiveCoins(int paid) {
    const int before = m_nCoinNum_;
    setCoinNum(together(before, paid));
    return m_nCoinNum_ - before;
}

int Wallet::takeCoins(int total) {
    const int before = m_nCoinNum_;
    if (isTotal(total)) setCoinNum(together(total, ownCoins_.sum));
    return m_nCoinNum_ - before;
}

void Wallet::setDiamondNum(int diamonds) {
    m_nDiamondNum_ = diamonds;
    saved().saveDiamondNum(diamonds);
    PropVarDataManger::Instance()->PutPropItemData({ActivityConstant::PROP_DIAMOND_ID, diamonds});
}

void Wallet::addDiamonds(int diamonds) {
    const int before = m_nDiamondNum_;
    setDiamondNum(together(before, diamonds));
    ownDiamonds_.sum += m_nDiamondNum_ - before;
    keepDoubt();
}

int Wallet::receiveDiamonds(int paid) {
    const int before = m_nDiamondNum_;
    setDiamondNum(together(before, paid));
    return m_nDiamondNum_ - before;
}

int Wallet::takeDiamonds(int total) {
    const int before = m_nDiamondNum_;
    if (isTotal(total)) setDiamondNum(together(total, ownDiamonds_.sum));
    return m_nDiamondNum_ - before;
}

void Wallet::moneyIsTold() {
    for (Own* own : {&ownCoins_, &ownDiamonds_}) own->told = own->sum;
    isDoubted_ = true;
    keepDoubt();
}

void Wallet::moneyIsKnown() {
    for (Own* own : {&ownCoins_, &ownDiamonds_}) own->sum -= std::exchange(own->told, 0);
    isDoubted_ = false;
    keepDoubt();
}

void Wallet::mirrorMoney() {
    setCoinNum(m_nCoinNum_);
    setDiamondNum(m_nDiamondNum_);
}

std::string Wallet::moneyText() const {
    return "gold: " + std::to_string(m_nCoinNum_) + " diamond: " + std::to_string(m_nDiamondNum_);
}

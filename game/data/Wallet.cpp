#include "game/data/Wallet.h"

#include <cmath>

#include "game/core/NativeDataManager.h"
#include "game/core/Utils.h"
#include "game/data/PropVarDataManger.h"
#include "game/data/live/ActivityConstant.h"

static NativeDataManager& saved() { return *NativeDataManager::Instance(); }

void Wallet::loadMoney() {
    m_nCoinNum_ = saved().getCoinNum(0);
    m_nDiamondNum_ = saved().getDiamondNum(0);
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

void Wallet::addCoin(int nAdd) { setCoinNum(m_nCoinNum_ + std::max(nAdd, 0)); }
void Wallet::costCoin(int nCost) { setCoinNum(std::max(m_nCoinNum_ - std::max(nCost, 0), 0)); }

void Wallet::setDiamondNum(int diamonds) {
    m_nDiamondNum_ = diamonds;
    saved().saveDiamondNum(diamonds);
    PropVarDataManger::Instance()->PutPropItemData({ActivityConstant::PROP_DIAMOND_ID, diamonds});
}

void Wallet::mirrorMoney() {
    setCoinNum(m_nCoinNum_);
    setDiamondNum(m_nDiamondNum_);
}

std::string Wallet::moneyText() const {
    return "gold: " + std::to_string(m_nCoinNum_) + " diamond: " + std::to_string(m_nDiamondNum_);
}

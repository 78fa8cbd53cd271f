#include "game/data/UserDataManager.h"

#include <cmath>

#include "game/core/EventDispatcher.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Utils.h"
#include "game/data/ConditionManager.h"
#include "game/data/LoadSkill.h"
#include "game/data/PropVarDataManger.h"
#include "game/data/SkillTables.h"
#include "game/liveops/ActivityConstant.h"
#include "game/net/TempNetData.h"
#include "game/platform/GamePurchaseManager.h"

namespace {

NativeDataManager& saved() { return *NativeDataManager::Instance(); }

std::string lockKey(int skinId) { return "skinIdlock" + std::to_string(skinId); }

}  // namespace

void UserDataManager::onCreate() {
    GamePurchaseManager::shared().paid.add(*this, &UserDataManager::setDiamondNum);
}

void UserDataManager::OnStart() {
    trace("-1,");
    if (Player::shared().id != -1 && Player::shared().id != 0) TempNetData::Instance()->setUserId(Player::shared().id);
    load();
    greetOldUser();
    trace("-6,");
    convertOldMoney();
    localSyncDataIng = true;
    trace("0init,");
    Utils::saveLog("init:   " + moneyText());
    checkAccountSync();
}

void UserDataManager::load() {
    m_strNickName_ = saved().getNickName("");
    m_nCurSkinId_ = saved().getSkinId(1);
    m_nResSkinId_ = saved().getResSkinId(1);
    trace("-2,");
    m_nCoinNum_ = saved().getCoinNum(0);
    m_nDiamondNum_ = saved().getDiamondNum(0);
    Player::shared().isFirstGame = saved().getIsNewUser();
    const int arena = saved().getArenaType(eLow);
    m_emArenaType_ = arena >= eNormal && arena < eALL ? static_cast<EArenaType>(arena) : eLow;
    m_nOffLineBestScore_ = saved().getOfflineBestScore();
    m_nOnLineBestScore_ = saved().getOnlineBestScore();
    m_nBestScore_ = saved().getBestScore(0);
    m_nFinalScore_ = saved().getFinalScore();
    setUnlockSkinId(1, true);  // the first hero is everyone's
    trace("-3,");
    m_arenaData_ = GetArenaData();
}

/// An old user is one who had played before this version; those have some rewards of their own.
void UserDataManager::greetOldUser() {
    constexpr int isOld = 1, lastMarquee = 10;
    if (saved().getOldUserAcceptAward() == -1) saved().setOldUserAcceptAward(Player::shared().isFirstGame ? 0 : isOld);
    trace("-4,");
    const bool old = saved().getOldUserAcceptAward() == isOld;
    if (old) saved().setOldUserGameNum(saved().getOldUserGameNum() + 1);
    trace("-5,");
    if (old && saved().getGoldMarqueeCount() <= lastMarquee)
        saved().setGoldMarqueeCount(saved().getGoldMarqueeCount() + 1);
}

/// Coins were once worth a hundredth.
void UserDataManager::convertOldMoney() {
    constexpr int converted = 1, most = 2500;
    if (saved().getNewMoneySystem() != -1 || saved().getOldUserAcceptAward() != 1) return;
    const int before = std::exchange(
        m_nCoinNum_, static_cast<int>(std::min(std::nearbyint(static_cast<float>(m_nCoinNum_) / 100), float{most})));
    Utils::saveLog("fist transform:  new gold " + std::to_string(m_nCoinNum_) + " old gold: " + std::to_string(before) +
                   " diamond: " + std::to_string(m_nDiamondNum_));
    saved().saveCoinNum(m_nCoinNum_);
    saved().setNewMoneySystem(converted);
}

void UserDataManager::setUserId(int id) {
    Player::shared().id = id;
    saved().saveUserId(id);
}

void UserDataManager::setNickName(std::string_view name) {
    m_strNickName_ = name;
    saved().saveNickName(name);
}

void UserDataManager::setIsFirstGame() {
    Player::shared().isFirstGame = false;
    saved().saveNewUser(false);
}

void UserDataManager::setCoinNum(int coins) {
    m_nCoinNum_ = coins;
    saved().saveCoinNum(coins);
    PropVarDataManger::Instance()->PutPropItemData({ActivityConstant::PROP_COIN_ID, coins});
}

void UserDataManager::addCoin(int nAdd) { setCoinNum(m_nCoinNum_ + std::max(nAdd, 0)); }
void UserDataManager::costCoin(int nCost) { setCoinNum(std::max(m_nCoinNum_ - std::max(nCost, 0), 0)); }

void UserDataManager::setDiamondNum(int diamonds) {
    m_nDiamondNum_ = diamonds;
    saved().saveDiamondNum(diamonds);
    PropVarDataManger::Instance()->PutPropItemData({ActivityConstant::PROP_DIAMOND_ID, diamonds});
}

void UserDataManager::mirrorMoney() {
    setCoinNum(m_nCoinNum_);
    setDiamondNum(m_nDiamondNum_);
}

std::string UserDataManager::moneyText() const {
    return "gold: " + std::to_string(m_nCoinNum_) + " diamond: " + std::to_string(m_nDiamondNum_);
}

void UserDataManager::setSkinId(int skinId) {
    m_nCurSkinId_ = skinId;
    saved().saveSkinId(skinId);
}

void UserDataManager::SetSkinResID(int id) {
    if (id == m_nResSkinId_) return;
    m_nResSkinId_ = id;
    saved().saveResSkinId(id);
}

bool UserDataManager::getIsUnlockSkinId(int skinId) const {
    constexpr int forCoins = 1;
    const SkinItemConfig* skin = GetNewCardIsOpen() ? LoadSkill::getSkinItemConfigOfKey(skinId) : nullptr;
    return (skin && skin->buy == forCoins) || getIsUnlockSkinIdNeedLogic(skinId);
}

bool UserDataManager::getIsUnlockSkinIdNeedLogic(int skinId) const {
    return saved().getSkinUnlock(lockKey(skinId), false);
}

void UserDataManager::setUnlockSkinId(int skinId, bool isUnlock) { saved().saveSkinState(lockKey(skinId), isUnlock); }

void UserDataManager::clearSkinData() {
    setSkinId(1);
    for (const int id : ConditionManager::Instance()->getSkinsIdsList()) setUnlockSkinId(id, false);
}

void UserDataManager::setArenaType(EArenaType type) {
    m_emArenaType_ = type;
    saved().saveArenaType(type);
}

void UserDataManager::SaveArenaData() { saved().saveArenaData(record::encode(m_arenaData_)); }

UserArenaData UserDataManager::GetArenaData() {
    const std::string stored = saved().getArenaData("");
    if (!stored.empty()) return UserArenaData::parse(stored);
    m_arenaData_ = UserArenaData();
    SaveArenaData();
    return m_arenaData_;
}

void UserDataManager::clearArenaData() {
    m_arenaData_.arenaList.assign(UserArenaData::MAXARENANUMBER, {});
    m_arenaData_.heighFirstUnlock = 0;
    saved().saveArenaData("");
}

void UserDataManager::setArenaUnlock(EArenaType type) {
    if (type == eHeigh && !getArenaUnlock(type)) m_arenaData_.heighFirstUnlock = 1;
    m_arenaData_.arenaList.at(type).unlock = true;
    SaveArenaData();
}

void UserDataManager::setArenaHeighFirstUnlock() {
    ++m_arenaData_.heighFirstUnlock;
    SaveArenaData();
}

UserArenaOne& UserDataManager::createArenaData(int index, const ServerUserArenaItemData& item) {
    UserArenaOne& own = m_arenaData_.arenaList.at(index);
    own.unlock = item.unlock != 0;
    own.maxonlineScore = item.maxonlineScore;
    own.killonline = item.killonline;
    own.killonlineover = item.killonlineover;
    own.maxHPonline = item.maxHPonline;
    own.maxofflineScore = std::max(own.maxofflineScore, item.maxofflineScore);
    own.killoffline = std::max(own.killoffline, item.killoffline);
    own.killofflineover = std::max(own.killofflineover, item.killofflineover);
    own.maxHPoffline = std::max(own.maxHPoffline, item.maxHPoffline);
    own.gameNumber = std::max(own.gameNumber, item.gameNumber);
    return own;
}

void UserDataManager::setBestScore(int score) {
    if (score <= m_nBestScore_) return;
    m_nBestScore_ = score;
    saved().saveBestScore(score);
}

void UserDataManager::setAIBestScore(int score) {
    if (score <= m_nOffLineBestScore_) return;
    m_nOffLineBestScore_ = score;
    saved().saveOfflineBestScore(score);
}

int UserDataManager::getBattleBestScore() const { return saved().getOnlineBestScore(); }

void UserDataManager::setBattleBestScore(int score) {
    if (score <= m_nOnLineBestScore_) return;
    m_nOnLineBestScore_ = score;
    saved().saveOnlineBestScore(score);
}

void UserDataManager::setFinalScore(int score) {
    m_nFinalScore_ = score;
    saved().setFinalScore(score);
}

bool UserDataManager::getIsCollect(int index) const {
    return saved().getBoolValue("pokedex" + std::to_string(index), false);
}

void UserDataManager::setNewCollect(int index) {
    if (getIsCollect(index)) return;
    saved().save("pokedex" + std::to_string(index), true);
    addCollectNumber();
}

int UserDataManager::getCollectNumber() const { return saved().getIntValue("collectNumber", 0); }
void UserDataManager::addCollectNumber() { saved().save("collectNumber", getCollectNumber() + 1); }

int UserDataManager::getCollectPercent() const {
    const int all = static_cast<int>(SkillTables::shared().m_skillContent.size());
    int seen = 0;
    for (int index = 1; index <= all; ++index) seen += getIsCollect(index);
    return all == 0 ? 0 : seen * 100 / all;
}

void UserDataManager::setHasFirstCharge(bool used) {
    m_bHasFirstCharge_ = used;
    EventDispatcher::shared().InvokeEvent(eEventUpdateFirstChargeState);
}

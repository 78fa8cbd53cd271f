/*
 * Restores the player's profile at the start and keeps its smaller values: id, name, tutorial
 * flag, video multiplier and first purchase. OnStart reads everything saved before it lets the
 * account sync begin, so the sync meets a filled profile. The setters save at once, except that
 * the first purchase stays in memory.
 */
#include "game/data/UserDataManager.h"

#include "game/core/EventDispatcher.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Notices.h"
#include "game/core/SingletonMade.h"
#include "game/core/Utils.h"
#include "game/data/props/Goods.h"
#include "game/data/sync/AccountSync.h"
#include "game/net/online/Identity.h"
#include "game/platform/GamePurchaseManager.h"

template class Singleton<UserDataManager>;

void UserDataManager::onCreate() { GamePurchaseManager::shared().paid.add(*this, &Goods::deliver); }

// The order matters: greetOldUser needs the tutorial flag, and convertOldMoney needs both the
// loaded coins and the mark that greetOldUser saves.
void UserDataManager::OnStart() {
    AccountSync::trace("-1,");
    m_strNickName_ = saved().getNickName("");
    loadHeroes();
    AccountSync::trace("-2,");
    loadMoney();
    Player::shared().isFirstGame = saved().getIsNewUser();
    AccountSync::trace("-3,");
    loadRecords();
    greetOldUser();
    AccountSync::trace("-6,");
    convertOldMoney();
    AccountSync::trace("0init,");
    Utils::saveLog("init:   " + moneyText());
    AccountSync::Instance()->begin();
    every(1, 1, &UserDataManager::watchStore);
}

/// Warns the player when the device begins to save nothing.
void UserDataManager::watchStore() {
    const bool isFailing = game().part<Store>().isFailing();
    // One warning for each spell of failing; after a recovery the next failure warns again.
    if (isFailing && !isWarned_) tellPlayer("storage_full"_tid);
    isWarned_ = isFailing;
}

/// An old user is one who had played before this version; old users get some extra rewards.
void UserDataManager::greetOldUser() {
    constexpr int isOld = 1, lastMarquee = 10;
    // Decided once, while −1 is stored. Deciding again later would turn a new player into an old
    // one as soon as the tutorial is played.
    if (saved().getOldUserAcceptAward() == -1) saved().setOldUserAcceptAward(Player::shared().isFirstGame ? 0 : isOld);
    AccountSync::trace("-4,");
    const bool old = saved().getOldUserAcceptAward() == isOld;
    if (old) saved().setOldUserGameNum(saved().getOldUserGameNum() + 1);
    AccountSync::trace("-5,");
    // A count of 10 still passes and becomes 11, where it stays.
    if (old && saved().getGoldMarqueeCount() <= lastMarquee)
        saved().setGoldMarqueeCount(saved().getGoldMarqueeCount() + 1);
}

void UserDataManager::setUserId(int id) {
    Player::shared().id = id;
    saved().saveUserId(id);
    // Zero and negative ids are saved but not passed on as an identity.
    if (id > 0) Identity::now().setUserId(id);
}

void UserDataManager::setNickName(std::string_view name) {
    m_strNickName_ = name;
    saved().saveNickName(name);
}

void UserDataManager::setIsFirstGame() {
    Player::shared().isFirstGame = false;
    saved().saveNewUser(false);
}

static constexpr std::string_view videoMultiple = "settlementCoinMultiple";
int UserDataManager::videoGetCoinMultiple() const { return saved().getIntValue(videoMultiple, 3); }
void UserDataManager::setVideoGetCoinMultiple(int multiple) { saved().save(videoMultiple, multiple); }

void UserDataManager::setHasFirstCharge(bool used) {
    m_bHasFirstCharge_ = used;
    EventDispatcher::shared().InvokeEvent(eEventUpdateFirstChargeState);
}

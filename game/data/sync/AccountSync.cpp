#include "game/data/sync/AccountSync.h"

#include <fmt/format.h>
#include <algorithm>

#include "engine/widget/Touches.h"
#include "game/core/Day.h"
#include "game/core/EventDispatcher.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/core/Utils.h"
#include "game/core/debug/Debugger.h"
#include "game/data/AtSync.h"
#include "game/data/GameConfig.h"
#include "game/data/Unheard.h"
#include "game/data/UserDataManager.h"
#include "game/data/sync/Patience.h"
#include "game/data/sync/ProfileSync.h"
#include "game/data/sync/UserDataContent.h"
#include "game/data/sync/registerPlayer.h"
#include "game/net/Ask.h"
#include "game/net/online/Identity.h"
#include "game/net/online/Whereabouts.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/KqOptimization.h"
#include "game/platform/KqTK.h"
#include "game/platform/KqTimeManage.h"
#include "game/platform/channels/KqCdnManager.h"

template class Singleton<AccountSync>;

namespace {
// Names of stopwatches
constexpr const char *registerWatch = "HttpTaskType_REGISTER", *configWatch = "HttpTaskType_Config",
                     *syncWatch = "HttpTaskType_SyncData";
KqTimeManage& watches() { return *KqTimeManage::Instance(); }
void raise(EventNameList event) { EventDispatcher::shared().InvokeEvent(event); }
}  // namespace

/// The server's answers hold for a day. Besides, it may have been silent at the start.
void AccountSync::onCreate() {
    Day::Instance()->begun.add(*this, &AccountSync::beginDay);
    game().part<Touches>().touched.add(*this, &AccountSync::hurry);
    every(1, 1, &AccountSync::catchUp);
}

/// At midnight not everybody asks in the same second. A player who comes back in the morning sees the new day at once.
void AccountSync::beginDay() {
    constexpr int soonest = 20, latest = 300;  // seconds
    outdatedAt_ = game().clock().unixSeconds() - Day::Instance()->age() + Patience::chance(soonest, latest);
}

/// Who touches the game does not wait that long, since whatever opens now may depend on the day.
void AccountSync::hurry() {
    if (outdatedAt_ == never) return;
    outdatedAt_ = 0;
    catchUp();
}

/// Syncs in the lobby when something there may be out of date, or when any answer has said that the server does not
/// know the player. Online matches begin with a sync of their own.
void AccountSync::catchUp() {
    const Whereabouts& player = Whereabouts::now();
    const bool isInLobby = player.gameState == E_Game_In_Start && !player.isInGame;
    const bool isDue = isOutdated() || Player::shared().id == -1;
    if (!isDue || !isInLobby || m_emUserSynchroizedType_ == SynchronizedIng) return;
    if (Patience::isBack() && DeviceHelper::isNetworkReady()) checkAccountSync();
}

void AccountSync::trace(std::string_view mark) {
    constexpr std::size_t most = 2048;  // it becomes a part of an address, and servers refuse long ones
    std::string& log = Identity::now().loginLogStr;
    log += mark;
    if (log.size() > most) log.erase(0, log.size() - most);
}

void AccountSync::setUserSynchroizedType(UserSynchroizedType type) {
    m_emUserSynchroizedType_ = type;
    raise(eEventUpdateBattleRoyaleState);
}

void AccountSync::tell(int result) {
    if (const auto handler = std::exchange(syncCallbacks_, nullptr)) handler(result);
}

void AccountSync::fail(int result, std::string_view mark) {
    outdatedAt_ = 0;
    Patience::lose();
    trace(mark);
    tell(result);
    localSyncDataIng = false;
    m_emUserSynchroizedType_ = NoSynchronized;
    MoneyTalk::Instance()->giveUp();
    if (Player::shared().isFirstGame) raise(eEventStartGuide);
}

/// Called when the server hangs. Its answer still counts if it comes later.
void AccountSync::loseHope() {
    if (m_emUserSynchroizedType_ == SynchronizedIng) fail(unreachable, "9toolong,");
}

void AccountSync::begin() {
    localSyncDataIng = true;
    checkAccountSync();
}

void AccountSync::checkAccountSync(SyncDataEventHandler handler) {
    m_emUserSynchroizedType_ = SynchronizedIng;
    if (handler) syncCallbacks_ = std::move(handler);
    trace("1checkAccountSync,");
    cancel(&AccountSync::loseHope);
    after(longestWait, &AccountSync::loseHope);
    run(chain());
}

void AccountSync::introduce() {
    if (Player::shared().id == -1 && m_emUserSynchroizedType_ != SynchronizedIng) checkAccountSync();
}

Routine AccountSync::chain() {
    bool isRegistered = Player::shared().id != -1 && saved().getRegisterFlag();
    if (!isRegistered) co_await registerDevice(isRegistered);
    if (!isRegistered) co_return ended();
    KqCdnManager& switches = *KqCdnManager::Instance();
    if (switches.canCdnLofic()) co_await switches.getWWWCdnData();
    loadConfig();
    if (!KqCdnConfig::canProtocol63OverSend40()) syncUserData();
}

Routine AccountSync::registerDevice(bool& isRegistered) {
    trace("2register,");
    watches().addStartTime(KqTimeManage::START_GAME_CONSUME_TIME);
    watches().addStartTime(registerWatch);
    const auto reply = co_await registerAs(saved().getNickName(""));
    watches().LogDiffTimeStr("register", registerWatch, true);
    if (reply.code == ReplyHead::lost) co_return fail(unreachable, "3registerfalse,");
    if (reply.data.value_or(0) <= 0) co_return fail(refused, "4registerdataerror,");

    profile().setUserId(*reply.data);
    saved().setRegisterFlag();
    trace("3.1registerOK,");
    KqTK::TKEventOfValue(KqTK::TK_TIME_CONSUME_PROTOCOL10, std::to_string(watches().getDiffSeconds(registerWatch)));
    if (!std::exchange(isShopOpen_, true)) DeviceHelper::QvnInitPurchase();
    isRegistered = true;
}

void AccountSync::loadConfig() {
    if (KqDebug::shared().LOGIC_NOT_SEND_63) syncUserData();
    const bool mayAsk = KqOptimization::IsSendProtocol63() && KqDebug::shared().kq_test_loadConfig;
    if (mayAsk && !GameConfig::isFresh()) {
        GameConfig::clean();
        run(askConfig());
        return;
    }
    if (KqCdnConfig::canProtocol63OverSend40()) {  // otherwise the sync is not waiting for the configuration
        if (mayAsk) KqTK::TKEvent(KqTK::TK_CDN_NOT_SEND_63);
        syncUserData();
    }
    if (mayAsk) GameConfig::reload();
}

Routine AccountSync::askConfig() {
    struct Known {
        int userId;
        int version = 25;  // the version of the skills that this client knows
        int isDomestic = 0;
        WIRE(userId, version, isDomestic)
    };
    watches().addStartTime(configWatch);
    send63_ = true;
    const auto reply =
        co_await ask<record::Unread>(NetConfig::HttpTaskType_Config, Known{.userId = Player::shared().id});
    watches().LogDiffTimeStr("config", configWatch, true);
    if (KqCdnConfig::canProtocol63OverSend40()) syncUserData();
    KqOptimization::setGameConfigDay();
    GameConfig::take(reply);
}

void AccountSync::syncUserData() {
    MoneyTalk::Instance()->tellProfile();
    MoneyTalk::Instance()->onFrame();  // at once, if nobody else talks
}

/// Reports how long the game took to start, and whether it requested the configuration.
static void reportStartTime(bool askedForConfig) {
    watches().setEndTime(KqTimeManage::START_GAME_CONSUME_TIME);
    KqTK::TKEventOfValue(fmt::format("{}{}", KqTK::TK_TIME_CONSUME_START_GAME, askedForConfig ? "_+63" : "_-63"),
                         std::to_string(watches().getDiffSeconds(KqTimeManage::START_GAME_CONSUME_TIME)));
}

/// The turn lasts until everybody has heard of the answer: it says nothing about what goes out after that.
Routine AccountSync::exchangeProfile(MoneyTalk::Turn) {
    if (!KqDebug::shared().kq_test_protocol_SyncData) co_return;
    if (isOutdated()) outdatedAt_ = never;
    co_await Unheard::Instance()->fetch();
    const SendUserDataContent sent = ProfileSync::createUserData();
    Utils::saveLog("syncDataBefore:   " + profile().moneyText());
    trace("5syncUserData,");
    watches().addStartTime(syncWatch);
    const auto reply = co_await ask<record::Unread>(NetConfig::HttpTaskType_SyncData, sent);
    watches().setEndTime(syncWatch);
    reportStartTime(send63_);

    std::string outcome = "  serverResponseOK ";
    if (reply && ProfileSync::syncDataToLoacl(*reply, sent)) {
        tell(synced);
        setUserSynchroizedType(SynchronizedFinish);
        saved().saveSyncDataSucceed(1);
        trace("7syncUserDataOK,");
        AtSync::handOn(*reply->object, SyncStep::giftBoxes, SyncStep::adFree);
    } else if (reply.code == ReplyHead::lost) {
        fail(unreachable, "6syncUserDatafail,");
        outcome = "net fail";
    } else {
        constexpr std::array unknownPlayer{-101, -22, -13, 203};
        const bool isUnknown = std::ranges::find(unknownPlayer, reply.code) != unknownPlayer.end();
        if (isUnknown) profile().setUserId(-1);  // the next sync registers anew
        const std::string code = std::to_string(reply.isAnswered() ? reply.code : -1);
        fail(refused, "8syncUserDatadataerror," + code);
        outcome = " errorCode " + code;
    }
    Utils::saveLog("syncData:   serverResponse " + outcome);
    localSyncDataIng = false;
    ended();
}

namespace {
/// The tutorial may have been played on another device.
struct Tutorial {
    std::optional<int> isNewUser = 0;  // not 0: it was played
    WIRE(isNewUser)
};

void takeTutorial(const Tutorial& reply) {
    if (reply.isNewUser.value_or(0) != 0) return profile().setIsFirstGame();
    if (!Player::shared().isFirstGame) return;
    AccountSync::Instance()->isNewPlayer = true;
    raise(eEventStartGuide);
}

const AtSync tutorial{SyncStep::tutorial, takeTutorial};
}  // namespace

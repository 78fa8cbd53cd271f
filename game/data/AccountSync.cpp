/*
 * Takes a player from program start to a synchronized account: registration if needed, then the
 * switch file, the configuration and the user data. `checkAccountSync` stores the handler and
 * either registers the device or goes straight on to `loadConfigLogicNew`, where a successful
 * registration also continues. After the switch file, `loadConfig` uses the saved configuration or
 * asks the server, and both ways can end in `apply`, which hands the values to the skills, ads and
 * network data. `KqCdnConfig::canProtocol63OverSend40` decides whether the user data is requested
 * after the configuration is settled or without waiting for it.
 */
#include "game/data/AccountSync.h"

#include "game/core/Debugger.h"
#include "game/core/EventDispatcher.h"
#include "game/core/JsonCheck.h"
#include "game/core/NativeDataManager.h"
#include "game/data/GameConfigRecords.h"
#include "game/data/LoadSkill.h"
#include "game/data/SkillTables.h"
#include "game/data/UserDataManager.h"
#include "game/net/Ask.h"
#include "game/net/TempNetData.h"
#include "game/platform/AdsManager.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/KqCdnManager.h"
#include "game/platform/KqOptimization.h"
#include "game/platform/KqTK.h"
#include "game/platform/KqTimeManage.h"

namespace {
// Each name identifies one stopwatch, so starting and reading it must use the same constant.
constexpr const char *registerWatch = "HttpTaskType_REGISTER", *configWatch = "HttpTaskType_Config";

NativeDataManager& saved() { return *NativeDataManager::Instance(); }

using ConfigReply = record::InParts<GameConfigRecvData>;

/// The configuration in a reply, or none.
std::optional<GameConfigRecvData> configIn(const Answer<ConfigReply>& reply) {
    if (!reply) return std::nullopt;
    // A member of the wrong type is only logged; it keeps its default and the rest of the
    // configuration is still used.
    for (const auto name : reply->missed.unfit) Debugger::LogError("configuration: unusable " + std::string(name));
    return reply->value;
}

// Wraps the saved text as an answer, so that `configIn` treats it like a reply from the server.
Answer<ConfigReply> savedConfig() { return Answer<ConfigReply>(saved().getGameConfig()); }

/// Whether the saved configuration will do, as the switch file says.
bool isConfigFresh() {
    const KqCdnManager& switches = *KqCdnManager::Instance();
    if (!switches.canCdnLofic()) return false;
    switch (switches.getCdnData().protocol_63_read_type) {
        case KqCdnConfig::PROTOCOL_63_READ_TYPE_EVERY_DAY_ONE:
            return KqOptimization::isCurDayLogic();
        case KqCdnConfig::PROTOCOL_63_READ_TYPE_CDN:
            // Saved version 7 will do if the switch file says 7, but not if it says 8.
            return saved().getGameConfigVersion() >= switches.getCdnData().protocol_63_version;
        default:
            return false;
    }
}
}  // namespace

// The marks add up in one string, which shows how far the login came.
void AccountSync::trace(std::string_view mark) { TempNetData::Instance()->loginLogStr += mark; }

void AccountSync::setUserSynchroizedType(UserSynchroizedType type) {
    m_emUserSynchroizedType_ = type;
    EventDispatcher::shared().InvokeEvent(eEventUpdateBattleRoyaleState);
}

void AccountSync::tell(int result) {
    // The handler is removed before it is called. It therefore runs once, and one that is stored
    // during the call is not wiped.
    if (const auto handler = std::exchange(syncCallbacks_, nullptr)) handler(result);
}

// The handler is called before the state is reset, so it still sees the state in which the step
// failed.
void AccountSync::fail(int result, std::string_view mark) {
    trace(mark);
    tell(result);
    localSyncDataIng = false;
    m_emUserSynchroizedType_ = NoSynchronized;
    if (UserDataManager::Instance()->getIsFirstGame()) EventDispatcher::shared().InvokeEvent(eEventStartGuide);
}

void AccountSync::checkAccountSync(SyncDataEventHandler handler) {
    m_emUserSynchroizedType_ = SynchronizedIng;
    // Without a new handler, one that is still waiting stays and will be told the result.
    if (handler) syncCallbacks_ = std::move(handler);
    trace("1checkAccountSync,");
    // Registration is skipped only if there is a user number and the flag from an earlier success;
    // -1 stands for no number.
    if (UserDataManager::Instance()->UserId() != -1 && saved().getRegisterFlag())
        loadConfigLogicNew();
    else
        UserDataManager::Instance()->run(registerDevice());
}

Routine AccountSync::registerDevice() {
    struct Device {
        int userId;
        std::string hardid, oldHardid, nickName;
        // These field names become the keys of the request, so renaming a field changes what the
        // server receives.
        WIRE(userId, hardid, oldHardid, nickName)
    };
    const Device device{UserDataManager::Instance()->UserId(), DeviceHelper::getDeviceId(),
                        DeviceHelper::getUniqueIdentifier(), saved().getNickName("")};
    trace("2register,");
    KqTimeManage::Instance()->addStartTime(KqTimeManage::START_GAME_CONSUME_TIME);
    KqTimeManage::Instance()->addStartTime(registerWatch);
    const auto reply = co_await ask<int>(NetConfig::HttpTaskType_REGISTER, device);
    KqTimeManage::Instance()->LogDiffTimeStr("register", registerWatch, true);
    // A lost reply is told apart from one that arrived without a usable user number: the handler
    // gets `unreachable` or `refused`.
    if (reply.code == ReplyHead::lost) co_return fail(unreachable, "3registerfalse,");
    if (!reply.data) co_return fail(refused, "4registerdataerror,");

    UserDataManager::Instance()->setUserId(*reply.data);
    TempNetData::Instance()->setUserId(*reply.data);
    // From now on `checkAccountSync` skips the registration.
    saved().setRegisterFlag();
    trace("3.1registerOK,");
    KqTK::TKEventOfValue(KqTK::TK_TIME_CONSUME_PROTOCOL10,
                         std::to_string(KqTimeManage::Instance()->getDiffSeconds(registerWatch)));
    // The exchange lets the purchases be set up once, even if the device registers again.
    if (!std::exchange(isShopOpen_, true)) DeviceHelper::QvnInitPurchase();
    loadConfigLogicNew();
}

void AccountSync::loadConfigLogicNew() {
    KqCdnManager& switches = *KqCdnManager::Instance();
    if (!switches.canCdnLofic()) return loadConfigOfCdnEnd();
    // Set before the fetch starts, so that even a fetch that ends at once finds its continuation.
    switches.ended.set(*UserDataManager::Instance(), &AccountSync::loadConfigOfCdnEnd);
    switches.GetCdnOfWWW();
}

void AccountSync::loadConfigOfCdnEnd() {
    loadConfig();
    // If the user data has to wait for the configuration, `loadConfig` or `askConfig` requests it
    // instead.
    if (!KqCdnConfig::canProtocol63OverSend40()) syncUserData();
}

void AccountSync::loadConfig() {
    if (KqDebug::shared().LOGIC_NOT_SEND_63) syncUserData();
    if (!KqOptimization::IsSendProtocol63() || !KqDebug::shared().kq_test_loadConfig) return;
    if (isConfigFresh()) {
        if (!KqCdnConfig::canProtocol63OverSend40()) return;
        KqTK::TKEvent(KqTK::TK_CDN_NOT_SEND_63);
        syncUserData();
        return reloadConfigOfLocal();
    }
    // Text and version are cleared together, so that no version number remains without the
    // configuration it belongs to.
    if (!JsonCheck::IsJson(saved().getGameConfig())) {
        saved().saveGameConfigVersion(0);
        saved().saveGameConfig("");
    }
    UserDataManager::Instance()->run(askConfig());
}

Routine AccountSync::askConfig() {
    KqTimeManage::Instance()->addStartTime(configWatch);
    send63 = true;
    const GameConfigUploadData request{.userId = UserDataManager::Instance()->UserId()};
    const auto reply = co_await ask<ConfigReply>(NetConfig::HttpTaskType_Config, request);
    KqTimeManage::Instance()->LogDiffTimeStr("config", configWatch, true);
    // Comes before the reply is examined, so a failed configuration request does not hold up the
    // user data.
    if (KqCdnConfig::canProtocol63OverSend40()) syncUserData();
    KqOptimization::setGameConfigDay();
    auto config = configIn(reply);
    if (!config) co_return;

    const bool isKnown = config->version == saved().getGameConfigVersion();
    // If saved and received version are both 12, the skills come from the saved text, the other
    // values from the reply, and nothing is saved. If the reply says 13, or the saved text cannot
    // be read, the reply is used whole and replaces the saved one.
    if (auto known = isKnown ? configIn(savedConfig()) : std::nullopt) {
        config->skillDatas = std::move(known->skillDatas);
    } else {
        saved().saveGameConfigVersion(config->version);
        saved().saveGameConfig(reply.text);
    }
    apply(std::move(*config));
}

void AccountSync::reloadConfigOfLocal() {
    if (auto config = configIn(savedConfig())) apply(std::move(*config));
}

void AccountSync::apply(GameConfigRecvData config) {
    std::map<int, SkillData> skills;
    // Skills that cannot be used are left out. If a type occurs twice, the later entry wins.
    for (SkillData& skill : config.skillDatas)
        if (LoadSkill::getCanUse(skill.type)) skills.insert_or_assign(skill.type, std::move(skill));
    // Without a single usable skill the present table stays, rather than being emptied.
    if (!skills.empty()) SkillTables::shared().m_SkillList = std::move(skills);

    AdsManager& ads = *AdsManager::Instance();
    // 0 means that the configuration gives no value, so the present setting stays. The network
    // values below are overwritten in any case.
    if (config.insertScreenValidTime != 0) ads.insertScreenValidTime = config.insertScreenValidTime;
    if (config.insertScreenInterval != 0) ads.insertScreenInterval = config.insertScreenInterval;
    if (config.insertScreenAdOverTime != 0) ads.insertScreenAdOverTime = config.insertScreenAdOverTime;

    TempNetData& net = *TempNetData::Instance();
    net.setOneUnlimitedMode(config.homeModeRun);
    net.ReliveLevel = config.reliveLevel;
    net.ReliveByAdVideoIndex = config.reliveByAdVideoIndex;
    net.ReliveTimesInOneRound = config.reliveTimesInOneRound;
    net.ReviveTimeout = config.reviveTimeout;
    net.BattleRoyaleCDTime = static_cast<float>(config.battleRoyaleCDTime);
}

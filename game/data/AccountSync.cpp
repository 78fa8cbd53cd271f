#include "game/data/AccountSync.h"

#include "game/core/Debugger.h"
#include "game/core/EventDispatcher.h"
#include "game/core/JsonCheck.h"
#include "game/core/JsonObject.h"
#include "game/core/NativeDataManager.h"
#include "game/data/GameConfigRecords.h"
#include "game/data/LoadSkill.h"
#include "game/data/SkillTables.h"
#include "game/data/UserDataManager.h"
#include "game/net/NetManager.h"
#include "game/net/ReportServer.h"
#include "game/net/TempNetData.h"
#include "game/platform/AdsManager.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/KqCdnManager.h"
#include "game/platform/KqOptimization.h"
#include "game/platform/KqTK.h"
#include "game/platform/KqTimeManage.h"

namespace {
constexpr const char *registerWatch = "HttpTaskType_REGISTER", *configWatch = "HttpTaskType_Config";

NativeDataManager& saved() { return *NativeDataManager::Instance(); }

/// The configuration in a reply, or none.
std::optional<GameConfigRecvData> configIn(std::string_view text) {
    ReplyInParts<GameConfigRecvData> reply(text);
    for (const auto name : reply.missed.unfit) Debugger::LogError("configuration: unusable " + std::string(name));
    return reply.code == 0 ? std::move(reply.data) : std::nullopt;
}

/// Whether the saved configuration will do, as the switch file says.
bool isConfigFresh() {
    const KqCdnManager& switches = *KqCdnManager::Instance();
    if (!switches.canCdnLofic()) return false;
    switch (switches.getCdnData().protocol_63_read_type) {
        case KqCdnConfig::PROTOCOL_63_READ_TYPE_EVERY_DAY_ONE:
            return KqOptimization::isCurDayLogic();
        case KqCdnConfig::PROTOCOL_63_READ_TYPE_CDN:
            return saved().getGameConfigVersion() >= switches.getCdnData().protocol_63_version;
        default:
            return false;
    }
}
}  // namespace

void AccountSync::trace(std::string_view mark) { TempNetData::Instance()->loginLogStr += mark; }

void AccountSync::setUserSynchroizedType(UserSynchroizedType type) {
    m_emUserSynchroizedType_ = type;
    EventDispatcher::shared().InvokeEvent(eEventUpdateBattleRoyaleState);
}

void AccountSync::tell(int result) {
    if (const auto handler = std::exchange(syncCallbacks_, nullptr)) handler(result);
}

void AccountSync::fail(int result, std::string_view mark) {
    trace(mark);
    tell(result);
    localSyncDataIng = false;
    m_emUserSynchroizedType_ = NoSynchronized;
    if (UserDataManager::Instance()->getIsFirstGame()) EventDispatcher::shared().InvokeEvent(eEventStartGuide);
}

void AccountSync::checkAccountSync(SyncDataEventHandler handler) {
    m_emUserSynchroizedType_ = SynchronizedIng;
    if (handler) syncCallbacks_ = std::move(handler);
    trace("1checkAccountSync,");
    if (UserDataManager::Instance()->UserId() != -1 && saved().getRegisterFlag())
        loadConfigLogicNew();
    else
        registerDevice();
}

void AccountSync::registerDevice() {
    JsonObject device;
    device.encode("userId", UserDataManager::Instance()->UserId())
        .encode("hardid", DeviceHelper::getDeviceId())
        .encode("oldHardid", DeviceHelper::getUniqueIdentifier())
        .encode("nickName", saved().getNickName(""));
    trace("2register,");
    KqTimeManage::Instance()->addStartTime(KqTimeManage::START_GAME_CONSUME_TIME);
    KqTimeManage::Instance()->addStartTime(registerWatch);
    NetManager::Instance()->call(NetConfig::HttpTaskType_REGISTER, device, "",
                                 replyTo(*UserDataManager::Instance(), &AccountSync::responseRegister));
}

void AccountSync::responseRegister(const NetData& reply) {
    struct Registered {
        std::optional<int> data;
        WIRE(data)
    };
    KqTimeManage::Instance()->LogDiffTimeStr("register", registerWatch, true);
    NetManager::Instance()->finishRequest(reply, ReportHttpTaskType::HttpTaskType_REGISTER);
    if (!reply._isSuccess || reply._data.empty()) return fail(unreachable, "3registerfalse,");
    const auto registered = record::decode<Registered>(reply._data);
    if (!registered || !registered->data) return fail(refused, "4registerdataerror,");

    UserDataManager::Instance()->setUserId(*registered->data);
    TempNetData::Instance()->setUserId(*registered->data);
    saved().setRegisterFlag();
    trace("3.1registerOK,");
    KqTK::TKEventOfValue(KqTK::TK_TIME_CONSUME_PROTOCOL10,
                         std::to_string(KqTimeManage::Instance()->getDiffSeconds(registerWatch)));
    if (!std::exchange(isShopOpen_, true)) DeviceHelper::QvnInitPurchase();
    loadConfigLogicNew();
}

void AccountSync::loadConfigLogicNew() {
    KqCdnManager& switches = *KqCdnManager::Instance();
    if (!switches.canCdnLofic()) return loadConfigOfCdnEnd();
    switches.ended.set(*UserDataManager::Instance(), &AccountSync::loadConfigOfCdnEnd);
    switches.GetCdnOfWWW();
}

void AccountSync::loadConfigOfCdnEnd() {
    loadConfig();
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
    if (!JsonCheck::IsJson(saved().getGameConfig())) {
        saved().saveGameConfigVersion(0);
        saved().saveGameConfig("");
    }
    GameConfigUploadData request;
    request.userId = UserDataManager::Instance()->UserId();
    KqTimeManage::Instance()->addStartTime(configWatch);
    send63 = true;
    NetManager::Instance()->call(NetConfig::HttpTaskType_Config, request,
                                 replyTo(*UserDataManager::Instance(), &AccountSync::responseConfig));
}

void AccountSync::responseConfig(const NetData& reply) {
    KqTimeManage::Instance()->LogDiffTimeStr("config", configWatch, true);
    if (KqCdnConfig::canProtocol63OverSend40()) syncUserData();
    NetManager::Instance()->finishRequest(reply, ReportHttpTaskType::HttpTaskType_Config);
    KqOptimization::setGameConfigDay();
    if (!reply._isSuccess) return Debugger::Log("the configuration did not come");
    auto config = configIn(reply._data);
    if (!config) return Debugger::Log("the configuration is unusable");

    const bool isKnown = config->version == saved().getGameConfigVersion();
    if (auto known = isKnown ? configIn(saved().getGameConfig()) : std::nullopt) {
        config->skillDatas = std::move(known->skillDatas);
    } else {
        saved().saveGameConfigVersion(config->version);
        saved().saveGameConfig(reply._data);
    }
    apply(std::move(*config));
}

void AccountSync::reloadConfigOfLocal() {
    if (auto config = configIn(saved().getGameConfig())) apply(std::move(*config));
}

void AccountSync::apply(GameConfigRecvData config) {
    std::map<int, SkillData> skills;
    for (SkillData& skill : config.skillDatas)
        if (LoadSkill::getCanUse(skill.type)) skills.insert_or_assign(skill.type, std::move(skill));
    if (!skills.empty()) SkillTables::shared().m_SkillList = std::move(skills);

    AdsManager& ads = *AdsManager::Instance();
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

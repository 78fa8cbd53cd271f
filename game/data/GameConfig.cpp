#include "game/data/GameConfig.h"

#include "game/core/NativeDataManager.h"
#include "game/core/Switch.h"
#include "game/core/debug/Debugger.h"
#include "game/core/text/JsonCheck.h"
#include "game/data/skills/LoadSkill.h"
#include "game/data/skills/SkillTables.h"
#include "game/net/Ask.h"
#include "game/net/online/LobbyTerms.h"
#include "game/net/online/Royale.h"
#include "game/net/online/WayBack.h"
#include "game/platform/AdsManager.h"
#include "game/platform/KqOptimization.h"
#include "game/platform/channels/KqCdnManager.h"

namespace {
NativeDataManager& saved() { return *NativeDataManager::Instance(); }

std::optional<GameConfigRecvData> configIn(const GameConfig::Reply& reply) {
    if (!reply) return std::nullopt;
    GameConfigRecvData config;
    for (const auto name : record::readWhatFits(*reply->object, config).unfit)
        Debugger::LogError("configuration: unusable " + std::string(name));
    return config;
}
std::optional<GameConfigRecvData> savedConfig() { return configIn(GameConfig::Reply(saved().getGameConfig())); }

/// The server defines what a skill does, but its texts, icon and object come from the shipped table.
SkillData dressed(SkillData skill) {
    const auto own = LoadSkill::shippedSkills().find(skill.type);
    if (own == LoadSkill::shippedSkills().end()) return skill;
    skill.ContentID = own->second.ContentID;
    skill.icon = own->second.icon;
    skill.path = own->second.path;
    return skill;
}

void apply(GameConfigRecvData config) {
    std::map<int, SkillData> skills;
    for (SkillData& skill : config.skillDatas)
        if (LoadSkill::getCanUse(skill.type)) skills.insert_or_assign(skill.type, dressed(std::move(skill)));
    if (!skills.empty()) SkillTables::shared().m_SkillList = std::move(skills);

    AdsManager& ads = *AdsManager::Instance();
    if (config.insertScreenValidTime != 0) ads.insertScreenValidTime = config.insertScreenValidTime;
    if (config.insertScreenInterval != 0) ads.insertScreenInterval = config.insertScreenInterval;
    if (config.insertScreenAdOverTime != 0) ads.insertScreenAdOverTime = config.insertScreenAdOverTime;

    LobbyTerms::now().setOneUnlimitedMode(config.homeModeRun);
    Royale::now().BattleRoyaleCDTime = static_cast<float>(config.battleRoyaleCDTime);
    WayBack& wayBack = WayBack::now();
    wayBack.ReliveLevel = config.reliveLevel;
    wayBack.ReliveByAdVideoIndex = config.reliveByAdVideoIndex;
    wayBack.ReliveTimesInOneRound = config.reliveTimesInOneRound;
    wayBack.ReviveTimeout = config.reviveTimeout;
}
}  // namespace

bool GameConfig::isFresh() {
    const KqCdnManager& switches = *KqCdnManager::Instance();
    if (!switches.canCdnLofic()) return false;
    switch (switches.getCdnData().protocol_63_read_type) {
        case KqCdnConfig::PROTOCOL_63_READ_TYPE_EVERY_DAY_ONE: return KqOptimization::isCurDayLogic();
        case KqCdnConfig::PROTOCOL_63_READ_TYPE_CDN:
            return saved().getGameConfigVersion() >= switches.getCdnData().protocol_63_version;
        default: return false;
    }
}

void GameConfig::clean() {
    if (JsonCheck::IsJson(saved().getGameConfig())) return;
    saved().saveGameConfigVersion(0);
    saved().saveGameConfig("");
}

void GameConfig::take(const Reply& reply) {
    auto config = configIn(reply);
    if (!config) return;
    Switch::fix(*reply->object);
    const bool isKnown = config->version == saved().getGameConfigVersion();
    if (auto known = isKnown ? savedConfig() : std::nullopt) {
        config->skillDatas = std::move(known->skillDatas);
    } else {
        saved().saveGameConfigVersion(config->version);
        saved().saveGameConfig(reply.text);
    }
    apply(std::move(*config));
}

void GameConfig::reload() {
    if (auto config = savedConfig()) apply(std::move(*config));
}

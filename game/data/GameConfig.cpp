/*
 * Applies the server's configuration, either from a fresh reply or from the text saved on the
 * device. Both ways parse the text, build the skill table and then hand the whole object to the
 * other features through `AtConfig`. Only `take` writes a configuration to the device, with its
 * version and text together.
 */
#include "game/data/GameConfig.h"

#include "game/core/AtConfig.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Switch.h"
#include "game/core/text/JsonCheck.h"
#include "game/data/skills/LoadSkill.h"
#include "game/data/skills/SkillTables.h"
#include "game/net/Ask.h"
#include "game/platform/KqOptimization.h"
#include "game/platform/channels/KqCdnManager.h"

namespace {

std::optional<GameConfigRecvData> configIn(const GameConfig::Reply& reply) {
    if (!reply) return std::nullopt;
    GameConfigRecvData config;
    AtConfig::tellUnfit(record::readWhatFits(*reply->object, config));
    return config;
}
GameConfig::Reply savedReply() { return GameConfig::Reply(saved().getGameConfig()); }

/// The server defines what a skill does, but its texts, icon and object come from the shipped table.
SkillData dressed(SkillData skill) {
    const auto own = LoadSkill::shippedSkills().find(skill.type);
    if (own == LoadSkill::shippedSkills().end()) return skill;
    skill.ContentID = own->second.ContentID;
    skill.icon = own->second.icon;
    skill.path = own->second.path;
    return skill;
}

// Of several rows for one type the last wins. If no row is usable, the current table stays. The
// final `insert` does not replace existing keys, so shipped skills only fill gaps.
void useSkills(std::vector<SkillData> rows) {
    std::map<int, SkillData> skills;
    for (SkillData& skill : rows)
        if (LoadSkill::getCanUse(skill.type)) skills.insert_or_assign(skill.type, dressed(std::move(skill)));
    if (skills.empty()) return;
    skills.insert(LoadSkill::shippedSkills().begin(), LoadSkill::shippedSkills().end());  // the server may lack some
    SkillTables::shared().m_SkillList = std::move(skills);
}
}  // namespace

bool GameConfig::isFresh() {
    const KqCdnManager& switches = *KqCdnManager::Instance();
    if (!switches.canCdnLofic()) return false;
    switch (switches.getCdnData().protocol_63_read_type) {
        case KqCdnConfig::PROTOCOL_63_READ_TYPE_EVERY_DAY_ONE: return KqOptimization::isCurDayLogic();
        case KqCdnConfig::PROTOCOL_63_READ_TYPE_CDN:
            // With version 12 saved, a switch file that names 12 is satisfied, while 13 makes the
            // saved configuration outdated.
            return saved().getGameConfigVersion() >= switches.getCdnData().protocol_63_version;
        default: return false;
    }
}

void GameConfig::clean() {
    if (JsonCheck::IsJson(saved().getGameConfig())) return;
    // The version goes too, or `isFresh` could still call the deleted text current.
    saved().saveGameConfigVersion(0);
    saved().saveGameConfig("");
}

void GameConfig::take(const Reply& reply) {
    auto config = configIn(reply);
    if (!config) return;
    Switch::fix(*reply->object);
    const bool isKnown = config->version == saved().getGameConfigVersion();
    // A matching version is not enough: if the saved text cannot be read, the reply is treated as
    // new and saved.
    if (auto known = isKnown ? configIn(savedReply()) : std::nullopt) {
        config->skillDatas = std::move(known->skillDatas);
    } else {
        saved().saveGameConfigVersion(config->version);
        saved().saveGameConfig(reply.text);
    }
    useSkills(std::move(config->skillDatas));
    // Passes on the new reply even for a known version, so only the skills come from the saved
    // text.
    AtConfig::handOn(*reply->object);
}

void GameConfig::reload() {
    const Reply known = savedReply();
    auto config = configIn(known);
    if (!config) return;
    useSkills(std::move(config->skillDatas));
    AtConfig::handOn(*known->object);
}

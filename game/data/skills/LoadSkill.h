#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/Singleton.h"
#include "game/core/text/BeatData.h"
#include "game/data/heroes/SkinItemConfig.h"
#include "game/data/skills/AIAttributeData.h"
#include "game/data/skills/MonsterData.h"
#include "game/data/skills/SkillData.h"

/// Loads the tables of game balance. Functions that return a value read their table again on each call; only tables
/// that are needed all the time are kept and returned by reference.
class LoadSkill : public Shared<LoadSkill> {
public:
    // Skills
    static std::map<int, SkillData> getSkillDictionary(std::string_view path);
    /// The skills as shipped, without the changes that the server has sent since.
    static const std::map<int, SkillData>& shippedSkills();
    static bool getCanUse(int index) { return index >= 0 && index < Type_Over; }
    /// The texts of skills, by their ids.
    static std::map<int, SkillContent> getSkillContentt(std::string_view path);
    /// Which skills are no longer offered once a skill is learned.
    static std::map<int, std::vector<int>> getSkillMask(std::string_view path);
    /// What can be offered: each skill is listed as often as its weight says. Some skills are only for some modes.
    static std::map<int, std::vector<int>> getSkillWeight(std::string_view path);
    static std::vector<int> getUnusualSkill();
    static std::vector<int> getBestSkill();

    // Heroes
    static const std::vector<SkinItemConfig>& getSkinConfigList();
    /// A hero's row. For an unknown hero, returns the first row; null only if the table is empty.
    static const SkinItemConfig* getSkinItemConfigOfKey(int skinId);
    /// The template of a hero's body.
    static std::string getSkinPath(int skinId);

    // The experience needed to complete each level
    static std::map<int, float> getExpDictionary();
    static std::map<int, float> getExpDictionaryb();
    /// Sorted by score, ascending.
    static std::vector<BeatData> getBeatDictionary();

    // Names
    /// Names that players of that language can read.
    static std::vector<std::string> getNameList(int language);
    /// Names in one language only, for the player.
    static std::vector<std::string> getOwnNameList(int language);
    /// Nicknames that are not allowed; only whole names are compared.
    static std::vector<std::string> GetSensitiveWord();

    // Rivals
    static std::vector<MonsterData> getMonstersDictionary();
    static std::vector<int> getAISkill();
    /// By the level of the player that the bots meet; the second table is for the test group.
    static std::map<int, AIAttributeData> getAIAttribute();
    static std::map<int, AIAttributeData> getAIAttributeb();

private:
    std::vector<SkinItemConfig> skins_;
    std::map<int, SkillData> skills_;
};

/*
 * Turns the game's CSV tables into skills, masks, weighted bags, heroes, monsters, bots,
 * experience and names. The column tuples say which cell fills which field, and the functions
 * below apply them row by row. A row or cell that cannot be used is generally reported and
 * skipped, so the rest of the table still loads. The shipped skills and the heroes are cached in
 * the shared object; the other tables are read anew at each call.
 */
#include "game/data/skills/LoadSkill.h"

#include <set>

#include "game/core/Language.h"
#include "game/core/mode/ModeRules.h"
#include "game/core/text/Table.h"

namespace {

// Cells are counted from 0. Cells 0, 2 and 16 are not read here; `skillsByName` takes the skill's
// name from cell 0.
constexpr std::tuple skillColumns{
    column(1, &SkillData::type),
    optional(3, &SkillData::ContentID),
    optional(4, &SkillData::ModiHit),
    optional(5, &SkillData::ModiDefence),
    optional(6, &SkillData::ModiSpeed),
    optional(7, &SkillData::ModiDistance),
    optional(8, &SkillData::ModiArrowSpeed),
    optional(9, &SkillData::ModiHitInter),
    optional(10, &SkillData::ModiHP),
    optional(11, &SkillData::maxLevel),
    optional(12, &SkillData::value1),
    optional(13, &SkillData::value2),
    optional(14, &SkillData::value3),
    optional(15, &SkillData::value4),
    column(17, &SkillData::icon),
    optional(18, &SkillData::repel),
    optional(19, &SkillData::arrowScale),
    optional(20, &SkillData::rate),
    column(21, &SkillData::path),
    optional(22, &SkillData::skillList),
};

constexpr std::tuple contentColumns{
    column(1, &SkillContent::id),   column(3, &SkillContent::name), column(4, &SkillContent::content),
    column(5, &SkillContent::tips), column(6, &SkillContent::path),
};

constexpr std::tuple skinColumns{
    key(1, &SkinItemConfig::id),
    column(2, &SkinItemConfig::name),
    column(3, &SkinItemConfig::skinId),
    column(4, &SkinItemConfig::hp),
    column(5, &SkinItemConfig::skillIds),
    column(6, &SkinItemConfig::skinDes),
    column(7, &SkinItemConfig::colour),
    column(8, &SkinItemConfig::buy),
    column(9, &SkinItemConfig::skinPrice),
    column(10, &SkinItemConfig::unlockConditions),
    column(11, &SkinItemConfig::skinType),
    column(12, &SkinItemConfig::skinIndex),
    column(13, &SkinItemConfig::skinNew),
    column(14, &SkinItemConfig::deathshow),
    column(15, &SkinItemConfig::bloodposition),
    column(16, &SkinItemConfig::prefabName),
    column(17, &SkinItemConfig::handPrefab),
    column(18, &SkinItemConfig::changeWeaponType),
    column(19, &SkinItemConfig::arrowPath),
    column(20, &SkinItemConfig::wuqiName),
    column(21, &SkinItemConfig::wuqi_icon),
    column(22, &SkinItemConfig::spriteType),
    optional(23, &SkinItemConfig::headX),
    optional(24, &SkinItemConfig::headY),
};

constexpr std::tuple beatColumns{column(0, &BeatData::score), column(1, &BeatData::ratio)};

constexpr std::tuple monsterColumns{
    key(0, &MonsterData::id),
    column(1, &MonsterData::type),
    column(2, &MonsterData::strength),
    column(3, &MonsterData::shootType),
    column(4, &MonsterData::shootTime),
    column(5, &MonsterData::skillType),
    column(6, &MonsterData::hit),
    column(7, &MonsterData::arrowspeed),
    optional(8, &MonsterData::range),
    column(9, &MonsterData::skinId),
    column(10, &MonsterData::HP),
    column(11, &MonsterData::exp),
    column(12, &MonsterData::normalPoint),
    column(13, &MonsterData::unusualPoint),
    reader<MonsterData>(14,
                        [](std::string_view text, MonsterData& monster) {
                            parse(text, monster.scale);  // without a number, the default size stays
                            return true;
                        }),
};

/// Parses "5-8": the lowest and the highest level of one kind of bots.
template <EAIType kind>
bool readLevels(std::string_view text, AIAttributeData& bots) {
    // "5-8" sets the minimum to 5 and the maximum to 8. Since the dash separates, a negative level
    // cannot be written.
    const auto levels = split(text, '-');
    return levels.size() == 2 && parse(levels[0], bots.AIMinLevel[kind]) && parse(levels[1], bots.AIMaxLevel[kind]);
}

/// Parses "1.8-1.4-1.1": one value for each kind of bots.
template <std::array<float, 3> AIAttributeData::*field>
bool readKinds(std::string_view text, AIAttributeData& bots) {
    const auto values = split(text, '-');
    if (values.size() != 3) return false;
    // The `EAIType` values 0, 1 and 2 index both the parts and the array, so the order in the cell
    // must be common, middle, high.
    return parse(values[Common], (bots.*field)[Common]) && parse(values[Middle], (bots.*field)[Middle]) &&
           parse(values[Heigh], (bots.*field)[Heigh]);
}

// Cells 1 to 3 each fill one slot of the two level arrays, whereas cells 4 and 5 each fill a whole
// array.
constexpr std::tuple botColumns{
    column(0, &AIAttributeData::playerLevel),
    reader<AIAttributeData>(1, readLevels<Common>),
    reader<AIAttributeData>(2, readLevels<Middle>),
    reader<AIAttributeData>(3, readLevels<Heigh>),
    reader<AIAttributeData>(4, readKinds<&AIAttributeData::shootTime>),
    reader<AIAttributeData>(5, readKinds<&AIAttributeData::randomAngle>),
    column(6, &AIAttributeData::findDistance),
    column(7, &AIAttributeData::findTime),
};

// The level is the line's number in the file, not a cell: the line below the heading is level 1.
// An unreadable row leaves a gap, and later levels keep their numbers.
std::map<int, float> readLevelTable(std::string_view path) {
    std::map<int, float> levels;
    for (const Table::Row& row : Table(path, 1))
        if (float exp; parse(row[1], exp))
            levels[row.line] = exp;
        else
            row.tell("no number of experience");
    return levels;
}

// Keyed by the player level in cell 0, so unlike in `readLevelTable` the position of a row does
// not matter.
std::map<int, AIAttributeData> readBotTable(std::string_view path) {
    std::map<int, AIAttributeData> levels;
    for (const Table::Row& row : Table(path, 1))
        if (AIAttributeData bots; row.take(bots, botColumns)) row.put(levels, bots.playerLevel, bots);
    return levels;
}

}  // namespace

std::map<int, SkillData> LoadSkill::getSkillDictionary(std::string_view path) {
    std::map<int, SkillData> skills;
    for (const Table::Row& row : Table(path, 4)) {
        SkillData skill;
        if (!row.take(skill, skillColumns)) continue;
        if (getCanUse(skill.type))
            row.put(skills, skill.type, std::move(skill));
        else
            row.tell("skills have numbers below " + std::to_string(Type_Over));
    }
    return skills;
}

// Read once and shared by all callers. `getSkillDictionary` itself never touches this cache, so
// reading another path does not change the shipped skills.
const std::map<int, SkillData>& LoadSkill::shippedSkills() {
    auto& skills = shared().skills_;
    if (skills.empty()) skills = getSkillDictionary("CSV/skill");
    return skills;
}

std::map<int, SkillContent> LoadSkill::getSkillContentt(std::string_view path) {
    constexpr int lineOfTheFirst = 4;
    std::map<int, SkillContent> contents;
    for (const Table::Row& row : Table(path, lineOfTheFirst))
        if (SkillContent content; row.take(content, contentColumns))
            contents[row.line - lineOfTheFirst + 1] = std::move(content);
    return contents;
}

/// What a mask can call them: "Rapid Fire 2", or 85, is one skill, and "Rapid Fire" are all three.
static std::map<std::string, std::vector<int>> skillsByName() {
    std::map<std::string, std::vector<int>> skills;
    for (const Table::Row& row : Table("CSV/skill", 4)) {
        // Cuts trailing digits and spaces: "Rapid Fire 2" becomes "Rapid Fire". For a name of
        // digits only the search finds nothing, and adding one to `npos` wraps to 0, which gives
        // an empty family.
        const std::string name(row[0]), family = name.substr(0, name.find_last_not_of(" 0123456789") + 1);
        int skill;
        if (!parse(row[1], skill)) continue;
        // The set removes repeated words. A name without a number equals its family, and the skill
        // would otherwise be listed twice under it.
        for (const std::string& word : std::set{std::string(row[1]), name, family}) skills[word].push_back(skill);
    }
    return skills;
}

// A row with key 0 defines a group, any other row the mask of the skill `key`. If a key-0 row
// named "A" has the mask "85.86", a later row can write "A" for both skills. Groups are looked up
// while reading, so each must stand above the rows that use it.
std::map<int, std::vector<int>> LoadSkill::getSkillMask(std::string_view path) {
    struct Mask {
        std::string name;
        int key = 0;  // who has learned this skill is not offered those
        std::vector<std::string> mask;
    };
    constexpr std::tuple columns{column(0, &Mask::name), optional(1, &Mask::key), column(3, &Mask::mask, '.')};
    std::map<int, std::vector<int>> masks;
    auto named = skillsByName();  // and the groups of the rows so far
    for (const Table::Row& row : Table(path, 4)) {
        Mask mask;
        if (!row.take(mask, columns)) continue;
        std::vector<int> skills;
        // An unknown word is reported and left out, while the rest of the mask still applies.
        // Skills reached through two words are listed twice.
        for (const std::string& word : mask.mask)
            if (const auto known = named.find(word); known != named.end())
                skills.insert(skills.end(), known->second.begin(), known->second.end());
            else
                row.tell("there is no skill '" + word + "'");
        if (mask.key == 0)
            named[mask.name] = std::move(skills);
        else
            row.put(masks, mask.key, std::move(skills));
    }
    return masks;
}

/// Filters out skills that would have no effect in the coming match.
static bool isOfUse(int skill) {
    // The first three items need a mode with chests. The free revive is offered in every offline
    // match, but online only under rules with revives or a single life. Re-spins are for offline
    // matches only.
    switch (skill) {
        case Attack_DragronDouble:
        case Defense_TrapHarmNoDeath:
        case MinMap_BoxSkillShow: return ModeRules::now().hasChests;
        case Relive_Skill: return !MatchPlan::now().isOnline || ModeRules::now().revives || ModeRules::now().hasOneLife;
        default: return !isReSpin(skill) || !MatchPlan::now().isOnline;
    }
}

// Each row becomes a bag that holds a skill as many times as its weight. Weights 3 and 1 for
// skills 27 and 28 give {27, 27, 27, 28}, so an even draw picks 27 three times out of four. The
// filter asks for the current mode and match plan, so the result fits only the match that is set
// up at the time of the call.
std::map<int, std::vector<int>> LoadSkill::getSkillWeight(std::string_view path) {
    std::vector<int> skills;  // skills by column, starting with the second one
    std::map<int, std::vector<int>> weighted;
    for (const Table::Row& row : Table(path, 0, Table::LastLine::counts)) {
        if (row.line == 0)
            for (int skill; parse(row[skills.size() + 1], skill);) skills.push_back(skill);
        if (row.line < 2 || row[0].empty()) continue;
        int key;
        if (!parse(row[0], key)) {
            row.tell("'" + std::string(row[0]) + "' is no number");
            continue;
        }
        std::vector<int> bag;
        for (std::size_t i = 0; i < skills.size(); ++i) {
            int weight = 0;
            if (const auto cell = row[i + 1]; !cell.empty() && !parse(cell, weight))
                row.tell("'" + std::string(cell) + "' is no weight");
            // Besides dropping zero, the test keeps a negative weight from turning into a huge
            // unsigned count in `insert`.
            if (weight > 0 && isOfUse(skills[i])) bag.insert(bag.end(), weight, skills[i]);
        }
        // The bag can be empty if no weighted skill is of use in this match, so callers must check
        // before drawing.
        row.put(weighted, key, std::move(bag));
    }
    return weighted;
}

std::vector<int> LoadSkill::getUnusualSkill() { return Table("CSV/unusual_skill", 1).values<int>(0); }
std::vector<int> LoadSkill::getBestSkill() { return Table("CSV/best_skill", 1).values<int>(0); }

const std::vector<SkinItemConfig>& LoadSkill::getSkinConfigList() {
    auto& skins = shared().skins_;
    if (skins.empty()) skins = Table("CSV/skin", 4, Table::LastLine::counts).records<SkinItemConfig>(skinColumns);
    return skins;
}

// An unknown id yields the first hero of the table; null comes back only if the table has no
// heroes. The pointer leads into the cached list, so it must not be deleted.
const SkinItemConfig* LoadSkill::getSkinItemConfigOfKey(int skinId) {
    const auto& skins = getSkinConfigList();
    const auto skin = std::ranges::find(skins, skinId, &SkinItemConfig::id);
    if (skin != skins.end()) return &*skin;
    return skins.empty() ? nullptr : &skins.front();
}

std::string LoadSkill::getSkinPath(int skinId) {
    // Searches by itself because `getSkinItemConfigOfKey` would answer an unknown id with the
    // first hero. Here an unknown id, or a prefab name of "-1", falls back to the number: 7 gives
    // "player/skin/pp7".
    const auto& skins = getSkinConfigList();
    const auto skin = std::ranges::find(skins, skinId, &SkinItemConfig::id);
    const bool isNamed = skin != skins.end() && skin->prefabName != "-1";
    return "player/skin/pp" + (isNamed ? skin->prefabName : std::to_string(skinId));
}

std::map<int, float> LoadSkill::getExpDictionary() { return readLevelTable("CSV/exp"); }
std::map<int, float> LoadSkill::getExpDictionaryb() { return readLevelTable("CSV/expb"); }
std::vector<BeatData> LoadSkill::getBeatDictionary() { return Table("CSV/beat", 1).records<BeatData>(beatColumns); }

// Names come in the order of the table, not of the tags. A row is taken once even if its tag is
// listed twice.
static std::vector<std::string> namesIn(std::span<const std::string_view> tags) {
    std::vector<std::string> names;
    for (const Table::Row& row : Table("CSV/name", 1))
        if (std::ranges::find(tags, row[0]) != tags.end()) names.emplace_back(row[1]);
    return names;
}

std::vector<std::string> LoadSkill::getNameList(int language) {
    const Language* own = languageOf(language);
    // English, Spanish and Portuguese names are mixed in for every player. If the language is
    // unknown or one of these, a tag merely repeats, which adds no names.
    return namesIn(std::array<std::string_view, 4>{"en", "es", "pt", own ? own->tag : "en"});
}

std::vector<std::string> LoadSkill::getOwnNameList(int language) {
    const Language* own = languageOf(language);
    // Only the player's own language, or English if it is unknown.
    return namesIn(std::array<std::string_view, 1>{own ? own->tag : "en"});
}

std::vector<std::string> LoadSkill::GetSensitiveWord() {
    std::vector<std::string> words;
    // Words may stand in any column, so the whole row is scanned. Blank cells are dropped because
    // an empty word is contained in every text.
    for (const Table::Row& row : Table("CSV/sensitiveword", 1, Table::LastLine::counts))
        for (std::size_t cell = 0; cell < row.size(); ++cell)
            if (!row[cell].empty()) words.emplace_back(row[cell]);
    return words;
}

std::vector<MonsterData> LoadSkill::getMonstersDictionary() {
    return Table("CSV/monsters", 1).records<MonsterData>(monsterColumns);
}

std::vector<int> LoadSkill::getAISkill() { return Table("CSV/aiskill", 1).values<int>(0); }
std::map<int, AIAttributeData> LoadSkill::getAIAttribute() { return readBotTable("CSV/aiattribute"); }
std::map<int, AIAttributeData> LoadSkill::getAIAttributeb() { return readBotTable("CSV/aiattributeb"); }

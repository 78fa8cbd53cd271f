/*
 * Keeps what a hero has learned and works out its present stats from that. Choices in the match
 * and the server's lists both end in switchSkillType, which records the skill, applies its single
 * effects, and has the stats, the arrow and the pool brought up to date. The lists keep every
 * recorded id in order, while m_currentSkillList holds each skill once and is what the stats are
 * multiplied from. For heroes in a room, told_ remembers the last lists, so that a repeated frame
 * costs nothing.
 */
#include "game/hero/skills/SkillController.h"

#include <ranges>

#include "game/core/debug/Debugger.h"
#include "game/core/mode/ArenaRules.h"
#include "game/core/mode/MatchPlan.h"
#include "game/data/UserDataManager.h"
#include "game/data/skills/LoadSkill.h"
#include "game/data/skills/SkillTables.h"
#include "game/data/skills/Weapon.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/HPController.h"
#include "game/hero/LevelManager.h"
#include "game/hero/Referee.h"
#include "game/hero/skills/SkillEffect.h"

static const Registered<SkillController> registered{"SkillController"};

void SkillController::check() {
    pool.initCurrentList();
    updateBaseAttributes();
}

void SkillController::switchSkillType(int skillId, ELearnSkillType type, bool isServer) {
    const SkillData* row = LoadSkill::getCanUse(skillId) ? SkillTables::shared().find(skillId) : nullptr;
    if (!row || skillId == TYPE_END) return;
    if (!isReSpin(skillId)) {  // a re-spin is spent at once: it is in no list, and the server need not know
        note(skillId, type);
        if (!isServer) Referee::now().learned(*hero_, skillId, type);
    }
    // Stands after note() on purpose: checkNewSkill finds new entries by the length of the lists,
    // so a repeated skill has to be recorded although it is not applied again.
    if (knows(skillId)) return;

    // A copy of the row, so the level set here belongs to this hero and leaves the table as it is.
    SkillData& skill = m_currentSkillList.emplace(skillId, *row).first->second;
    skill.level = 1;
    const SkillEffect* effect = SkillEffect::of(skillId);
    if (effect && (effect->where == SkillEffect::everywhere || Referee::now().bringsGear())) effect->act(*hero_, skill);
    // Health and arrow scale are changed in place, once per skill. The stats are different: they
    // are worked out anew from the base each time.
    if (skill.ModiHP != 0) hero_->health().addMaxHP(skill.ModiHP);
    hero_->arrows().arrowScale *= skill.arrowScale;
    updateBaseAttributes();
    hero_->arrows().updateArrow();
    pool.narrow(m_currentSkillList);
    refreshBulletSkill();
}

void SkillController::note(int skillId, ELearnSkillType type) {
    const bool isChosen = type == ELearnSkillType::eLevel;
    if (!isChosen && m_skinSkillList.empty() && hero_->IsSelf()) hero_->initSkinData();  // its skin's skills first
    (isChosen ? m_learnSkillList : m_skinSkillList).push_back(skillId);
    m_allLearnList.push_back(skillId);
}

// Null if the hero does not have the skill; Look relies on this for its mushrooms.
const SkillData* SkillController::learned(int skillId) const {
    const auto skill = m_currentSkillList.find(skillId);
    return skill == m_currentSkillList.end() ? nullptr : &skill->second;
}

void SkillController::forget(int skillId) { m_currentSkillList.erase(skillId); }

void SkillController::updateBaseAttributes() {
    constexpr float slowerByLevel = 0.985f, fastest = 7.5f;
    // Starts from the base, never from the last result, so calling this again does not multiply a
    // skill in twice.
    Stats now = hero_->base;
    now.hitted *= ArenaRules::now().damage;
    now.updateTime = hero_->attack().updateTimeInit;
    // Level 1 keeps the full speed; at level 11 it is 0.985 to the tenth power, about 0.86 of it.
    now.moveSpeed *= std::pow(slowerByLevel, static_cast<float>(level - 1));
    for (const auto& [id, skill] : m_currentSkillList) {
        now.hit *= skill.ModiHit;
        now.distance *= skill.ModiDistance;
        now.defence *= skill.ModiDefence;
        // These two are times, so the factor divides: 2 halves both and doubles the rate.
        now.hitInter /= skill.ModiHitInter;
        now.updateTime /= skill.ModiHitInter;
        now.hitSpeed *= skill.ModiArrowSpeed;
        // Two heroes can jump over walls without being slower.
        const bool isNimble =
            KqDebug::shared().TEST_NEW_HERO_LOGIC_1220 && (hero_->skinId == 22 || hero_->skinId == 122);
        if (id != Special_ThroughSlow || !isNimble) now.moveSpeed *= skill.ModiSpeed;
        const Weapon* weapon = Weapon::find(skill.type, hero_->skinId);
        // One gentle weapon makes the product 0, whatever the other skills multiply in.
        now.repel *= weapon && weapon->isGentle ? 0 : skill.repel;
    }
    summing(now);
    // The limit comes after summing and before slowing, so slowing starts from at most 7.5.
    now.moveSpeed = std::min(now.moveSpeed, fastest);
    slowing(now);
    hero_->now = now;
}

// Runs at each change of health, hence the early return: the profile is saved only for a new
// record. Online and offline have separate ones, and fractions are cut off, so 120.9 counts as
// 120.
void SkillController::updateArenaMaxHP() {
    UserArenaOne& arena = profile().arenaData().arenaList.at(MatchPlan::now().arena);
    int& best = MatchPlan::now().isOnline ? arena.maxHPonline : arena.maxHPoffline;
    const int now = static_cast<int>(hero_->health().getMaxHP());
    if (best >= now) return;
    best = now;
    profile().SaveArenaData();
}

/// Skills whose row has a list of others put leaves on their hero's shots.
void SkillController::refreshBulletSkill() {
    const auto& shipped = LoadSkill::shippedSkills();  // rows from the server do not have that list
    const auto hasLeaves = [&shipped](int id) {
        const auto row = shipped.find(id);
        return row != shipped.end() && !row->second.skillList.empty();
    };
    const auto first = std::ranges::find_if(m_allLearnList, hasLeaves);
    // The skill learned first wins, and later ones with leaves do not replace it; 0 means none.
    EffetBulletSkillID = first == m_allLearnList.end() ? 0 : *first;
}

// In a room

void SkillController::checkNewSkill(const ServerLists& skills) {
    constexpr float monsterRange = 8;
    if (skills.empty() || skills == told_) return;  // a frame may leave them out
    // Its skin's skills have the higher key and come first, so that the weapon that it chose replaces its skin's.
    for (const auto& [key, ids] : skills | std::views::reverse) {
        const auto type = static_cast<ELearnSkillType>(key);
        // With two ids recorded and three sent, only the third is learned. This needs the server
        // to add new ids at the end.
        const std::size_t known = (type == ELearnSkillType::eLevel ? m_learnSkillList : m_skinSkillList).size();
        for (std::size_t i = known; i < ids.size(); ++i) switchSkillType(ids[i], type, true);
    }
    // Must follow the loop, since each skill learned there rebuilds the stats and would overwrite
    // the range.
    if (hero_->isMonster) hero_->now.distance = monsterRange;
    told_ = skills;
}

// True if a monster's lists differ from the last ones taken in. Ask before checkNewSkill, which
// stores the new lists and so makes both equal. Empty lists never count as a difference.
bool SkillController::isMonsterHaveRebuild(const ServerLists& skills) const {
    return hero_->isMonster && !told_.empty() && !skills.empty() && told_ != skills;
}

void SkillController::updateLevel(int newLevel) {
    if (std::exchange(level, newLevel) != newLevel) hero_->setPlayerScale(LevelManager::scaleOf(level));
}

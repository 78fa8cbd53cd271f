/*
 * Chooses skills for offers, drops and bots by weighted draws from three bags, each cut from the
 * one before. The whole bag is filled once, the current bag is the whole one less what is learned
 * or masked, and the shown bag is the current one less what has been drawn since the last reset.
 * Narrowing and a new offer both reset the shown bag. An offer ends up in nine slots, where the
 * test switch and the guided match may overwrite some of the drawn tiles.
 */
#include "game/hero/skills/SkillPool.h"

#include <algorithm>

#include "engine/object/Game.h"
#include "game/arena/AgeManager.h"
#include "game/arena/map/MapRandomer.h"
#include "game/core/debug/Debugger.h"
#include "game/core/mode/LessonRules.h"
#include "game/data/skills/LoadSkill.h"
#include "game/data/skills/SkillTables.h"
#include "game/data/skills/Weapon.h"
#include "game/hero/LevelManager.h"

namespace {

/// Whether they are the same or of one family, whose cards read the same. An offer has at most one of them, since three
/// alike would be no choice.
bool areAlike(int one, int other) {
    const auto textsOf = [](int skill) {
        const SkillData* row = SkillTables::shared().find(skill);
        return row ? row->ContentID : 0;
    };
    // Zero means no row or no ContentID, so two such skills are alike only if their ids are equal.
    return one == other || (textsOf(one) != 0 && textsOf(one) == textsOf(other));
}

/// The first five offers in the guided match, which show a new player how different skills are.
constexpr std::array<std::array<int, 3>, 5> guided{{
    {Get_Shield, Ability_AddMaxHp1, Special_Nail},
    {Arrow_Forward, Arrow_Up, Arrow_Backward},
    {Ability_Speed, Special_ThroughSlow, Special_ArrowThrough},
    {Melee_Sickle, Change_Radial, Melee_LightSaber},
    {Ability_Health, Arrow_Backward1, Arrow_Up1},  // each helps, whichever weapon was chosen
}};
// Counted from 0, these are the last slots of the reels 0 to 2, 3 to 5 and 6 to 8.
constexpr std::array<int, 3> offered{2, 5, 8};  // slots that can be chosen

/// Whether this skill changes the weapon in the hand.
bool isWeapon(int skill) {
    // Barrage_Gatlin counts as a weapon whatever the weapon table says, and Special_Sniper never
    // does, so both are settled before the lookup.
    if (skill == Barrage_Gatlin) return true;
    return skill != SkillPool::none && skill != Special_Sniper && Weapon::find(static_cast<ESkillType>(skill));
}

}  // namespace

void SkillPool::initCurrentList() {
    if (!whole_.empty()) return;
    auto& weights = SkillTables::shared().m_skillWeight;
    if (weights.empty()) weights = LoadSkill::getSkillWeight(AgeManager::Instance()->getSkillWeightPath());
    // Without weights the bag stays empty, so a later call gets past the first check and tries
    // again.
    if (weights.empty()) return;
    const int mixture = Game::current().random().whole(0, static_cast<int>(weights.size()));
    const bool hasWater = MapRandomer::Instance()->part("Pond(Clone)") != nullptr;
    for (const int skill : std::next(weights.begin(), mixture)->second) {
        if (skill == Special_ThroughBlankG && !hasWater) continue;
        // Only neighbours are merged: 7, 7, 9, 7 becomes 7 with weight 2, 9 with weight 1 and 7
        // with weight 1. The odds are the same as if all were merged, because a draw adds up the
        // weights.
        if (!whole_.empty() && whole_.back().id == skill)
            ++whole_.back().weight;
        else
            whole_.push_back({skill, 1});
    }
    shown_ = current_ = whole_;
}

void SkillPool::narrow(const Learned& learned) {
    const auto& masks = SkillTables::shared().m_SkillMask;
    // Starts again from the whole bag each time. Cutting the current bag further could not bring
    // back a forgotten weapon or the skills that only it had masked.
    current_ = whole_;
    for (const auto& [known, row] : learned) {
        const auto mask = masks.find(known);
        std::erase_if(current_, [&](const Skill& skill) {
            return skill.id == known ||
                   (mask != masks.end() && std::ranges::find(mask->second, skill.id) != mask->second.end());
        });
    }
    shown_ = current_;
}

int SkillPool::draw(const Bag& from) {
    int all = 0;
    for (const Skill& skill : from) all += skill.weight;
    // With weights 2, 1 and 3 the place is 0 to 5: 0 and 1 give the first skill, 2 the second, and
    // 3 to 5 the third. An empty bag skips both loops and gives none.
    int place = Game::current().random().whole(0, all);
    for (const Skill& skill : from)
        if ((place -= skill.weight) < 0) return skill.id;
    return none;
}

int SkillPool::getRandomV1() {
    const int drawn = draw(shown_);
    if (drawn == none) {
        Debugger::LogError("no skill is left to offer");
        return none;
    }
    std::erase_if(shown_, [drawn](const Skill& skill) { return areAlike(drawn, skill.id); });
    return drawn;
}

int SkillPool::getMonsterV1() const {
    // Taken from the current bag and not the shown one, so a skill already drawn for the present
    // offer can still come up here.
    Bag skills = current_;
    std::erase_if(skills, [](const Skill& one) { return isReSpin(one.id); });
    return draw(skills);
}

namespace {
/// Two short lists of skills that do not depend on the weights.
struct Choice : Shared<Choice> {
    std::vector<int> m_unsualList = LoadSkill::getUnusualSkill(), m_bestList = LoadSkill::getBestSkill();
};
}  // namespace

static int anyOf(const std::vector<int>& skills) {
    return skills.empty() ? SkillPool::none : Game::current().random().any(skills);
}

int SkillPool::getMonsterV2() { return anyOf(Choice::shared().m_unsualList); }
int SkillPool::getRandomV3() { return anyOf(Choice::shared().m_bestList); }

int SkillPool::getRandomV2() const {
    std::vector<int> skills = Choice::shared().m_unsualList;
    std::erase_if(skills, [this](int skill) { return std::ranges::find(ran9_, skill) != ran9_.end(); });
    return anyOf(skills);
}

int SkillPool::pick(int level, float rare) {
    constexpr int UnusualMaxCount = 5, BestMaxCount = 1, grown = 4;
    const float luck = Game::current().random().real();
    int skill = none;
    // With rare at 0.2, a luck of 0.1 gives a rare skill until five are counted, and after that an
    // ordinary draw. A luck of 0.35 gives one of the best skills once, from level 5 on.
    if (luck < rare && unusualCount_ < UnusualMaxCount) {
        ++unusualCount_;
        skill = getRandomV2();
    } else if (luck > 0.3f && luck < 0.4f && level > grown && bestCount_ < BestMaxCount) {
        ++bestCount_;
        skill = getRandomV3();
    } else {
        skill = getRandomV1();
    }
    // The slots are cleared only after the draw, because getRandomV2 leaves out what they hold.
    ran9_.fill(none);
    return skill;
}

bool SkillPool::setIndexInRan9(int skill) {
    // The search starts at a random slot and wraps round: from 7 it goes to 8, 0, 1 and so on,
    // trying each slot once.
    const int first = Game::current().random().whole(0, slots);
    for (int i = 0; i < slots; ++i) {
        int& slot = ran9_[static_cast<std::size_t>((first + i) % slots)];
        if (slot != none) continue;
        slot = skill;
        return true;
    }
    Debugger::LogError("没有能放置的位置了!!!!!!!!!!!!!");
    return false;
}

bool SkillPool::tryGetRandomV1IsWeapon() const { return isWeapon(draw(shown_)); }

/// Draws anything but a weapon.
int SkillPool::drawTool() const {
    // The drawn tool is not taken out of the shown bag. It still cannot appear twice in an offer,
    // since random9 calls this only for its last slot.
    Bag tools = shown_;
    std::erase_if(tools,
                  [](const Skill& skill) { return isWeapon(skill.id) || !SkillTables::shared().find(skill.id); });
    return draw(tools);
}

void SkillPool::random9() {
    // Without this reset, skills drawn for the previous offer would stay out of this one.
    shown_ = current_;
    for (int slot = 0; slot < slots; ++slot) {
        int& drawn = ran9_[static_cast<std::size_t>(slot)];
        // Slots are filled in rising order, so tiles 2 and 5 are known by now. If both are
        // weapons, tile 8 must be something else, which leaves the player one choice that is not a
        // weapon.
        if (slot == offered[2] && isWeapon(random(offered[0])) && isWeapon(random(offered[1]))) {
            drawn = drawTool();
            continue;
        }
        drawn = getRandomV1();
        // There are so many weapons that other skills would be rare, so four weapons in ten are drawn again.
        const bool isFirst = slot == offered[0] || slot == offered[1];
        // Of the values 0 to 9, the four 0, 3, 6 and 9 pass the test. The first weapon has already
        // left the shown bag, but the second draw may bring another one.
        if (isFirst && isWeapon(drawn) && Game::current().random().whole(0, 10) % 3 == 0) drawn = getRandomV1();
    }
    if (KqDebug::shared().TEST_UP_LEVEL_USE_SKILL) {
        Game::current().log().error("测试中 升级中一定有某一个技能");
        ran9_[offered[2]] = Change_Radial;
        ran9_[offered[1]] = Arrow_Forwardd6;
    }
    // Comes last, so that the planned tiles replace whatever was put there above.
    followGuide();
}

void SkillPool::followGuide() {
    // Level 1 gives index 0. Level 0 wraps to a huge unsigned number, so the single comparison
    // with the size below catches both ends.
    const auto lesson = static_cast<std::size_t>(LevelManager::Instance()->guideCurrentLevel - 1);
    if (!LessonRules::now().plansOffers || lesson >= guided.size()) return;
    for (std::size_t i = 0; i < offered.size(); ++i) ran9_[static_cast<std::size_t>(offered[i])] = guided[lesson][i];
}

#include "tests/tournament/Pairs.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <numeric>

#include "game/data/LoadSkill.h"
#include "game/data/SkillTables.h"
#include "game/hero/Attack.h"
#include "game/hero/SkillController.h"
#include "tests/tournament/Tally.h"

Pairs::Pairs() {
    for (const char* arena : {"arena_low", "arena_heigh", "arena_hot", "arena_dark", "5v5"})
        for (const auto& [key, weighted] : LoadSkill::getSkillWeight(fmt::format("CSV/{}/skillweight", arena))) {
            Skills skills = weighted;
            std::ranges::sort(skills);
            skills.erase(std::ranges::unique(skills).begin(), skills.end());
            std::erase_if(skills, [](int skill) { return isReSpin(skill) || !SkillTables::shared().find(skill); });
            for (const int known : skills)
                for (const int skill : skills)
                    if (isOffered(skill, {known})) left_[known].set(skill);
            offers_.push_back(std::move(skills));
        }
}

bool Pairs::isOffered(int skill, const Skills& known) {
    const auto& masks = SkillTables::shared().m_SkillMask;
    return std::ranges::none_of(known, [&](int one) {
        const auto mask = masks.find(one);
        return one == skill || (mask != masks.end() && std::ranges::count(mask->second, skill) > 0);
    });
}

int Pairs::next(const Skills& offers, const Skills& known) const {
    int best = SkillPool::none, most = -1;
    for (const int skill : offers) {
        if (!isOffered(skill, known)) continue;
        int meets = 0;
        for (const int one : known)
            if (const auto left = left_.find(one); left != left_.end()) meets += left->second[skill];
        if (meets > most) best = skill, most = meets;
    }
    return best;
}

void Pairs::learn(PlayerEvent& hero, int skill) {
    for (const int known : hero.skills().m_allLearnList) left_[known].reset(skill);
    hero.skills().switchSkillType(skill, ELearnSkillType::eLevel);
}

void Pairs::teach(PlayerEvent& hero) {
    constexpr int highest = 25;
    Random& chance = hero.game().random();
    const Skills& offers = offers_[static_cast<std::size_t>(chance.whole(0, static_cast<int>(offers_.size())))];
    const Skills& known = hero.skills().m_allLearnList;
    // It begins with one that still has many to meet.
    const auto toMeet = [this](int skill) { return left_[skill].count(); };
    Skills first = offers;
    std::erase_if(first, [&](int skill) { return !isOffered(skill, known); });
    if (!first.empty()) learn(hero, *std::ranges::max_element(first, {}, toMeet));
    for (int level = 1; level < highest; ++level) {
        const int skill = next(offers, known);
        if (skill == SkillPool::none) return;
        learn(hero, skill);
    }
}

std::size_t Pairs::left() const {
    return std::accumulate(left_.begin(), left_.end(), std::size_t{0},
                           [](std::size_t sum, const auto& one) { return sum + one.second.count(); });
}

std::string Pairs::text() const {
    std::string text;
    for (const auto& [known, skills] : left_)
        for (int skill = 0; skill < Type_Over; ++skill)
            if (skills[skill]) text += fmt::format("{}, then {}\n", nameOf(known), nameOf(skill));
    return text;
}

void ShortLife::onBegin() {
    constexpr float shortest = 0.5f, longest = 2, own = 8;  // the match ends with that one
    game().part<Pairs>().teach(hero());
    after(hero().IsSelf() ? own : game().random().real(shortest, longest), [this] { hero().playFellGround(); });
    attack();
}

/// Presses and lets go again, soon or after a full charge.
void ShortLife::attack() {
    constexpr float quick = 0.05f, slow = 0.7f;
    if (hero().getIsDead()) return;
    Random& chance = game().random();
    Attack& attack = hero().attack();
    attack.isHeld() ? attack.release() : attack.press({chance.real(-1, 1), chance.real(-1, 1)});
    after(chance.real(quick, slow), &ShortLife::attack);
}

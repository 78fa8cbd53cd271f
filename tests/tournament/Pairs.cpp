/*
 * Finds out which ordered pairs of skills could meet in one hero and has heroes live through them.
 * The constructor gathers the pairs from the offers of all arenas, `teach` builds a hero around
 * one that is still open, and `note` strikes off what that hero had. `ShortLife` drives this
 * through the one `Pairs` of the game: it teaches at the beginning, attacks in a loop of timers,
 * and notes the hero just before it falls or is removed.
 */
#include "tests/tournament/Pairs.h"

#include <fmt/format.h>

#include <algorithm>
#include <numeric>

#include "game/combat/AIManager.h"
#include "game/core/GameValues.h"
#include "game/data/skills/LoadSkill.h"
#include "game/data/skills/SkillTables.h"
#include "game/data/skills/Weapon.h"
#include "game/hero/Attack.h"
#include "game/hero/Shot.h"
#include "game/hero/skills/SkillController.h"
#include "tests/tournament/Tally.h"

/// A hero has one weapon and one path; the next one replaces it.
enum class Kind { any, weapon, path };
// Paths are the skills from `Trajectory_CurveSmall` to `Trajectory_Random`, both included;
// whatever is neither path nor weapon can be held beside others.
static Kind kindOf(int skill) {
    if (skill >= Trajectory_CurveSmall && skill <= Trajectory_Random) return Kind::path;
    return skill != TYPE_END && Weapon::find(static_cast<ESkillType>(skill)) ? Kind::weapon : Kind::any;
}

Pairs::Pairs() {
    // Each list of weighted skills becomes one entry of `offers_`, while `left_` joins the pairs
    // of all lists. Two skills 1 and 2 that do not mask each other give both 1 then 2 and 2 then
    // 1.
    for (const char* arena : {"arena_low", "arena_heigh", "arena_hot", "arena_dark", "5v5"})
        for (const auto& [key, weighted] : LoadSkill::getSkillWeight(fmt::format("CSV/{}/skillweight", arena))) {
            Skills skills = weighted;
            // Sorting brings equal skills together, as `unique` only finds neighbours.
            std::ranges::sort(skills);
            skills.erase(std::ranges::unique(skills).begin(), skills.end());
            std::erase_if(skills, isReSpin);
            for (const int known : skills)
                for (const int skill : skills)
                    if (isOffered(skill, {known})) left_[known].set(skill);
            offers_.push_back(std::move(skills));
        }
}

// A skill is not offered if it is known already or if the mask of a known one lists it. Masks work
// one way: A may shut out B while B still allows A. With nothing known, everything is offered.
bool Pairs::isOffered(int skill, const Skills& known) {
    const auto& masks = SkillTables::shared().m_SkillMask;
    return std::ranges::none_of(known, [&](int one) {
        const auto mask = masks.find(one);
        return one == skill || (mask != masks.end() && std::ranges::count(mask->second, skill) > 0);
    });
}

// Looks up without adding an entry; a first skill that has none has no pairs left.
bool Pairs::isLeft(int known, int skill) const {
    const auto others = left_.find(known);
    return others != left_.end() && others->second[skill];
}

/// Teaches more skills that replace no others, starting with those that still have to meet most known ones, or `last`.
void Pairs::fill(PlayerEvent& hero, const Skills& offers, std::size_t most, int last) const {
    // A reference to the hero's own list, which grows with each skill taught below; the loop
    // counts on that.
    const Skills& known = hero.skills().m_allLearnList;
    while (known.size() < most) {
        // One path may be taught if the hero has none, but not if `last` is a path, which would
        // replace it. Weapons are left out altogether.
        const bool hasPath = kindOf(last) == Kind::path || std::ranges::count(known, Kind::path, kindOf) > 0;
        int best = SkillPool::none, meets = -1;
        for (const int skill : offers) {
            const bool isOther = kindOf(skill) == Kind::weapon || (kindOf(skill) == Kind::path && hasPath);
            if (isOther || skill == last || !isOffered(skill, known)) continue;
            // A skill that shuts out `last` would spoil the pair for which it is reserved.
            if (last != SkillPool::none && !isOffered(last, {skill})) continue;
            // One point if `last` still has to follow this skill, and one for each skill still
            // held that it has yet to follow. Replaced skills remain in the list but earn nothing.
            int count = isLeft(skill, last);
            for (const int one : known) count += hero.skills().knows(one) && isLeft(one, skill);
            // Starting from -1, even a skill with no open pair is taken, so the hero fills up
            // regardless. Of equals, the first in the offers wins.
            if (count > meets) best = skill, meets = count;
        }
        if (best == SkillPool::none) return;
        hero.skills().switchSkillType(best, ELearnSkillType::eLevel);
    }
}

// Learns the first of an open pair, fills up to 12 skills, then learns the second and fills up to
// 25. So the second meets a dozen others at once, and not just its partner.
void Pairs::teach(PlayerEvent& hero) {
    constexpr std::size_t half = 12, all = 25;  // skills of a long life
    Random& chance = hero.game().random();
    const Skills& offers = chance.any(offers_);
    const Skills& known = hero.skills().m_allLearnList;
    std::vector<std::pair<int, int>> waiting;
    for (const int first : offers)
        for (const int second : offers)
            if (isLeft(first, second) && isOffered(first, known) && isOffered(second, known))
                waiting.emplace_back(first, second);
    // This list of offers may be done while others still have open pairs; the hero then simply
    // gets as many skills as fit.
    if (waiting.empty()) return fill(hero, offers, all, SkillPool::none);
    const auto [first, second] = chance.any(waiting);
    hero.skills().switchSkillType(first, ELearnSkillType::eLevel);
    fill(hero, offers, half, second);
    hero.skills().switchSkillType(second, ELearnSkillType::eLevel);
    fill(hero, offers, all, SkillPool::none);
}

// Walks through all pairs in the order of learning: three skills A, B, C give A-B, A-C and B-C.
void Pairs::note(const PlayerEvent& hero) {
    const Skills& all = hero.skills().m_allLearnList;
    for (auto second = all.begin(); second != all.end(); ++second)
        for (auto first = all.begin(); first != second; ++first) {
            const bool areHeld = hero.skills().knows(*first) && hero.skills().knows(*second);
            // Two weapons or two paths cannot be held together, as the later replaces the earlier.
            // Having learned them in this order is all there is to test.
            const bool isNext = kindOf(*first) != Kind::any && kindOf(*first) == kindOf(*second);
            if (areHeld || isNext) left_[*first].reset(*second);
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

// Teaching comes first, so that the very first attack already has all the skills.
void ShortLife::onBegin() {
    constexpr float shortest = 0.5f, longest = 1.5f, own = 8;  // seconds; the match ends with the player's own hero
    game().part<Pairs>().teach(hero());
    endsFrom_ = game().time() + (hero().IsSelf() ? own : game().random().real(shortest, longest));
    attack();
}

/// Presses and lets go again, soon or after a full charge.
void ShortLife::attack() {
    // Each call does the opposite of the last, press or release, and sets the timer for the next.
    // A dead hero sets none, which ends the chain.
    constexpr float quick = 0.05f, slow = 0.7f;
    if (hero().getIsDead()) return;
    Random& chance = game().random();
    Attack& attack = hero().attack();
    attack.isHeld() ? attack.release() : attack.press({chance.real(-1, 1), chance.real(-1, 1)});
    after(chance.real(quick, slow), &ShortLife::attack);
}

bool ShortLife::hasShots() const {
    const auto shots = GameValues::Instance()->ArrowObjects->allInChildren<Shot>();
    return std::ranges::any_of(shots, [this](const Shot* shot) { return shot->isFlying && shot->owner == &hero(); });
}

/// Ends at a random moment while a shot is flying, or after a while if the hero has none.
void ShortLife::onFixedStep() {
    // A chance of 0.15 per step spreads the end over about seven steps on average, so shots are
    // caught at different stages of flight. After two more seconds it no longer needs a shot.
    constexpr double patience = 2;
    constexpr float often = 0.15f;
    const double over = game().time() - endsFrom_;
    if (over < 0 || hero().getIsDead() || !game().random().chance(often)) return;
    if (over > patience || hasShots()) end();
}

void ShortLife::end() {
    // Before the hero goes, as its list of skills is read here.
    game().part<Pairs>().note(hero());
    // The player's own hero can only fall; of the bots, about half are removed instead, which is
    // the other way for an owner to vanish from its shots.
    if (hero().IsSelf() || game().random().chance(0.5f))
        hero().playFellGround();
    else
        AIManager::Instance()->destoryAI(object());
}

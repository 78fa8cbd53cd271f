#pragma once
#include <array>
#include <map>
#include <vector>

#include "game/data/skills/SkillData.h"

/// What a hero may still be offered: a bag with every skill of the arena, each as often in it as it weighs. What the
/// hero learns leaves the bag, with whatever would do nothing beside it; a weapon that another one replaces comes back.
class SkillPool {
public:
    static constexpr int none = 0;  ///< what an empty bag gives
    static constexpr int slots = 9;
    using Learned = std::map<int, SkillData>;

    /// Takes one of the mixtures that the arena has. Once for each hero.
    void initCurrentList();
    /// Takes out what the hero knows, and what that makes useless.
    void narrow(const Learned& learned);
    /// A weapon or a path was replaced: it may come again, as often as it did.
    void addToRandom(int skill);

    /// One skill by chance. Until the next offer or the next learned skill, neither it nor its family comes again.
    int getRandomV1();
    /// What a monster leaves behind: any but a re-spin, and it stays in the bag.
    int getMonsterV1() const;
    /// The same where it leaves a rare one.
    static int getMonsterV2();

    // What bots may pick: mostly one of the bag, a few times a rare one, and once, when they have grown, one of the
    // best.
    int getRandomAISkillLow(int level) { return pick(level, 0.2f); }
    int getRandomAISkillHeigh(int level) { return pick(level, 0.3f); }
    int getRandomAISkill() { return getRandomV1(); }
    int getRandomV2() const;              ///< a rare one that is not offered now
    static int getRandomV3();             ///< one of the best
    bool setIndexInRan9(int skill);       ///< into any free slot of the offer; false when there is none
    bool tryGetRandomV1IsWeapon() const;  ///< whether a skill by chance is a weapon; it stays in the bag

    /// Draws the nine tiles of an offer. The third of each reel is what can be chosen.
    void random9();
    int random(int slot) const { return ran9_.at(static_cast<std::size_t>(slot)); }

private:
    struct Skill {
        int id, weight;
    };
    using Bag = std::vector<Skill>;

    static Bag mixture(int key);
    static int draw(const Bag& from);
    int drawTool() const;
    int pick(int level, float rare);
    void followGuide();

    int skillRandomMix_ = -1;  // the row of the weight table
    Bag current_;
    Bag shown_;  // what the next draws may give
    std::array<int, slots> ran9_{};
    int unusualCount_ = 0, bestCount_ = 0;  // picks of that kind
};

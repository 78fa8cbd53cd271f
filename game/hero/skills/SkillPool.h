#pragma once
#include <array>
#include <map>
#include <vector>

#include "game/data/skills/SkillData.h"

/// The skills that a hero can still be offered: a bag with the skills of the arena, each as often as its weight says.
/// When the hero learns a skill, it is taken out, with others that would now be useless. A replaced weapon is put back,
/// with those that only that weapon made useless.
class SkillPool {
public:
    static constexpr int none = 0;  ///< drawn from an empty bag
    static constexpr int slots = 9;
    using Learned = std::map<int, SkillData>;

    /// Fills the bag with one of the arena's mixtures. Only the first call counts.
    void initCurrentList();
    /// Leaves what the hero has not learned, and what is of use with what it has.
    void narrow(const Learned& learned);

    /// Draws a skill. Neither it nor its family is drawn again before the next offer or the next learned skill.
    int getRandomV1();
    /// Draws what a monster leaves behind: any skill but a re-spin. It also stays in the bag.
    int getMonsterV1() const;
    /// Draws a rare skill that a monster leaves behind.
    static int getMonsterV2();

    /// Draws the nine tiles of an offer, three for each reel. The player can choose the third ones.
    void random9();
    int random(int slot) const { return ran9_.at(static_cast<std::size_t>(slot)); }

    // Kept for others: the game itself calls none of these
    int getRandomV2() const;   ///< a rare skill that is not offered now
    static int getRandomV3();  ///< one of the best skills
    // The choices of bots: mostly skills from the bag, up to five rare ones, and above level 4 one of the best
    int getRandomAISkillLow(int level) { return pick(level, 0.2f); }
    int getRandomAISkillHeigh(int level) { return pick(level, 0.3f); }
    int getRandomAISkill() { return getRandomV1(); }
    bool setIndexInRan9(int skill);       ///< puts it into a free slot of the offer; false if there is none
    bool tryGetRandomV1IsWeapon() const;  ///< draws a skill and puts it back: was it a weapon?

private:
    struct Skill {
        int id, weight;
    };
    using Bag = std::vector<Skill>;

    static int draw(const Bag& from);
    int drawTool() const;
    int pick(int level, float rare);
    void followGuide();

    Bag whole_;    // all that the arena offers
    Bag current_;  // what is left of it
    Bag shown_;    // what can be drawn next
    std::array<int, slots> ran9_{};
    int unusualCount_ = 0, bestCount_ = 0;  // how many a bot has picked
};

#pragma once
#include <deque>
#include <tuple>
#include <utility>

/// What the player's own hero did in an online match since the last message to the server. `BattleNet` tells it with
/// the next one, and then everything here is as at the start.
struct Untold {
    int learnSkillId = -1, learnSkillType = -1;  ///< a message has room for one; see `learn`
    int incExp = -1;                             ///< experience for a monster
    std::int64_t enemyId = 0;                    ///< whom it hit last
    float enemyHurt = 0;                         ///< health that others lost to it, below 0
    float myHurt = 0;                            ///< health that it won, or lost if below 0
    int eatObjId = -1, eatObjType = -1;

    /// It has learned a skill, which goes up as soon as those before it have.
    void learn(int skill, int type) {
        learnt_.emplace_back(skill, type);
        if (learnSkillId == -1) nextSkill();
    }
    /// A message has told it.
    void clearTold() {
        auto waiting = std::move(learnt_);
        *this = {};
        learnt_ = std::move(waiting);
        nextSkill();
    }

private:
    void nextSkill() {
        if (learnt_.empty()) return;
        std::tie(learnSkillId, learnSkillType) = learnt_.front();
        learnt_.pop_front();
    }

    std::deque<std::pair<int, int>> learnt_;  // what has to wait for another message
};

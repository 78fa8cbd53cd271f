#pragma once
#include <deque>
#include <tuple>
#include <utility>

/// What the player's hero has done in an online match since the last message to the server. `BattleNet` sends it with
/// the next message and then resets it.
struct Untold {
    int learnSkillId = -1, learnSkillType = -1;  ///< a message has room for only one; see `learn`
    int incExp = -1;                             ///< experience for killing a monster
    std::int64_t enemyId = 0;                    ///< the enemy it last hit
    float enemyHurt = 0;                         ///< health that others lost through it, as a negative number
    float myHurt = 0;                            ///< health that it gained; negative if it lost some
    int eatObjId = -1, eatObjType = -1;

    /// Records a learned skill. It is sent after all skills learned earlier.
    void learn(int skill, int type) {
        learnt_.emplace_back(skill, type);
        if (learnSkillId == -1) nextSkill();
    }
    /// Called after a message was sent: resets everything but the skills still waiting.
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

    std::deque<std::pair<int, int>> learnt_;  // skills waiting for a later message
};

#pragma once
#include <algorithm>
#include <deque>
#include <utility>

#include "engine/base/Maths.h"

/// What the player's hero has done in an online match since the last message to the server. `BattleNet` sends it with
/// the next message and then calls `clearTold`. A message has room for one skill, one enemy and one piece of food; what
/// is left over waits for the messages after it.
struct Untold {
    int learnSkillId = -1, learnSkillType = -1;  ///< see `learn`
    int incExp = -1;                             ///< experience for killing a monster
    std::int64_t enemyId = 0;                    ///< an enemy that it has hit; see `strike`
    float enemyHurt = 0;                         ///< health that this enemy lost by it, as a negative number
    float enemyX = 0, enemyY = 0;                ///< where that was; kept until the next hit
    float myHurt = 0;                            ///< health that it gained; negative if it lost some
    int eatObjId = -1, eatObjType = -1;          ///< see `eat`

    void learn(int skill, int type) {
        learnt_.push_back({skill, type});
        if (learnSkillId == -1) nextSkill();
    }
    /// Records a hit. Several hits on the same enemy are sent together.
    void strike(std::int64_t enemy, float damage, vec2 place) {
        auto blow = std::ranges::find(blows_, enemy, &Blow::enemy);
        if (blow == blows_.end()) blow = blows_.insert(blow, {.enemy = enemy});
        blow->hurt -= damage;
        blow->place = place;
        if (enemyId == 0 || enemyId == enemy) nextBlow();
    }
    void eat(int id, int type) {
        eaten_.push_back({id, type});
        if (eatObjId == -1) nextBite();
    }
    /// Called after a message was sent: goes on with what is waiting.
    void clearTold() {
        learnSkillId = learnSkillType = incExp = eatObjId = eatObjType = -1;
        enemyId = 0;
        enemyHurt = myHurt = 0;
        nextSkill();
        nextBlow();
        nextBite();
    }

private:
    struct Thing {
        int id, type;
    };
    struct Blow {
        std::int64_t enemy = 0;
        float hurt = 0;
        vec2 place{0};
    };

    void nextSkill() { take(learnt_, learnSkillId, learnSkillType); }
    void nextBite() { take(eaten_, eatObjId, eatObjType); }
    static void take(std::deque<Thing>& waiting, int& id, int& type) {
        if (waiting.empty()) return;
        id = waiting.front().id;
        type = waiting.front().type;
        waiting.pop_front();
    }
    /// Adds a blow that waits for this enemy, or else the oldest one.
    void nextBlow() {
        const auto same = std::ranges::find(blows_, enemyId, &Blow::enemy);
        const auto next = same == blows_.end() ? blows_.begin() : same;
        if (next == blows_.end()) return;
        enemyId = next->enemy;
        enemyHurt += next->hurt;
        enemyX = next->place.x;
        enemyY = next->place.y;
        blows_.erase(next);
    }

    std::deque<Thing> learnt_, eaten_;
    std::deque<Blow> blows_;  // one for each enemy
};

#pragma once
#include <map>
#include <vector>

#include "engine/object/Signal.h"
#include "game/data/skills/SkillData.h"
#include "game/hero/PlayerEvent.h"
#include "game/hero/skills/SkillPool.h"

/// How a hero came by a skill. The server knows the lists by these numbers.
enum class ELearnSkillType {
    eLevel = 1,  ///< chosen at a level
    eMonster,    ///< of its skin, or found on the ground
};

/// What a hero has learned, and what that makes of its numbers. Never knows what a skill does: `SkillEffect` does.
class SkillController : public Component {
public:
    using ServerLists = std::map<int, std::vector<int>>;  ///< learned skills by the way in which they were

    int level = 1;
    int totalCount = 0;  ///< its score

    void check();

    /// Every way to a skill ends here. `isServer`: it comes from there, so it need not be told.
    void switchSkillType(int skillId, ELearnSkillType type, bool isServer = false);
    bool knows(int skillId) const { return m_currentSkillList.contains(skillId); }
    /// The hero's own copy of the skill's row, or none.
    const SkillData* learned(int skillId) const;
    /// Another one takes its place: its factors are gone, and it may be offered again.
    void forget(int skillId);

    std::map<int, SkillData> m_currentSkillList;  ///< a replaced weapon leaves it
    std::vector<int> m_learnSkillList, m_skinSkillList, m_allLearnList;
    int EffetBulletSkillID = 0;  ///< the skill that gives shots their leaves, or 0

    /// Sums `now` up from `base` and everything learned.
    void updateBaseAttributes();
    /// The most health that the player's hero could have in an arena is remembered: some heroes are won by it.
    void updateArenaMaxHP();
    /// Asks for the factors that depend on the moment, such as standing still, whenever `now` is summed up.
    Signal<Stats&> summing;

    SkillPool pool;  ///< from which it is offered more

    // In a room
    /// Learns what the server's lists have more than this hero.
    void checkNewSkill(const ServerLists& skills);
    /// Whether a monster became another one; then whoever moves it makes it anew.
    bool isMonsterHaveRebuild(const ServerLists& skills) const;
    /// The level that the server tells, and the size that goes with it.
    void updateLevel(int level);

    void onCreate() override { hero_ = object().get<PlayerEvent>(); }

private:
    void note(int skillId, ELearnSkillType type);
    void refreshBulletSkill();

    PlayerEvent* hero_ = nullptr;
    ServerLists told_;  // last
};

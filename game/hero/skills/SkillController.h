#pragma once
#include <map>
#include <vector>

#include "engine/object/Signal.h"
#include "game/data/skills/SkillData.h"
#include "game/hero/PlayerEvent.h"
#include "game/hero/skills/SkillPool.h"

/// How a hero got a skill. The server uses these numbers for its lists.
enum class ELearnSkillType {
    eLevel = 1,  ///< chosen at a level
    eMonster,    ///< from its skin, or found on the ground
};

/// The skills that a hero has learned, and its numbers with them. What a single skill does is in its `SkillEffect`.
class SkillController : public Component {
public:
    using ServerLists = std::map<int, std::vector<int>>;  ///< learned skills, by `ELearnSkillType`

    int level = 1;
    int totalCount = 0;  ///< its score

    void check();

    /// Learns a skill. All skills are learned by this call. `isServer`: the server says so, and need not be told.
    void switchSkillType(int skillId, ELearnSkillType type, bool isServer = false);
    bool knows(int skillId) const { return m_currentSkillList.contains(skillId); }
    /// The hero's own copy of the skill's row, or null.
    const SkillData* learned(int skillId) const;
    /// Another weapon or path replaces this one: its factors no longer count, and it may be offered again.
    void forget(int skillId);

    std::map<int, SkillData> m_currentSkillList;  ///< what it knows now, without replaced weapons
    std::vector<int> m_learnSkillList, m_skinSkillList, m_allLearnList;
    int EffetBulletSkillID = 0;  ///< the skill that puts leaves on its shots, or 0

    /// Computes the hero's `now` from its `base` and everything learned.
    void updateBaseAttributes();
    /// Saves the player's record of maximum health in this arena, which unlocks some heroes.
    void updateArenaMaxHP();
    /// Emitted whenever `now` is computed, for changes that depend on the moment, such as standing still.
    Signal<Stats&> summing;
    Signal<Stats&> slowing;  ///< the same, for what slows even the fastest hero

    SkillPool pool;  ///< what it can still be offered

    // In a room
    /// Learns the skills in the server's lists that this hero does not have yet.
    void checkNewSkill(const ServerLists& skills);
    /// Whether the lists show that this id now belongs to another monster, which then needs a new copy.
    bool isMonsterHaveRebuild(const ServerLists& skills) const;
    /// Sets the level that the server has sent, and the size for that level.
    void updateLevel(int level);

    void onCreate() override { hero_ = object().get<PlayerEvent>(); }

private:
    void note(int skillId, ELearnSkillType type);
    void refreshBulletSkill();

    PlayerEvent* hero_ = nullptr;
    ServerLists told_;  // the server's last lists
};

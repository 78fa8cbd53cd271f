#pragma once
#include "engine/object/World.h"
#include "game/combat/SkillManager.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Attack.h"
#include "game/hero/Fall.h"
#include "game/hero/HPController.h"
#include "game/hero/Shot.h"
#include "game/hero/look/Look.h"
#include "game/hero/skills/SkillController.h"
#include "tests/unit/hero/Heroes.h"

/// An arena for heroes who know skills and fight.
struct Fights : Heroes {
    Fights() { SkillManager::Instance()->initCSV(); }

    /// A hero that aims to the right (heading 90) and knows these skills.
    PlayerEvent& fighter(const std::vector<int>& skills = {}, vec2 place = vec2(0), EPlayerType type = eAI) {
        constexpr int noSkillsOfItsOwn = 19;
        PlayerEvent& made = hero(place, noSkillsOfItsOwn, type);
        made.look().body().transform().setAngles(vec3(0));
        for (const int skill : skills) made.skills().switchSkillType(skill, ELearnSkillType::eLevel);
        return made;
    }
    /// A hero to be hit, with health for any number of hits.
    PlayerEvent& target(vec2 place) {
        PlayerEvent& made = fighter({}, place);
        made.health().setMaxHP(1000);
        made.health().setHP(1000);
        return made;
    }
    static float lost(const PlayerEvent& hero) { return hero.health().getMaxHP() - hero.health().getHP(); }

    /// The shots in flight, oldest first.
    std::vector<Shot*> shots() const {
        auto flying = arena.allInChildren<Shot>();
        std::erase_if(flying, [](const Shot* shot) { return !shot->isFlying; });
        return flying;
    }
};

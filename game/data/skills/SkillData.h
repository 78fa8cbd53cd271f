#pragma once
#include <string>
#include <vector>

#include "game/core/text/Record.h"
#include "game/data/skills/ESkillType.h"

/// A skill as described by its table, whether shipped or from the server. The meaning of the four values depends on the
/// skill.
struct SkillData {
    ESkillType type = TYPE_END;
    int ContentID = 0;  ///< id of its texts
    // Factors for the hero's own values while it has the skill
    float ModiHit = 1, ModiDefence = 1, ModiSpeed = 1, ModiDistance = 1, ModiArrowSpeed = 1, ModiHitInter = 1;
    float ModiHP = 0;  ///< added to the maximum health
    float rate = 1;    ///< the chance that it takes effect, from 0 to 1
    int maxLevel = 0;
    float value1 = 0, value2 = 0, value3 = 0, value4 = 0;
    float repel = 1, arrowScale = 1;  ///< factors for the push and size of shots
    std::string icon;
    int level = 1;
    std::string path;            ///< template of the object that the skill creates
    std::vector<int> skillList;  ///< only in the shipped table
    WIRE(type, ContentID, ModiHit, ModiDefence, ModiSpeed, ModiDistance, ModiArrowSpeed, ModiHitInter, ModiHP, rate,
         maxLevel, value1, value2, value3, value4, repel, arrowScale, icon, level, path)
};

/// The text ids of a skill.
struct SkillContent {
    int id = 0;
    std::string name, content, tips, path;
};

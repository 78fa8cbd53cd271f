#pragma once
#include "game/data/skills/ESkillType.h"

/// What is the same for every weapon of a kind.
namespace Utils {
/// Whether a skill's chance comes true.
bool getRandom(ESkillType type);
ESkillType getSkillDecType(ESkillType type);  ///< the kind of defence that helps against a weapon, or none
bool isTopArrow(ESkillType type);             ///< carried on top of the head
}  // namespace Utils

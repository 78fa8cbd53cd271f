#pragma once
#include "game/data/skills/ESkillType.h"

/// Helpers about skills that several subsystems use.
namespace Utils {
/// Draws whether a skill that only works sometimes takes effect this time.
bool getRandom(ESkillType type);
ESkillType getSkillDecType(ESkillType type);  ///< the skill that protects against a weapon, or none
bool isTopArrow(ESkillType type);             ///< carried on top of the head
}  // namespace Utils

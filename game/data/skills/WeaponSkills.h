#pragma once
#include "game/data/skills/Weapon.h"

/// Questions about skills and weapons.
namespace Utils {
// Kept for others: the game itself calls none of these
/// Draws whether a skill that only works sometimes takes effect this time.
bool getRandom(ESkillType type);
ESkillType getSkillDecType(ESkillType type);  ///< the skill that protects against a weapon, or none
bool isTopArrow(ESkillType type);             ///< carried on top of the head
inline TemplateName getArrowPath(ESkillType type) { return Weapon::of(type).shot; }  ///< the template of its shots
}  // namespace Utils

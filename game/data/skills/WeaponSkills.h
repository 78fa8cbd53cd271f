#pragma once
#include "game/data/skills/ESkillType.h"

/// Questions about skills that several subsystems ask.
namespace Utils {
/// Whether a skill that works only sometimes does so now.
bool getRandom(ESkillType type);
ESkillType getSkillDecType(ESkillType type);  ///< the kind of defence that helps against a weapon, or none
bool isTopArrow(ESkillType type);             ///< carried on top of the head
}  // namespace Utils

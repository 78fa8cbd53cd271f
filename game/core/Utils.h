#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "game/data/ESkillType.h"

class Label;
class Object;

/// Small questions that the match and its screens share.
namespace Utils {
/// Heading of a direction in degrees: up is 360, right 270, down 180, left (exactly) 450, and between up and left 0 to
/// 90. Callers turn it into a rotation, where the odd ones come out right.
float getAngle(float x, float y);
/// Whether a skill's chance comes true.
bool getRandom(ESkillType type);

std::string getArrowPath(ESkillType type);   ///< template of a weapon's shot
ESkillType getSkillDecType(ESkillType type); ///< the kind of defence that helps against a weapon, or none
bool isTopArrow(ESkillType type);            ///< carried on top of the head
std::string getTitle(int index);             ///< of so many kills in a row
std::string GetHeroIconName(int skinID);
std::string GetHeroIconName(std::string_view skinID);

/// The key of a pet: its number and its owner's.
std::string getBabyId(int id, std::int64_t entityId);
int getBabyId2(std::string_view key);

// In team matches, by entity id
bool isBlue(std::int64_t entityId);  ///< on the player's own side
bool isRed(std::int64_t entityId);
bool isMyTeam(std::int64_t myEntityId, std::int64_t other);
/// Whether these heroes must not harm each other.
bool isMyTeam(const Object* me, const Object* other);

/// Cuts a label's text to what its box holds, with "..." at the end.
void resetLabelText(Label* label);

/// One line about the player's coins, diamonds or results, for who looks into a complaint later.
void saveLog(std::string_view strLog);
std::string getLogFilePath();
void readLog();
}  // namespace Utils

#pragma once
#include <cstdint>
#include <string>
#include <string_view>

class Label;

/// Small questions that the match and its screens share. Those that need more than numbers and texts stand with what
/// they are about: `data/skills/WeaponSkills.h`, `net/battle/Sides.h`, `hero/Friends.h`.
namespace Utils {
/// Heading of a direction in degrees: up is 360, right 270, down 180, left (exactly) 450, and between up and left 0 to
/// 90. Callers turn it into a rotation, where the odd ones come out right.
float getAngle(float x, float y);
/// The way that a heading (see `headingOf`) points along the ground.
vec3 wayOf(float heading);

std::string getTitle(int index);  ///< of so many kills in a row
std::string GetHeroIconName(int skinID);
std::string GetHeroIconName(std::string_view skinID);

/// The key of a pet: its number and its owner's.
std::string getBabyId(int id, std::int64_t entityId);
int getBabyId2(std::string_view key);

/// Cuts a label's text to what its box holds, with "..." at the end.
void resetLabelText(Label* label);

/// One line about the player's coins, diamonds or results, for whoever looks into a complaint later.
void saveLog(std::string_view strLog);
std::string getLogFilePath();
void readLog();
}  // namespace Utils

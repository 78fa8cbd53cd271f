#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Maths.h"

class Label;

/// Small helpers that the match and its screens share. Helpers that need more than numbers and texts are next to their
/// subject: `data/skills/WeaponSkills.h`, `net/battle/Sides.h`, `hero/Friends.h`.
namespace Utils {
/// Heading of a direction in degrees: up is 360, right 270, down 180, left (exactly) 450, and between up and left 0 to
/// 90. Callers turn it into a rotation, where values beyond a full turn do no harm.
float getAngle(float x, float y);
/// The direction along the ground for a heading (see `headingOf`).
vec3 wayOf(float heading);

std::string getTitle(int index);  ///< the title shown for that many kills in a row
std::string GetHeroIconName(int skinID);
std::string GetHeroIconName(std::string_view skinID);

/// The key of a pet: its number and its owner's entity id.
std::string getBabyId(int id, std::int64_t entityId);

/// Shortens a label's text to what fits its box, ending in "...".
void resetLabelText(Label* label);

/// Logs one line about the player's coins, diamonds or results, to help investigate complaints.
void saveLog(std::string_view strLog);
std::string getLogFilePath();

// Kept for others: the game itself calls none of these
int getBabyId2(std::string_view key);  ///< the pet's number
void readLog();                        ///< repeats all lines for developers
}  // namespace Utils

#pragma once
#include <cstdint>

/// Tells the sides in team matches apart by the entity ids that the server assigns.
namespace Utils {
bool isBlue(std::int64_t entityId);  ///< on the player's own side
bool isMyTeam(std::int64_t myEntityId, std::int64_t other);

// Kept for others: the game itself calls none of these
bool isRed(std::int64_t entityId);
}  // namespace Utils

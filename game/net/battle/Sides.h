#pragma once
#include <cstdint>

/// Which side fights for whom in team matches, by the entity ids that the server gives.
namespace Utils {
bool isBlue(std::int64_t entityId);  ///< on the player's own side
bool isRed(std::int64_t entityId);
bool isMyTeam(std::int64_t myEntityId, std::int64_t other);
}  // namespace Utils

#pragma once
#include <cstdint>

class Object;
class PlayerEvent;

namespace Utils {
/// Whether these heroes must not harm each other.
bool isMyTeam(const Object* me, const Object* other);
/// The number of a hero in a match of two sides, or `nobody`. Shots remember it, since they may outlive their hero.
std::int64_t entityOf(const PlayerEvent& hero);
constexpr std::int64_t nobody = -1;
/// Whether the hero with that number must not harm this one.
bool isFriend(std::int64_t entity, const PlayerEvent& other);
}  // namespace Utils

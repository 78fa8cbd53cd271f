#pragma once

class Object;

namespace Utils {
/// Whether these heroes must not harm each other.
bool isMyTeam(const Object* me, const Object* other);
}  // namespace Utils

#pragma once
#include <cstdint>

#include "engine/base/Maths.h"

/// Scales a picture down to half its width and height, averaging four pixels into one. An odd last row or column is
/// used twice.
void halve(const std::uint32_t* from, ivec2 size, std::uint32_t* to);

#pragma once
#include <cstdint>

#include "engine/base/Maths.h"

/// Half of the pixels each way: the average of each four. Of an odd row or column the last one counts twice.
void halve(const std::uint32_t* from, ivec2 size, std::uint32_t* to);

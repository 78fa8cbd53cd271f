// The precompiled header of all sources: what nearly all of them include anyway. They also compile without it, as
// `cmake -DCMAKE_DISABLE_PRECOMPILE_HEADERS=ON` shows.
#pragma once
#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
#include <cmath>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <variant>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/object/Signal.h"

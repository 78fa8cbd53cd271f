#pragma once
#include <chrono>

/// In this program, looking up this host name takes `slowLookup` and finds nothing. Whatever ends within half of that
/// time has not waited for it.
inline constexpr char slowName[] = "slow.test";
inline constexpr std::chrono::seconds slowLookup{10};

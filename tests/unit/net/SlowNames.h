#pragma once
#include <chrono>

/// This program's look-up of a host name takes that long for this one, and finds nothing. Whoever is done in half of
/// the time has not waited for it.
inline constexpr char slowName[] = "slow.test";
inline constexpr std::chrono::seconds slowLookup{10};

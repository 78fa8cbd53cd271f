#pragma once

/// This program's look-up of a host name takes a second for this one, and finds nothing.
inline constexpr char slowName[] = "slow.test";

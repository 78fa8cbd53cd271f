#pragma once
#include <cstdint>
#include <span>
#include <string>

/// Pixels of four bytes made small for the disk: drawn pictures take a sixth, and come back within a moment.
std::string squeeze(std::span<const std::uint8_t> pixels);
/// Fills `pixels` again; false when that is not what as many were made into.
bool unsqueeze(std::string_view small, std::span<std::uint8_t> pixels);

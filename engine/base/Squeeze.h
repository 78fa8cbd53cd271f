#pragma once
#include <cstdint>
#include <span>
#include <string>

/// Compresses pixels of four bytes for the disk, quick to read back. Drawn pictures shrink to about a sixth.
std::string squeeze(std::span<const std::uint8_t> pixels);
/// Decompresses into `pixels`; false when `small` doesn't hold exactly that many.
bool unsqueeze(std::string_view small, std::span<std::uint8_t> pixels);

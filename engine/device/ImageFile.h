#pragma once
#include <filesystem>
#include <optional>

#include "engine/base/Image.h"

/// Reads a PNG or JPEG file with at most 8192 pixels on each side.
std::optional<Image> readImage(const std::filesystem::path& file);
/// Writes a PNG file whole; false when it cannot.
bool writeImage(const std::filesystem::path& file, const Image& image);

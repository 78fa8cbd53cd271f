#pragma once
#include <array>
#include <cstdint>
#include <string_view>

/// The MD5 digest of a text. Good enough for comparing texts, not for keeping a secret.
std::array<std::uint8_t, 16> md5(std::string_view text);

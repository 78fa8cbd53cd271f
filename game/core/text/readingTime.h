#pragma once
#include <string_view>

/// The seconds that a player needs to notice a text and to read it.
float readingTime(std::string_view text);

#pragma once
#include <string>

/// Where players rate the game: its own page in the app store.
namespace RateManager {
/// Empty when this release has none.
std::string getUrl();
void OpenUrl();
}  // namespace RateManager

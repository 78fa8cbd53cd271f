#pragma once
#include <string>

/// The game's own page in the app store, where players rate it and to which they send their friends.
namespace RateManager {
/// Empty when this release has none.
std::string getUrl();
void OpenUrl();

/// Whether friends can be told of it, by another app of the phone.
bool canShare();
void share();
}  // namespace RateManager

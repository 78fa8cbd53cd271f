#pragma once
#include <string>

/// The game's page in the app store, where players can rate it and which they can share with friends.
namespace RateManager {
/// Empty if this release has no page.
std::string getUrl();
void OpenUrl();

/// Whether the phone has an app through which the page can be shared.
bool canShare();
void share();
}  // namespace RateManager

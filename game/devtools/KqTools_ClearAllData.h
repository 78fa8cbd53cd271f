#pragma once
#include <string>
#include <string_view>

/// Takes parts out of the player's store, as if they had never been there.
namespace KqTools_ClearAllData {
void ClearQualifyingData();  ///< the ranked season, and that this device has registered
void ClearGameConfig();      ///< the server's configuration: it is asked for again
void clearAllData();         ///< both
void clearSkin();            ///< every hero; the first one comes back at the next start

void printAllPrefs();
std::string GetPrefsString(std::string_view key);
std::string GetPrefsInt(std::string_view key);
}  // namespace KqTools_ClearAllData

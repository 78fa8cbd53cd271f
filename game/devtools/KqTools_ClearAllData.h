#pragma once
#include <string>
#include <string_view>

/// Deletes parts of the player's saved data, as if they had never existed.
namespace KqTools_ClearAllData {
void ClearQualifyingData();  ///< the ranked season, and the device's registration
void ClearGameConfig();      ///< the server's configuration, which is then requested again
void clearAllData();         ///< both
void clearSkin();            ///< every hero; the first one is restored at the next start

void printAllPrefs();
std::string GetPrefsString(std::string_view key);
std::string GetPrefsInt(std::string_view key);
}  // namespace KqTools_ClearAllData

/*
 * Erases groups of keys from the store, and prints some of the saved values so that a developer
 * can compare them before and after. It works on the store alone: values that were already loaded
 * into memory are not touched here.
 */
#include "game/devtools/KqTools_ClearAllData.h"

#include "engine/object/Game.h"
#include "engine/store/Store.h"
#include "game/devtools/tell.h"

static Store& store() { return Game::current().part<Store>(); }

void KqTools_ClearAllData::ClearQualifyingData() {
    for (const char* key : {"QUALIFYING_SAVE_DATA_KEY", "register_flag"}) store().erase(key);
}

void KqTools_ClearAllData::ClearGameConfig() {
    for (const char* key : {"key_game_config", "key_game_config_version"}) store().erase(key);
}

void KqTools_ClearAllData::clearAllData() {
    ClearQualifyingData();
    ClearGameConfig();
}

void KqTools_ClearAllData::clearSkin() {
    constexpr int last = 299;
    // Each hero has a key of its own, from "skinIdlock1" to "skinIdlock299". Heroes with higher
    // numbers would need a larger `last`.
    for (int hero = 1; hero <= last; ++hero) store().erase("skinIdlock" + std::to_string(hero));
}

static std::string line(std::string_view key, const std::string& value) {
    return "key " + std::string(key) + " value : " + value + "\r\n";
}

std::string KqTools_ClearAllData::GetPrefsString(std::string_view key) { return line(key, store().getText(key)); }

std::string KqTools_ClearAllData::GetPrefsInt(std::string_view key) {
    return line(key, std::to_string(store().getInt(key)));
}

void KqTools_ClearAllData::printAllPrefs() {
    // Texts and whole numbers are read by different functions, so each key must be listed with the
    // one for its type.
    tell(GetPrefsString("QUALIFYING_SAVE_DATA_KEY") + GetPrefsInt("userId") + GetPrefsInt("key_game_config_version") +
         GetPrefsString("key_game_config"));
}

#pragma once
#include <map>
#include <string>
#include <string_view>

#include "game/core/Singleton.h"

/// Everything that differs between releases: server addresses, keys, ids of services. None of it is in the code.
/// `assets/settings.txt` lists them all with the values of this release; a "settings.txt" in the player's folder
/// overrides single lines. A setting that is in neither file is off.
class Settings : public Shared<Settings> {
public:
    Settings();

    /// Returns `otherwise` if it is not set.
    std::string text(std::string_view name, std::string_view otherwise = {}) const;
    bool isOn(std::string_view name) const { return !text(name).empty(); }
    /// Changes a setting for this run only.
    void set(std::string_view name, std::string_view value) { values_.insert_or_assign(std::string(name), value); }

private:
    void read(std::string_view lines);

    std::map<std::string, std::string, std::less<>> values_;
};

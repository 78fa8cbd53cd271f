#pragma once
#include <map>
#include <string>
#include <string_view>

#include "game/core/Singleton.h"

/// What differs from release to release: addresses of servers, keys, ids of services. The code holds none of it.
/// `assets/settings.txt` names them all and gives the values of this release; a line in the "settings.txt" of the
/// player's folder holds in its place. What stands in neither is off.
class Settings : public Shared<Settings> {
public:
    Settings();

    /// Empty, or `otherwise`, when it is not set.
    std::string text(std::string_view name, std::string_view otherwise = {}) const;
    bool isOn(std::string_view name) const { return !text(name).empty(); }
    /// For this run only.
    void set(std::string_view name, std::string_view value) { values_.insert_or_assign(std::string(name), value); }

private:
    void read(std::string_view lines);

    std::map<std::string, std::string, std::less<>> values_;
};

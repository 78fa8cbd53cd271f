#pragma once
#include <map>
#include <string>
#include <string_view>

#include "game/core/Singleton.h"

/// What differs from release to release or is nobody else's business: addresses of servers, keys, ids of services.
/// The code holds none of it. It stands in "settings.txt" in the player's folder, a line each, and whatever is missing
/// there is off:
///
///     # the test server
///     server = http://localhost:8080
///     battle server = ws://localhost:8081
///
/// Others: "message server", "report server" (both else the server), "report key", "price server", "ad key",
/// "consent query", "analytics app", "analytics release app", "shop app".
class Settings : public Shared<Settings> {
public:
    Settings();

    /// Empty, or `otherwise`, when it is not set.
    std::string text(std::string_view name, std::string_view otherwise = {}) const;

private:
    std::map<std::string, std::string, std::less<>> values_;
};

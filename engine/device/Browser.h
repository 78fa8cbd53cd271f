#pragma once
#include <string>

/// Shows web pages outside the game, in the player's own browser or in the phone's store.
class Browser {
public:
    virtual ~Browser() = default;

    /// Addresses may come from a server: only http and https are opened, all else answers false.
    bool open(const std::string& address);

protected:
    /// Gives the address to the system; no shell sees it.
    virtual bool show(const std::string& address);
};

#pragma once
#include <string>

/// Shows web pages outside the game, in the player's own browser or in the phone's store.
class Browser {
public:
    virtual ~Browser() = default;

    /// Addresses may come from a server, so only http and https are opened; all others return false.
    bool open(const std::string& address);

protected:
    /// Hands the address to the system without a shell.
    virtual bool show(const std::string& address);
};

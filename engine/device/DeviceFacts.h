#pragma once
#include <string>
#include <string_view>

/// What the device says about itself. This one speaks for a desktop; a phone knows more.
class DeviceFacts {
public:
    virtual ~DeviceFacts() = default;

    /// Tells this installation from all others, the same on every run. It lies in the player's folder.
    virtual std::string uniqueId();
    virtual std::string model();
    /// What the player speaks, as "en" or "pt_BR"; empty when that is not known.
    virtual std::string language();
    /// The store through which the game was installed; empty without one.
    virtual std::string channel() { return ""; }
    /// Whether any network leads out of the device.
    virtual bool isOnline();
    /// Whether a camera cuts into the screen.
    virtual bool hasNotch() { return false; }
    /// Whether an app of that package name is installed.
    virtual bool isInstalled(std::string_view /*package*/) { return false; }

private:
    std::string id_;
};

#pragma once
#include <string>
#include <string_view>

/// What is known about the device. This class describes a desktop; a phone knows more.
class DeviceFacts {
public:
    virtual ~DeviceFacts() = default;

    /// Identifies this installation, the same on every run. Kept in the player's folder.
    virtual std::string uniqueId();
    virtual std::string model();
    /// The player's language, as "en" or "pt_BR"; empty when it is not known.
    virtual std::string language();
    /// The store through which the game was installed; empty without one.
    virtual std::string channel() { return ""; }
    /// Whether the device has any network connection. A server on the device itself needs none.
    virtual bool isOnline(std::string_view server);
    /// Whether a camera cuts into the screen.
    virtual bool hasNotch() { return false; }
    /// Whether an app of that package name is installed.
    virtual bool isInstalled(std::string_view /*package*/) { return false; }

private:
    std::string id_;
};

#pragma once
#include <string>

#include "game/core/text/Json.h"

/// Something that can be switched on or off. It is defined beside the code that obeys it:
///
///     static const Switch shaking{"cameraShake"};
///     if (shaking) clips->play("CamShake"_clip);
///
/// The device saves it under that name, and `<SettingSwitch turns="cameraShake"/>` offers it to the player. If the
/// server's configuration has a member of the same name, 0 or 1, that counts for everybody.
class Switch {
public:
    explicit Switch(std::string_view name, bool isOnAtFirst = true);
    Switch(const Switch&) = delete;

    operator bool() const;
    void set(bool isOn) const;
    bool isFixed() const;  ///< by the server
    static void fix(const Json& configuration);

private:
    friend bool parse(std::string_view name, const Switch*& named);  // for templates

    std::string name_, fixed_;  // keys in the store
    bool isOnAtFirst_;
};

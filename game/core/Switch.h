#pragma once
#include <string>

#include "game/core/text/Json.h"

/// Something that can be switched on or off. It is defined beside the code that obeys it:
///
///     static const Switch shaking{"cameraShake"};
///     if (shaking) clips->play("CamShake"_clip);
///
/// The device saves it under that name, and `<SettingSwitch turns="cameraShake"/>` offers it to the player. A switch
/// that says `serverMayFix` also obeys the server: a member of its name in the configuration, 0 or 1, counts for
/// everybody.
class Switch {
public:
    enum Master { player, serverMayFix };
    explicit Switch(std::string_view name, bool isOnAtFirst = true, Master master = player);
    Switch(const Switch&) = delete;

    operator bool() const;
    void set(bool isOn) const;
    bool isFixed() const;  ///< by the server
    static void fix(const Json& configuration);

private:
    friend bool parse(std::string_view name, const Switch*& named);  // for templates

    std::string name_, fixed_;  // keys in the store
    bool isOnAtFirst_;
    Master master_;
};

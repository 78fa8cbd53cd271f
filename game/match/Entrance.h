#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/object/Routine.h"
#include "engine/object/Signal.h"

/// A way from the lobby into a match. Each mode brings its own, beside its code:
///
///     static void enter() { UIManager::CreateUI(UI_CreateTeam); }
///     static const Entrance party{"TeamBattle", {.needsName = true}, enter};
///
/// and a button of `assets/UIPanels/lobby/LoginPanel.xml` leads there: `<Enters entrance="TeamBattle"/>`. When
/// `enter` is called, the player has the newest version, a network, a name if one is needed, and a profile that was just
/// synced. It may be a routine, which asks the server for a room: the lobby says that it connects until that is over,
/// and whatever the player enters next ends it.
class Entrance {
public:
    struct Needs {
        bool needsName = false;
        std::string_view clicked = {};  ///< told to the maker while some festival earns its points there
        bool asksNetworkFirst = false;  ///< before the name, and says so to a newcomer too
    };
    Entrance(std::string_view name, Needs needs, void (*enter)());
    Entrance(std::string_view name, Needs needs, Routine (*enter)());
    Entrance(const Entrance&) = delete;

    /// None when no mode has brought it.
    static const Entrance* find(std::string_view name);

    /// An entrance that is still under way gives way.
    void start() const;
    /// The same by its button in the lobby, which the maker may count.
    void press() const;

    /// The name in the lobby's field, which is the profile's. False, and the player is reminded, when there is none.
    static bool CheckInputname();
    static Signal<>& nameMissed();  ///< he was reminded
    /// True when there has to be a newer version first; the player is asked for it.
    static bool mustUpdate();

private:
    Entrance(std::string_view name, Needs needs);
    bool mayEnter() const;
    Routine lead() const;

    std::string_view name_;
    Needs needs_;
    void (*enter_)() = nullptr;
    Routine (*ask_)() = nullptr;
};

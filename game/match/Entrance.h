#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/object/Routine.h"
#include "engine/object/Signal.h"

/// A way from the lobby into a match. Each mode defines its own, beside its code:
///
///     static void enter() { UIManager::CreateUI(UI_CreateTeam); }
///     static const Entrance party{"TeamBattle", {.needsName = true}, enter};
///
/// and a button of `assets/UIPanels/lobby/LoginPanel.xml` leads there: `<Enters entrance="TeamBattle"/>`. When
/// `enter` is called, the player has the newest version, a network, a name if one is needed, and a profile that was
/// just synced. It may be a routine that finds a room and enters it with the help of `BattleStartNet`: the lobby shows
/// "connecting" until it ends, and it is stopped when the player does something else.
class Entrance {
public:
    struct Needs {
        bool needsName = false;
        std::string_view clicked = {};  ///< reported to the maker while a festival gives points for this mode
        bool asksNetworkFirst = false;  ///< checks the network before the name, and warns newcomers, too
    };
    Entrance(std::string_view name, Needs needs, void (*enter)());
    Entrance(std::string_view name, Needs needs, Routine (*enter)());
    Entrance(const Entrance&) = delete;

    /// Null when no mode has defined it.
    static const Entrance* find(std::string_view name);

    /// Starts this entrance and cancels another that is still under way.
    void start() const;
    /// Does the same for a tap on its button in the lobby, which may be reported to the maker.
    void press() const;

    /// Whether the player has a name. If not, reminds them of it.
    static bool CheckInputname();
    static Signal<>& nameMissed();  ///< the player was reminded
    /// True when the player must update first; asks for it.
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

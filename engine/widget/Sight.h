#pragma once
#include <string>
#include <vector>

#include "engine/base/Rect.h"

class Object;

// What a player sees of the interface and can reach with a finger: for those who play without eyes and hands,
// such as the stage and the tests.

/// One object that shows something or can be tapped. A button tells its own text only; its caption is a widget too.
struct Seen {
    const Object* object;
    std::string_view kind;  ///< as a template names it: "label", "sprite", "button", …
    std::string text;
    Rect area;  ///< the part that can be seen, in points of the interface
};

/// Everything that is shown, from back to front; with an object, only that and what lies below it.
std::vector<Seen> seenWidgets(const Object* top = nullptr);

/// The topmost of them with that text.
const Object* findText(std::string_view text);
/// The topmost of them at that path, or at the end of one: "dialog/close".
const Object* findWidget(std::string_view path);

/// Where a finger has to come down to tap an object, or why it cannot.
struct Aim {
    vec2 at{0};
    std::string fault;  ///< empty: it can; else "is hidden", "is covered by HUD/menu", "is disabled", …
};
Aim aimAt(const Object& target);

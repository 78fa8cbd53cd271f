#pragma once
#include <string>
#include <vector>

#include "engine/base/Rect.h"

class Object;

// What a player sees of the interface and can reach with a finger, for players without eyes and hands: the stage and
// the tests.

/// One object that shows something or can be tapped. A button reports only its own text; its caption is a separate
/// widget.
struct Seen {
    const Object* object;
    std::string_view kind;  ///< as a template names it: "label", "sprite", "button", …
    std::string text;
    Rect area;  ///< the part that can be seen, in points of the interface
};

/// Everything visible, from back to front; with `top`, only that object and what lies below it.
std::vector<Seen> seenWidgets(const Object* top = nullptr);

/// The topmost visible widget with that text.
const Object* findText(std::string_view text);
/// The topmost visible widget whose path is this, or ends with it: "dialog/close".
const Object* findWidget(std::string_view path);

/// Where a finger has to come down to tap an object, or why that is impossible.
struct Aim {
    vec2 at{0};
    std::string fault;  ///< empty if it can; otherwise "is hidden", "is covered by HUD/menu", "is disabled", …
};
Aim aimAt(const Object& target);

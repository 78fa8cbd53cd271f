#pragma once
#include <string>

#include "engine/object/Game.h"
#include "engine/widget/LookFirst.h"
#include "engine/widget/Sight.h"
#include "engine/widget/Touches.h"

/// The finger of a scripted player, which only reaches what a real one could. Each function returns why it failed, or
/// an empty text.
namespace finger {

/// Taps a widget, after a look at a panel that has just appeared.
inline std::string tap(Game& game, const Object* target) {
    if (!target) return "is not there";
    const Ref<const Object> seen = *target;
    while (seen && LookFirst::isDue(*seen)) game.step();
    if (!seen) return "has gone";
    const Aim aim = aimAt(*target);
    if (!aim.fault.empty()) return aim.fault;
    game.part<Touches>().press(0, aim.at);
    game.step();
    game.part<Touches>().release(0, aim.at);
    game.step();
    return "";
}
/// Taps a widget named by the end of its path: `tap(game, "frame/close")`.
inline std::string tap(Game& game, std::string_view path) { return tap(game, findWidget(path)); }

/// The centre of what a widget shows, whatever takes the touches there.
inline Aim centreOf(const Object* target) {
    const auto seen = target ? seenWidgets(target) : std::vector<Seen>();
    return seen.empty() ? Aim{.fault = "cannot be seen"} : Aim{.at = seen.front().area.centre()};
}

/// Touches a widget, moves the finger this far in pixels of the screen, and lifts it.
inline std::string drag(Game& game, const Object* target, vec2 way) {
    const Aim aim = centreOf(target);
    if (!aim.fault.empty()) return aim.fault;
    Touches& touches = game.part<Touches>();
    constexpr int steps = 12;
    touches.press(0, aim.at);
    for (int i = 1; i <= steps; ++i) {
        game.step();
        touches.move(0, aim.at + way * (static_cast<float>(i) / steps));
    }
    game.step();
    touches.release(0, aim.at + way);
    game.step();
    return "";
}

/// Turns the mouse wheel over a widget, to move its content that far.
inline std::string scroll(Game& game, const Object* target, vec2 way) {
    const Aim aim = centreOf(target);
    if (aim.fault.empty()) game.part<Touches>().wheel(aim.at, way);
    return aim.fault;
}

}  // namespace finger

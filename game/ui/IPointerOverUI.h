#pragma once
#include "engine/object/Game.h"
#include "engine/widget/Panels.h"
#include "engine/widget/controls/TouchArea.h"

/// True when a finger at this place would touch the interface, not the world behind it. Kept for others: the game
/// itself does not ask.
namespace IPointerOverUI {
inline bool IsPointerOverUIObject(float x, float y) { return Game::current().part<Panels>().at({x, y}) != nullptr; }
/// The same for a single panel.
inline bool IsPointerOverUIObject(const Panel& canvas, vec2 screenPosition) {
    const TouchArea* hit = Game::current().part<Panels>().at(screenPosition);
    return hit && hit->object().getInParents<Panel>() == &canvas;
}
}  // namespace IPointerOverUI

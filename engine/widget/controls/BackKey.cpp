/*
 * Finds the button that the back key should press and presses it, or runs the action that the
 * marker names instead. Markers note the step in which they were enabled, and `leave()` compares
 * those notes among the widgets in sight.
 */
#include "engine/widget/controls/BackKey.h"

#include <ranges>

#include "engine/object/Game.h"
#include "engine/widget/Panels.h"
#include "engine/widget/Sight.h"
#include "engine/widget/controls/Button.h"
#include "engine/widget/controls/act.h"

static const Registered<BackKey> registered{"BackKey"};

void BackKey::onEnable() { since_ = game().steps(); }

bool BackKey::leave() {
    const BackKey* last = nullptr;
    const auto all = seenWidgets();
    for (const Seen& seen : all | std::views::reverse) {  // topmost first
        const auto* key = seen.object->get<BackKey>();
        // Only a later step replaces the choice, so of two that appeared in the same step the
        // topmost wins.
        if (!key || (last && last->since_ >= key->since_)) continue;
        const TouchArea* hit = Game::current().part<Panels>().at(seen.area.centre());
        if (hit && &hit->object() == seen.object) last = key;  // nothing covers it
    }
    if (!last) return false;
    Button& button = *last->object().get<Button>();
    // True without a click: there is something to leave, just not yet.
    if (!button.isEnabled() || !last->isEnabled()) return true;  // it is waiting for an answer
    last->action_.empty() ? button.click() : act(last->object(), last->action_);
    return true;
}

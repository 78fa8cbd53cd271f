/*
 * Goes through the visible widgets from last to first and clicks the first marked button that a
 * finger at its centre would really hit.
 */
#include "game/ui/BackKey.h"

#include <ranges>

#include "engine/object/Game.h"
#include "engine/widget/Panels.h"
#include "engine/widget/Sight.h"
#include "engine/widget/controls/Button.h"

static const Registered<BackKey> registered{"BackKey"};

bool BackKey::leave() {
    const auto all = seenWidgets();
    for (const Seen& seen : all | std::views::reverse) {
        const auto* key = seen.object->get<BackKey>();
        if (!key) continue;
        auto* button = dynamic_cast<Button*>(Game::current().part<Panels>().at(seen.area.centre()));
        if (!button || &button->object() != seen.object) continue;  // something lies over it
        if (button->isEnabled() && key->isEnabled()) button->click();  // else an answer is awaited
        // A disabled button still uses up the key, so that nothing behind it is left instead.
        return true;
    }
    return false;
}

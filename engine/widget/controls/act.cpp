/*
 * Climbs from an object through its parents until a component has an action of the given name,
 * runs it there, and reports a fault if there is none.
 */
#include "engine/widget/controls/act.h"

#include <algorithm>

#include "engine/object/Component.h"
#include "engine/object/Game.h"

void act(Object& object, ActionName action) {
    // The search begins at the object itself, so its own components win over those of a parent.
    for (Object* above = &object; above; above = above->parent())
        for (const auto& component : above->components()) {
            const Actions& actions = component->type().actions;
            const auto found = std::ranges::find(actions, action, &Action::name);
            if (found != actions.end()) return found->run(*component, object);
        }
    fault("nothing above " + object.path() + " has the action '" + std::string(action) + "'");
}

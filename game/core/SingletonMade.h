#pragma once
#include "engine/base/TypeName.h"
#include "engine/object/World.h"
#include "game/core/Singleton.h"

/// Finds or creates a manager. Only the manager's own source includes this, followed by
/// `template class Singleton<SoundManager>;`. Otherwise every source that uses the manager would compile this code
/// again.
template <class T>
T* Singleton<T>::Instance() {
    Slot& slot = Game::current().part<Slot>();
    std::scoped_lock hold(slot.lock);
    if (slot.isQuitting) return nullptr;
    if (!slot.instance) slot.instance = Game::current().world().find<T>();
    if (slot.instance || Game::current().world().isClosing()) return slot.instance.get();

    Object& object = Game::current().world().addObject("(singleton) " + typeName(typeid(T)));
    object.surviveLoads();
    T& made = object.add<T>();
    slot.instance = made;
    return &made;
}

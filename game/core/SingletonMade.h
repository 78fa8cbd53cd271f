#pragma once
#include "engine/base/TypeName.h"
#include "game/core/Singleton.h"

/// How a manager is found or made. Only its own source includes this, and says `template class
/// Singleton<SoundManager>;` below: otherwise whoever asks for a manager would compile all of it anew.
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

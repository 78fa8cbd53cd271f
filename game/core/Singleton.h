#pragma once
#include <mutex>
#include <string>

#include "engine/base/TypeName.h"
#include "engine/object/Component.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"

/// Base of the managers: the one component of its type that answers for the whole game, found among the scenes or
/// made on first use. `SoundManager::Instance()->playSound(...)`. After its end it answers none, and stays so.
template <class T>
class Singleton : public Component {
public:
    static T* Instance();

    /// A manager that overrides this without calling it may be made again after its end.
    void onDestroy() override { Game::current().part<Slot>().isQuitting = true; }

private:
    struct Slot {
        std::recursive_mutex lock;  // a manager's creation may ask for itself
        Ref<T> instance;
        bool isQuitting = false;
    };
};

/// Base of classes that are reached by their name alone and are not components: their fields live in the current Game,
/// so that a new one starts clean. `GameConfigs::shared().height`.
template <class T>
class Shared {
public:
    static T& shared() { return Game::current().part<T>(); }
};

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

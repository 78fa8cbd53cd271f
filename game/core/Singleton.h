#pragma once
#include <mutex>

#include "engine/object/Component.h"
#include "engine/object/Game.h"
#include "engine/object/World.h"

/// Base of the managers: the one component of its type that answers for the whole game, found among the scenes or
/// made on first use. `SoundManager::Instance()->playSound(...)`. After its end it answers none, and stays so.
/// How it is made is compiled once, in its own source: see "game/core/SingletonMade.h".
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

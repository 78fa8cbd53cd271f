#pragma once
#include <mutex>

#include "engine/object/Component.h"
#include "engine/object/Game.h"

/// Base of the managers: a component of which the game has one instance, found in the loaded scenes or created on first
/// use. `SoundManager::Instance()->playSound(...)`. Once destroyed it is not created again, and `Instance` returns
/// null. The code that creates it is compiled once, in the manager's own source: see "game/core/SingletonMade.h".
template <class T>
class Singleton : public Component {
public:
    static T* Instance();

    /// A manager that overrides this without calling it may be created again after it was destroyed.
    void onDestroy() override { Game::current().part<Slot>().isQuitting = true; }

private:
    struct Slot {
        std::recursive_mutex lock;  // recursive: creating a manager may call its own `Instance`
        Ref<T> instance;
        bool isQuitting = false;
    };
};

/// Base of classes that have one shared instance but are not components. It belongs to the current Game, so a new game
/// starts with fresh values. `GameConfigs::shared().height`.
template <class T>
class Shared {
public:
    static T& shared() { return Game::current().part<T>(); }
};

#pragma once
#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/object/Calls.h"
#include "engine/object/Object.h"
#include "engine/object/Routines.h"

/// The tree of all objects, and lists of the components that have hooks: a step goes through these lists, never through
/// the tree.
class World {
public:
    World();
    ~World();

    /// Destroys everything when the game ends. Nothing new should be created from then on.
    void close();
    bool isClosing() const { return closing_; }

    /// A new, empty object at the top of the tree.
    Object& addObject(std::string_view name) { return addObject(name, nullptr); }
    /// A component on a new object of that name.
    template <class T>
    T& add(std::string_view name) {
        return addObject(name).template add<T>();
    }

    std::span<Object* const> roots() const { return roots_; }
    /// The first object of that name, or at that path from the top, hidden ones included.
    Object* find(std::string_view nameOrPath) const;
    /// The first component of a type in the scenes, hidden ones included.
    template <class T>
    T* find() const;
    template <class T>
    std::vector<T*> findAll() const;
    /// Calls `visit` for every running component of exactly this type; they may end meanwhile.
    template <class T, class Visit>
    void eachRunning(Visit visit);
    /// The running component of that type that is nearest to a place, seen from above and within `reach`. `counts` can
    /// exclude some: `world.nearest<Hero>(place, 8, [this](const Hero& one) { return &one != this; })`.
    template <class T, class Counts>
    T* nearest(vec3 place, float reach, Counts counts);
    template <class T>
    T* nearest(vec3 place, float reach) {
        return nearest<T>(place, reach, [](const T&) { return true; });
    }

    /// Loads the scene `assets/scenes/NAME` at the end of this step, replacing everything that does not survive loads.
    /// If there is no such scene, nothing changes.
    void loadScene(std::string_view name) { nextScene_ = name; }
    const std::string& sceneName() const { return sceneName_; }

    /// Tells every running component that the app left the front, or came back.
    void pause(bool paused);

    // One step of the simulation, in this order; the Game calls them.
    void start();
    void fixedStep() { callHooks(&ComponentType::fixedStep); }
    void frame() { callHooks(&ComponentType::frame); }
    void callsAndRoutines();
    void lateFrame() { callHooks(&ComponentType::lateFrame); }
    void endOfFrame();
    void bury();  // frees destroyed objects, and loads the next scene

    std::size_t objectCount() const { return objects_.size(); }

private:
    friend class Component;
    friend class Object;
    friend class Template;
    friend class Wake;

    /// The running components of one type, in the order in which they began to run.
    struct Seats {
        const ComponentType* type;
        std::vector<Component*> members;
        int holes = 0;
    };

    /// While one of these exists, the rosters neither grow nor shrink.
    class Calling {
    public:
        explicit Calling(World& world) : world_(world) { ++world_.calling_; }
        ~Calling() {
            if (--world_.calling_ == 0) world_.seatJoining();
        }
        Calling(const Calling&) = delete;
        Calling& operator=(const Calling&) = delete;

    private:
        World& world_;
    };

    Object& addObject(std::string_view name, Object* parent);
    void seatJoining();
    void sit(Component& component);
    void leave(Component& component);
    void callHooks(ComponentType::Hook ComponentType::*hook);
    void changeScene();
    void clear(bool whole);
    void free(Object& object);

    std::vector<Object*> roots_;
    std::vector<std::unique_ptr<Object>> objects_;
    std::vector<Object*> dead_;  // the tops of destroyed trees
    std::vector<std::unique_ptr<Component>> deadComponents_;
    std::vector<Ref<Component>> starting_;
    std::vector<std::unique_ptr<Seats>> seats_;  // in the order in which their hooks are called
    std::unordered_map<const std::type_info*, Seats*> seatsOf_;
    std::string nextScene_, sceneName_;
    Calls calls_;
    Routines routines_;
    bool closing_ = false;
    int calling_ = 0;
    std::vector<Component*> joining_;
};

template <class T>
T* World::find() const {
    for (const Object* root : roots_)
        if (T* found = root->getInChildren<T>()) return found;
    return nullptr;
}

template <class T>
std::vector<T*> World::findAll() const {
    std::vector<T*> all;
    for (const Object* root : roots_) {
        const auto found = root->allInChildren<T>();
        all.insert(all.end(), found.begin(), found.end());
    }
    return all;
}

template <class T, class Visit>
void World::eachRunning(Visit visit) {
    const auto seats = seatsOf_.find(&typeid(T));
    if (seats == seatsOf_.end()) return;
    const Calling calling(*this);
    for (Component* one : seats->second->members)
        if (one) visit(static_cast<T&>(*one));
}

template <class T, class Counts>
T* World::nearest(vec3 place, float reach, Counts counts) {
    T* found = nullptr;
    float least = reach * reach;
    eachRunning<T>([&](T& one) {
        const vec3 way = one.transform().worldPosition() - place;
        const float distance = way.x * way.x + way.z * way.z;
        if (distance > least || (found && distance == least) || !counts(std::as_const(one))) return;
        found = &one;
        least = distance;
    });
    return found;
}

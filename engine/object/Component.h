#pragma once
#include <functional>

#include "engine/object/Pool.h"
#include "engine/object/Ref.h"
#include "engine/object/Routine.h"
#include "engine/object/Type.h"

class Collider;
class Game;
class Object;
class Transform;

/// A behaviour of one object. Override the hooks that you want, as public methods; the others cost nothing.
/// Its life runs in this order: created, enabled, started, then fixed step, frame and late frame over and over,
/// disabled, destroyed.
class Component : public Living {
public:
    virtual ~Component();
    static void* operator new(std::size_t size) { return pool::take(size); }
    static void operator delete(void* memory, std::size_t size) { pool::give(memory, size); }

    virtual void onCreate() {}     ///< when added or copied; below a hidden object, when that is first shown
    virtual void onEnable() {}     ///< each time it begins to run: enabled, on an object that is shown
    virtual void onBegin() {}      ///< once, in the next step, before its first fixed step and frame
    virtual void onFixedStep() {}  ///< 60 times a second, before contacts are found
    virtual void onFrame() {}      ///< 60 times a second
    virtual void onLateFrame() {}  ///< after every frame hook, due call and routine
    virtual void onDisable() {}    ///< each time it ceases to run
    virtual void onDestroy() {}    ///< once, if it was created
    virtual void onReparent() {}   ///< while it runs: its object, or one above it, moved to another place in the tree

    // To override these, include "engine/space/Collider.h".
    virtual void onEnter(Collider&) {}  ///< another object's collider touches this object's
    virtual void onStay(Collider&) {}   ///< every fixed step while they touch
    virtual void onLeave(Collider&) {}

    virtual void onPause() {}   ///< the app goes to the background
    virtual void onResume() {}  ///< the app comes back

    Object& object() const { return *object_; }
    Transform& transform() const;
    Game& game() const;
    const ComponentType& type() const { return *type_; }

    /// While disabled, no hook is called except onDisable and onDestroy; pending calls and routines go on.
    void setEnabled(bool enabled);
    bool isEnabled() const { return enabled_; }
    /// Whether it is enabled and its object is shown.
    bool isRunning() const { return running_; }
    /// Whether its onBegin was called; the other hooks only follow after that.
    bool hasBegun() const { return started_; }
    /// Takes this component off its object.
    void destroy();

    /// Calls a method after some seconds: `after(0.3f, &Signpost::wake)`. Several may be pending at once.
    template <class T>
    void after(float seconds, void (T::*method)()) {
        call(seconds, 0, idOf(method), [this, method] { (static_cast<T*>(this)->*method)(); });
    }
    /// Calls a method after `first` seconds and then every `period` seconds.
    template <class T>
    void every(float first, float period, void (T::*method)()) {
        call(first, period, idOf(method), [this, method] { (static_cast<T*>(this)->*method)(); });
    }
    /// Calls a function after some seconds, unless this component is destroyed before.
    void after(float seconds, std::function<void()> what) { call(seconds, 0, {}, std::move(what)); }
    /// Drops the pending calls of a method.
    template <class T>
    void cancel(void (T::*method)()) {
        cancelCalls(idOf(method));
    }
    /// Drops every pending call.
    void cancelAll();
    template <class T>
    bool isPending(void (T::*method)()) const {
        return isCallPending(idOf(method));
    }

    /// Runs a routine up to its first wait, and from there frame by frame until it or this component ends. Returns its
    /// number, for `stop`.
    int run(Routine routine);
    void stop(int routine);
    void stopRoutines();

private:
    friend class Calls;
    friend class Object;
    friend class Routines;
    friend class Template;
    friend class World;
    using MethodId = fields::Member;

    template <class Method>
    static MethodId idOf(Method method) {
        return fields::bytesOf(method);
    }
    void call(float first, float period, MethodId id, std::function<void()> what);
    void cancelCalls(MethodId id);
    bool isCallPending(MethodId id) const;

    void takeChildren();  // sets the members that its class declares with `child`
    void create();
    void settle();  // starts or stops running, as its own switch and its object require
    void end();

    Object* object_ = nullptr;
    const ComponentType* type_ = nullptr;
    int seat_ = -1;  // in the roster of its type
    bool enabled_ = true;
    bool created_ = false;
    bool running_ = false;
    bool started_ = false;
    bool ended_ = false;
};

template <class T>
ComponentType& typeOf() {
    static ComponentType type = [] {
        ComponentType made;
        made.info = &typeid(T);
        made.className = typeName(typeid(T));
        if constexpr (std::is_default_constructible_v<T>)
            made.make = []() { return std::unique_ptr<Component>(new T()); };
        if constexpr (requires { T::fields(); }) made.fields = T::fields();
        if constexpr (requires { T::actions(); }) made.actions = T::actions();
        if constexpr (requires { T::order; }) made.order = T::order;
        // `&T::onFrame` has the type of a pointer to a member of Component unless the hook is overridden.
        using Plain = void (Component::*)();
        using Contact = void (Component::*)(Collider&);
        if constexpr (!std::same_as<decltype(&T::onFixedStep), Plain>)
            made.fixedStep = [](Roster all) {
                for (Component* one : all)
                    if (one) static_cast<T*>(one)->T::onFixedStep();
            };
        if constexpr (!std::same_as<decltype(&T::onFrame), Plain>)
            made.frame = [](Roster all) {
                for (Component* one : all)
                    if (one) static_cast<T*>(one)->T::onFrame();
            };
        if constexpr (!std::same_as<decltype(&T::onLateFrame), Plain>)
            made.lateFrame = [](Roster all) {
                for (Component* one : all)
                    if (one) static_cast<T*>(one)->T::onLateFrame();
            };
        made.hearsContacts = !std::same_as<decltype(&T::onEnter), Contact> ||
                             !std::same_as<decltype(&T::onStay), Contact> ||
                             !std::same_as<decltype(&T::onLeave), Contact>;
        return made;
    }();
    return type;
}

void registerType(ComponentType& type, std::string_view name);

template <class T>
Registered<T>::Registered(std::string_view name) {
    registerType(typeOf<T>(), name);
}

// Every component needs these two as well.
#include "engine/object/Game.h"
#include "engine/object/Object.h"

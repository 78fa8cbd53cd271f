#pragma once
#include <functional>
#include <tuple>
#include <vector>

#include "engine/object/Component.h"

/// The listeners of a `Signal`, whatever its arguments. Not a template, to keep compiling quick: signals are
/// everywhere.
class Listeners {
public:
    void clear() { listeners_.clear(); }
    /// Whether no listener is left alive.
    bool empty() const;

protected:
    using Method = fields::Member;
    using Call = std::function<void(void* arguments)>;

    void keep(Component& owner, Method method, Call call);
    void keep(Component& owner, Method method, void* listener,
              void (*call)(void* listener, const Method&, void* arguments));
    bool drop(const Component& owner, Method method);
    void tell(void* arguments) const;

private:
    struct Entry {
        Ref<Component> owner;
        Method method;
        Call call;
    };
    std::vector<Entry> listeners_;
};

/// Calls its listeners when something happens: `button.clicked.add(*this, &MailPanel::onDelete)`. Listeners are methods
/// of components; each is dropped with its component, and may take fewer arguments than the signal has. They can be
/// added and removed during a call, which takes effect from the next call on.
template <class... Arguments>
class Signal : public Listeners {
    using All = std::tuple<Arguments&...>;

public:
    using Listener = std::function<void(Arguments...)>;

    /// Adds a method, which is called after those added before.
    template <class T, class Base, class... Taken>
    void add(T& listener, void (Base::*method)(Taken...)) {
        const auto call = [](void* to, const Method& bytes, void* arguments) {
            [&]<std::size_t... I>(std::index_sequence<I...>) {
                (static_cast<T*>(to)->*fields::memberFrom<decltype(method)>(bytes))(
                    std::get<I>(*static_cast<All*>(arguments))...);
            }
            (std::index_sequence_for<Taken...>());
        };
        keep(listener, fields::bytesOf(method), &listener, call);
    }
    /// Adds any function, which is called as long as its owner lives.
    void add(Component& owner, Listener listener) {
        keep(owner, {},
             [call = std::move(listener)](void* arguments) { std::apply(call, *static_cast<All*>(arguments)); });
    }
    /// The same, in place of all other listeners.
    template <class Owner, class What>
    void set(Owner& owner, What what) {
        clear();
        add(owner, std::move(what));
    }
    /// Removes a method, or its last entry if it was added more than once. False when it was not there.
    template <class T, class Method>
    bool remove(T& listener, Method method) {
        return drop(listener, fields::bytesOf(method));
    }

    void operator()(Arguments... arguments) const {
        All all(arguments...);
        tell(&all);
    }
};

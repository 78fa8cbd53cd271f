#pragma once
#include <functional>
#include <tuple>
#include <vector>

#include "engine/object/Component.h"

/// Those who listen to a `Signal`, whatever it tells. Apart from it, since most sources see a dozen signals.
class Listeners {
public:
    void clear() { listeners_.clear(); }
    /// Nobody listens, or nobody who still lives.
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

/// Those who want to hear of something: `button.clicked.add(*this, &MailPanel::onDelete)`. They are methods of
/// components, each forgotten with its component, and may take fewer arguments than there are.
/// Listeners may come and go while it calls them; that holds from the next call on.
template <class... Arguments>
class Signal : public Listeners {
    using All = std::tuple<Arguments&...>;

public:
    using Listener = std::function<void(Arguments...)>;

    /// Calls this method too from now on, after those that were there.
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
    /// Calls anything, as long as its owner lives.
    void add(Component& owner, Listener listener) {
        keep(owner, {}, [call = std::move(listener)](void* arguments) {
            std::apply(call, *static_cast<All*>(arguments));
        });
    }
    /// The same in place of all others.
    template <class Owner, class What>
    void set(Owner& owner, What what) {
        clear();
        add(owner, std::move(what));
    }
    /// Drops a method once, the last if it was added more often; false when it was not there.
    template <class T, class Method>
    bool remove(T& listener, Method method) {
        return drop(listener, fields::bytesOf(method));
    }

    void operator()(Arguments... arguments) const {
        All all(arguments...);
        tell(&all);
    }
};

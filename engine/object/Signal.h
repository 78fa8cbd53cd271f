#pragma once
#include <algorithm>
#include <functional>
#include <tuple>
#include <vector>

#include "engine/object/Component.h"

/// Those who want to hear of something: `button.clicked.add(*this, &MailPanel::onDelete)`. They are methods of
/// components, each forgotten with its component, and may take fewer arguments than there are.
/// Listeners may come and go while it calls them; that holds from the next call on.
template <class... Arguments>
class Signal {
public:
    using Listener = std::function<void(Arguments...)>;

    /// Calls this method too from now on, after those that were there.
    template <class T, class Base, class... Taken>
    void add(T& listener, void (Base::*method)(Taken...)) {
        add(listener, [&listener, method](Arguments... all) {
            const auto arguments = std::forward_as_tuple(all...);
            [&]<std::size_t... I>(std::index_sequence<I...>) { (listener.*method)(std::get<I>(arguments)...); }
            (std::index_sequence_for<Taken...>());
        });
        listeners_.back().method = Component::idOf(method);
    }
    /// Calls anything, as long as its owner lives.
    void add(Component& owner, Listener listener) {
        std::erase_if(listeners_, [](const Entry& old) { return !old.owner; });
        listeners_.push_back({&owner, {}, std::move(listener)});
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
        for (auto one = listeners_.rbegin(); one != listeners_.rend(); ++one) {
            if (one->owner != &listener || one->method != Component::idOf(method)) continue;
            listeners_.erase(std::next(one).base());
            return true;
        }
        return false;
    }
    void clear() { listeners_.clear(); }
    /// Nobody listens, or nobody who still lives.
    bool empty() const {
        return std::ranges::none_of(listeners_, [](const Entry& one) { return static_cast<bool>(one.owner); });
    }

    void operator()(Arguments... arguments) const {
        if (listeners_.empty()) return;
        const auto now = listeners_;  // a listener may even destroy this signal
        for (const Entry& one : now)
            if (one.owner) one.call(arguments...);
    }

private:
    struct Entry {
        Ref<Component> owner;
        Component::MethodId method;
        Listener call;
    };
    std::vector<Entry> listeners_;
};

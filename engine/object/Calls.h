#pragma once
#include <vector>

#include "engine/object/Component.h"

/// The delayed and repeated calls of all components.
class Calls {
public:
    using MethodId = Component::MethodId;

    /// After `first` seconds, and then every `period` seconds unless that is 0.
    void add(Component& owner, float first, float period, MethodId id, std::function<void()> what);
    void cancel(const Component& owner, const MethodId* id);  // without an id, all of them
    bool isPending(const Component& owner, const MethodId& id) const;
    /// Makes every call that is due, ordered by time, then by when it was added.
    void makeDue();
    void bury();

private:
    struct Call {
        std::int64_t due;  // in ticks, as the period
        std::uint64_t number;
        Component* owner;
        std::int64_t period;  // 0: only once
        MethodId id;
        std::function<void()> what;
        bool cancelled = false;
    };
    std::vector<Call> calls_;
    std::uint64_t next_ = 0;
};

#pragma once
#include <vector>

#include "engine/object/Component.h"

/// The delayed and repeated calls of all components.
class Calls {
public:
    using MethodId = Component::MethodId;

    void add(Component& owner, double due, float period, MethodId id, std::function<void()> what);
    void cancel(const Component& owner, const MethodId* id);  // none: all of them
    bool isPending(const Component& owner, const MethodId& id) const;
    /// Makes every call that is due, in the order of their time, then of their making.
    void makeDue(double now);
    void bury();

private:
    struct Call {
        double due;
        std::uint64_t number;
        Component* owner;
        float period;
        MethodId id;
        std::function<void()> what;
        bool cancelled = false;
    };
    std::vector<Call> calls_;
    std::vector<std::uint64_t> due_;
    std::uint64_t next_ = 0;
};

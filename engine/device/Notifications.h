#pragma once
#include <cstdint>
#include <string_view>

/// Notices that the phone shows later, also when the game does not run. A desktop shows none.
class Notifications {
public:
    virtual ~Notifications() = default;

    /// A notice of the same id takes the place of the old one.
    virtual void schedule(int /*id*/, std::string_view /*title*/, std::string_view /*text*/,
                          std::int64_t /*milliseconds*/) {}
    virtual void cancel(int /*id*/) {}
};

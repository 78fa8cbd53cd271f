#pragma once
#include <cstdint>
#include <string_view>

/// Notifications that the phone shows later, even when the game is not running. A desktop shows none.
class Notifications {
public:
    virtual ~Notifications() = default;

    /// Replaces an earlier notification with the same id.
    virtual void schedule(int /*id*/, std::string_view /*title*/, std::string_view /*text*/,
                          std::int64_t /*milliseconds*/) {}
    virtual void cancel(int /*id*/) {}
};

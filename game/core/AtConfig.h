#pragma once
#include <functional>

#include "game/core/text/Record.h"

/// Distributes the configuration that the server makes for all players (63). Each feature reads its own members, next
/// to the code that obeys them:
///
///     struct Rules { int reviveTimeout = 120; WIRE(reviveTimeout) };
///     static void take(const Rules& told) { WayBack::now().ReviveTimeout = told.reviveTimeout; }
///     static const AtConfig rules{take};
///
/// A member that is missing or unreadable has its default. What is only switched on or off is a `Switch`.
class AtConfig {
public:
    template <record::Record Wanted>
    explicit AtConfig(void (*take)(const Wanted&))
        : AtConfig([take](const Json& configuration) {
              Wanted wanted;
              tellUnfit(record::readWhatFits(configuration, wanted));
              take(wanted);
          }) {}

    /// Passes a configuration to all of them.
    static void handOn(const Json& configuration);
    /// Logs for developers what could not be read.
    static void tellUnfit(const record::Missed& missed);

private:
    explicit AtConfig(std::function<void(const Json&)> take);
};

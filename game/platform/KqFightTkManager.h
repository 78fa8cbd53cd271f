#pragma once
#include <string>
#include <string_view>
#include <utility>

#include "game/core/Singleton.h"

/// Counts the matches that the player finishes in a day, each kind apart, and reports them: every new count at once,
/// and on the next day what the day before came to.
class KqFightTkManager : public Singleton<KqFightTkManager> {
public:
    /// The lobby came up: perhaps a new day began.
    void HandleFightTkOnStart();
    /// A match is over.
    void HandleFightTk();
    /// Reports a counter and begins it anew. `isFirstToday`: the day of the last report, or "default".
    void HandleSpecifycTk(std::string_view emodeType, std::string_view isFirstToday);
    /// The events of a counter: of today, and of the day before.
    static std::pair<std::string_view, std::string_view> GetTkKeyByLocal(std::string_view emodeType);
    /// The counter of the current match; empty for a kind that is not counted.
    static std::string_view GetLocalTimesKey();
};

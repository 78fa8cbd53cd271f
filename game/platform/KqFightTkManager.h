#pragma once
#include <string>
#include <string_view>
#include <utility>

#include "game/core/Singleton.h"

/// Counts the matches that the player finishes each day, separately for each kind, and reports them: every new count at
/// once, and the previous day's totals on the next day.
class KqFightTkManager : public Singleton<KqFightTkManager> {
public:
    /// Called when a day begins.
    void HandleFightTkOnStart();
    /// Called when a match is over.
    void HandleFightTk();
    /// Reports a counter and resets it. `isFirstToday` is the day of the last report, or "default".
    void HandleSpecifycTk(std::string_view emodeType, std::string_view isFirstToday);
    /// The names of a counter's two events: for today and for the day before.
    static std::pair<std::string_view, std::string_view> GetTkKeyByLocal(std::string_view emodeType);
    /// The counter for the current match; empty if its kind is not counted.
    static std::string_view GetLocalTimesKey();
};

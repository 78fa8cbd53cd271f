#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "game/core/Singleton.h"

/// A stopwatch. Times are in units of 100 nanoseconds.
struct KqTimeItem {
    std::string key;
    std::int64_t startTime = 0, endTime = 0;

    std::int64_t getDiffTime() const { return endTime - startTime; }
    /// Formatted as "00:00:03".
    std::string getDiffTimeStr() const;
    /// The elapsed seconds, rounded up; never negative.
    int GetSeconds() const;
};

/// Stopwatches by name: one place starts a stopwatch, another stops it and reports the time. Those for requests are
/// named after the request's type ("HttpTaskType_SyncData").
class KqTimeManage : public Shared<KqTimeManage> {
public:
    static constexpr const char* START_GAME_CONSUME_TIME = "START_GAME_CONSUME_TIME";
    static constexpr const char* GET_CDN_CONSUME_TIME = "GET_CDN_CONSUME_TIME";

    static KqTimeManage* Instance() { return &shared(); }

    /// Starts or restarts a stopwatch. Until it is stopped again, it keeps its previous end time.
    void addStartTime(const std::string& key);
    void addStartTime(int key) { addStartTime(std::to_string(key)); }
    void setEndTime(const std::string& key);
    /// −1 for a stopwatch that was never started.
    int getDiffSeconds(const std::string& key) const;
    std::string getDiffTimeStr(const std::string& key) const;
    void LogDiffTimeStr(std::string_view msg, const std::string& key, bool setEndTimeFlag);

    // Kept for others: the game itself calls none of these
    void setEndTIme(int key) { setEndTime(std::to_string(key)); }

private:
    const KqTimeItem* find(const std::string& key) const;

    std::map<std::string, KqTimeItem> timeManager_;
};

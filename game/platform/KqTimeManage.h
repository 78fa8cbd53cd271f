#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "game/core/Singleton.h"

/// A stopwatch; times are counts of 100 nanoseconds.
struct KqTimeItem {
    std::string key;
    std::int64_t startTime = 0, endTime = 0;

    std::int64_t getDiffTime() const { return endTime - startTime; }
    /// As "00:00:03".
    std::string getDiffTimeStr() const;
    /// Begun seconds count whole; never below 0.
    int GetSeconds() const;
};

/// Stopwatches by name: one place starts one, another stops it and reports how long it took. The requests' are named
/// after their types ("HttpTaskType_SyncData").
class KqTimeManage : public Shared<KqTimeManage> {
public:
    static constexpr const char* START_GAME_CONSUME_TIME = "START_GAME_CONSUME_TIME";
    static constexpr const char* GET_CDN_CONSUME_TIME = "GET_CDN_CONSUME_TIME";

    static KqTimeManage* Instance() { return &shared(); }

    /// Starts it, perhaps anew. Until it is stopped again, it keeps the end of the time before.
    void addStartTime(const std::string& key);
    void addStartTime(int key) { addStartTime(std::to_string(key)); }
    void setEndTime(const std::string& key);
    void setEndTIme(int key) { setEndTime(std::to_string(key)); }
    /// −1 for one that was never started.
    int getDiffSeconds(const std::string& key) const;
    std::string getDiffTimeStr(const std::string& key) const;
    void LogDiffTimeStr(std::string_view msg, const std::string& key, bool setEndTimeFlag);

private:
    const KqTimeItem* find(const std::string& key) const;

    std::map<std::string, KqTimeItem> timeManager_;
};

/*
 * Keeps named start and end times in a map and turns the difference of each pair into whole
 * seconds or a clock-style text. Starting a stopwatch creates its entry; stopping and reading only
 * look it up, and log an error if it is missing. Stop a stopwatch before reading it, because the
 * difference comes from the stored end time and not from the current time.
 */
#include "game/platform/KqTimeManage.h"

#include "game/core/debug/Debugger.h"

static constexpr std::int64_t ticksPerSecond = 10'000'000;

static std::int64_t now() { return Game::current().clock().unixMilliseconds() * (ticksPerSecond / 1000); }

int KqTimeItem::GetSeconds() const {
    // Adding one tick less than a second before dividing rounds up: 12,000,000 ticks (1.2 s) give
    // 21,999,999 / 10,000,000 = 2, while exactly 10,000,000 stay 1. The clamp gives 0 for a
    // stopwatch that is still running for the first time, whose end time is 0.
    return static_cast<int>((std::max<std::int64_t>(getDiffTime(), 0) + ticksPerSecond - 1) / ticksPerSecond);
}

std::string KqTimeItem::getDiffTimeStr() const {
    constexpr std::int64_t day = 86'400;
    // Rounds down, unlike GetSeconds, and drops whole days: 90,061 seconds leave 3,661 and print
    // as "01:01:01".
    const auto seconds = static_cast<int>(std::max<std::int64_t>(getDiffTime(), 0) / ticksPerSecond % day);
    std::array<char, 16> text;
    std::snprintf(text.data(), text.size(), "%02d:%02d:%02d", seconds / 3600, seconds / 60 % 60, seconds % 60);
    return text.data();
}

const KqTimeItem* KqTimeManage::find(const std::string& key) const {
    const auto item = timeManager_.find(key);
    if (item != timeManager_.end()) return &item->second;
    Debugger::Log("获取" + key + "时间差值时 出错 key 不存在");
    return nullptr;
}

void KqTimeManage::addStartTime(const std::string& key) {
    KqTimeItem& item = timeManager_[key];
    item.key = key;
    item.startTime = now();
}

void KqTimeManage::setEndTime(const std::string& key) {
    const auto item = timeManager_.find(key);
    if (item == timeManager_.end()) return Debugger::Log("设置" + key + "结束时间时 出错 key 不存在");
    item->second.endTime = now();
}

int KqTimeManage::getDiffSeconds(const std::string& key) const {
    const KqTimeItem* item = find(key);
    return item ? item->GetSeconds() : -1;
}

std::string KqTimeManage::getDiffTimeStr(const std::string& key) const {
    const KqTimeItem* item = find(key);
    return item ? item->getDiffTimeStr() : "错误 的时间";
}

void KqTimeManage::LogDiffTimeStr(std::string_view, const std::string& key, bool setEndTimeFlag) {
    // An unknown key is skipped here, so setEndTime does not log its error for it.
    if (setEndTimeFlag && timeManager_.contains(key)) setEndTime(key);
}

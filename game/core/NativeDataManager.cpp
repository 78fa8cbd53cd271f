/*
 * Holds the stored-value logic that takes more than one read or write: entries that are checked
 * before they are written, and the bookkeeping of the A/B test. The test goes from a saved first
 * day, over a level record such as "20170411:12", to a report that empties the record. Each step
 * reads its state back from the store, so `setABTestDate` has to succeed before levels can be
 * recorded.
 */
#include "game/core/NativeDataManager.h"

#include "game/core/GameValues.h"
#include "game/core/Player.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"

template class Singleton<NativeDataManager>;

// Days are stored as yyyyMMdd integers. Day differences simply subtract them, as saved data on players' devices
// expects.
static constexpr int lastDayOfFirstArenas = 20161121;
static constexpr std::int64_t firstTestDay = 20170409, testDays = 7;
static constexpr const char* noDay = "20170000";
static constexpr const char* noRecord = "20170000:0";

static std::int64_t today() { return Game::current().clock().dayNumber(); }
static void trace(const std::string& message) { Debugger::Log("---------------->  " + message); }

bool NativeDataManager::getTesting() { return getBoolValue("test", GameValues::Instance()->isTestPlayer); }

void NativeDataManager::setArena20161115(int day) {
    // 20161121 still counts, 20161122 does not; a day that is already saved is kept.
    if (day <= lastDayOfFirstArenas && getArena20161115() == 0) save("arenanewgamer", day);
}

std::int64_t NativeDataManager::get5V5StartGameTime() {
    return std::strtoll(getStringValue("5v5StartTime", "").c_str(), nullptr, 10);
}

void NativeDataManager::setABTest() {
    // 0 means that no group was drawn yet; an existing one is kept.
    if (getIntValue("KEY_AI_ABTEST", 0) != 0) return;
    const int group = game().random().whole(1, 3);
    save("KEY_AI_ABTEST", group);
    trace("setABTest " + std::to_string(group));
}

int NativeDataManager::getABTest() {
    setABTest();
    return getIntValue("KEY_AI_ABTEST", 0);
}

void NativeDataManager::setABTestDate() {
    if (!isInData(today()) || getABTestData() != noDay) return;
    save("KEY_AI_ABTEST_DATE", std::to_string(today()));
    trace("setABTestDate " + std::to_string(today()));
}

bool NativeDataManager::isInData(std::int64_t day) { return day >= firstTestDay && day < firstTestDay + testDays; }

std::int64_t NativeDataManager::testDay() { return std::strtoll(getABTestData().c_str(), nullptr, 10); }

bool NativeDataManager::getCanUploadABTest() {
    const bool can = isInData(testDay());
    trace(can ? "getCanUploadABTest true" : "getCanUploadABTest false");
    return can;
}

NativeDataManager::LevelRecord NativeDataManager::levelRecord() {
    const std::string text = getStringValue("KEY_AI_ABTEST_DATE_LEVEL", noRecord);
    char* rest = nullptr;
    const std::int64_t day = std::strtoll(text.c_str(), &rest, 10);
    // `rest` points into `text`, just behind the day. A text without a colon gives level 0.
    return {day, *rest == ':' ? std::atoi(rest + 1) : 0};
}

void NativeDataManager::setABTestOneDayMaxLevel(int level) {
    constexpr int highestLevel = 25;
    // With a first day of 20170409, 20170411 is day 3. With none saved, 20170409 gives 410, so the
    // check below turns the level away.
    const std::int64_t day = today() - testDay() + 1;
    trace("setABTestOneDayMaxLevel before  day = " + std::to_string(day) + " firstday = " + getABTestData() +
          " date = " + std::to_string(today()));
    if (day > testDays || levelRecord().level >= level || level < 1 || level > highestLevel) return;
    const std::string record = std::to_string(today()) + ":" + std::to_string(level);
    save("KEY_AI_ABTEST_DATE_LEVEL", record);
    trace("setABTestOneDayMaxLevel " + record);
}

std::string NativeDataManager::getABTestOneDayMaxLevel() {
    const auto [day, level] = levelRecord();
    const std::int64_t number = day - testDay() + 1;
    Debugger::Log("day = " + std::to_string(number) + " yesterday = " + std::to_string(day) +
                  " date = " + std::to_string(today()));
    // A record of today is held back, as its level may still rise. `noRecord` with a first day of
    // 20170409 gives −408 and yields no report either.
    if (day >= today() || number < 0 || number > testDays) {
        trace("getABTestOneDayMaxLevel no");
        return "";
    }
    // First day 20170409 and record "20170411:12" make the report end in "_20170409:3:12".
    const std::string report =
        Player::deviceId() + "_" + getABTestData() + ":" + std::to_string(number) + ":" + std::to_string(level);
    // The record is emptied before the report is returned, so the caller then holds the only copy.
    save("KEY_AI_ABTEST_DATE_LEVEL", noRecord);
    trace("getABTestOneDayMaxLevel " + report);
    return report;
}

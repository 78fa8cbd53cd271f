/*
 * Keeps one saved number per kind of match and sends it to analytics through KqTK. The table
 * `counters` ties each saved key to a mode, sometimes an arena, and two event names. HandleFightTk
 * finds the row for the current match, raises its number and sends it. HandleFightTkOnStart closes
 * the last reported day: it sends the old numbers and sets them to zero. It has to run before the
 * first match of a new day is counted, or that match ends up in the old day's total.
 */
#include "game/platform/KqFightTkManager.h"

#include <algorithm>

#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/core/mode/ModeManager.h"
#include "game/platform/KqOptimization.h"
#include "game/platform/KqTK.h"

template class Singleton<KqFightTkManager>;

namespace {
/// A kind of match that is counted. Some texts end in a space, because saved data and reports have them that way.
struct Counter {
    std::string_view key;  // key in the saved data
    EModeType mode;
    std::string_view today, dayBefore;
    // Four rows share eOneUnlimitedRoomNew and differ only here. Where it is empty, the mode alone
    // decides.
    std::optional<EArenaType> arena = {};  // only for matches in rooms
};

// In the order of the report
constexpr Counter counters[]{
    {"LOCAL_5v5_TODAY_TIMES", e5V5Limited, KqTK::TKE_FIGHT_5v5_TODAY_EVERY_TIMES, KqTK::TKE_FIGHT_5v5_LAST_TIME_TIMES},
    {"LOCAL_LIMITED_TODAY_TIMES", eOneLimited, KqTK::TKE_FIGHT_LIMITED_TODAY_EVERY_TIMES,
     KqTK::TKE_FIGHT_LIMITED_LAST_TIME_TIMES},
    {"LOCAL_UNLIMITED_TODAY_TIMES", eOneUnlimited, KqTK::TKE_FIGHT_UNLIMITED_TODAY_EVERY_TIMES,
     KqTK::TKE_FIGHT_UNLIMITED_LAST_TIME_TIMES},
    {"LOCAL_QUALIFY_TODAY_TIMES", eQualifying, KqTK::TKE_FIGHT_QUALIFY_TODAY_EVERY_TIMES,
     KqTK::TKE_FIGHT_QUALIFY_LAST_TIME_TIMES},
    {"LOCAL_TEAM_LIMITED_TODAY_TIMES ", eTeamLimited, KqTK::TKE_FIGHT_TEAM_LIMITED_TODAY_EVERY_TIMES,
     KqTK::TKE_FIGHT_TEAM_LIMITED_LAST_TIME_TIMES},
    {"LOCAL_BATTLE_ROYALE_TODAY_TIMES", eBattleRoyale, KqTK::TKE_FIGHT_BATTLE_ROYALE_TODAY_EVERY_TIMES,
     KqTK::TKE_FIGHT_BATTLE_ROYALE_LAST_TIME_TIMES},
    {"LOCAL_ROOM_ELOW_TODAY_TIMES", eOneUnlimitedRoomNew, KqTK::TKE_FIGHT_ROOM_ELOW_TODAY_EVERY_TIMES,
     KqTK::TKE_FIGHT_ROOM_ELOW_LAST_TIME_TIMES, eLow},
    {"LOCAL_ROOM_EHIGH_TODAY_TIMES", eOneUnlimitedRoomNew, KqTK::TKE_FIGHT_ROOM_EHIGH_TODAY_EVERY_TIMES,
     KqTK::TKE_FIGHT_ROOM_EHIGH_LAST_TIME_TIMES, eHeigh},
    {"LOCAL_ROOM_EHOT_TODAY_TIMES", eOneUnlimitedRoomNew, KqTK::TKE_FIGHT_ROOM_EHOT_TODAY_EVERY_TIMES,
     KqTK::TKE_FIGHT_ROOM_EHOT_LAST_TIME_TIMES, eHot},
    {"LOCAL_ROOM_EDARK_TODAY_TIMES", eOneUnlimitedRoomNew, KqTK::TKE_FIGHT_ROOM_EDARK_TODAY_EVERY_TIMES,
     KqTK::TKE_FIGHT_ROOM_EDARK_LAST_TIME_TIMES, eDark},
};

// `never` replaces the day when none is saved. It cannot equal a date, so a first start goes on to
// report.
constexpr std::string_view lastReport = "LOCAL_HANDLE_FIGHT_TIMES_ISFIRST", never = "default";
}  // namespace

void KqFightTkManager::HandleFightTkOnStart() {
    const std::string last = saved().getStringValue(lastReport, never), today = KqOptimization::getCurDayStrig();
    // Only equality counts: a second start on the same day keeps the numbers, while a clock set
    // back also begins a new day.
    if (last == today) return;
    for (const Counter& counter : counters) HandleSpecifycTk(counter.key, last);
    saved().save(lastReport, today);
}

// With 7 saved and a last report on 2026-03-01, this sends "7" as the earlier total, then "0" for
// today, and only then overwrites the 7. If the player returns on 2026-03-04, the "day before"
// event still carries the number from the last reported day.
void KqFightTkManager::HandleSpecifycTk(std::string_view emodeType, std::string_view isFirstToday) {
    const auto [today, dayBefore] = GetTkKeyByLocal(emodeType);
    if (today.empty()) return;
    if (isFirstToday != never) KqTK::TKEventOfValue(dayBefore, std::to_string(saved().getIntValue(emodeType, 0)));
    KqTK::TKEventOfValue(today, "0");
    saved().save(emodeType, 0);
}

void KqFightTkManager::HandleFightTk() {
    const std::string_view key = GetLocalTimesKey();
    if (key.empty()) return;
    // The event carries the running total, not a single match: with 4 saved, 5 is saved and "5" is
    // sent.
    const int count = saved().getIntValue(key, 0) + 1;
    saved().save(key, count);
    KqTK::TKEventOfValue(GetTkKeyByLocal(key).first, std::to_string(count));
    Debugger::Log("玩了一把 发送次数统计" + std::string(key) + ",当前玩了" + std::to_string(count) + "次");
}

std::pair<std::string_view, std::string_view> KqFightTkManager::GetTkKeyByLocal(std::string_view emodeType) {
    // The match is exact, so a key must keep its final space if it has one. An unknown key gives
    // two empty names, which HandleSpecifycTk takes as a sign to do nothing.
    const auto counter = std::ranges::find(counters, emodeType, &Counter::key);
    if (counter == std::end(counters)) return {};
    return {counter->today, counter->dayBefore};
}

std::string_view KqFightTkManager::GetLocalTimesKey() {
    const ModeManager* holder = ModeManager::current();
    if (!holder) return "";
    const int arena = saved().getArenaType(eLow);
    // In eOneUnlimitedRoomNew with arena eHot, the rows for eLow and eHeigh fail on the arena and
    // LOCAL_ROOM_EHOT_TODAY_TIMES is found.
    const auto isIt = [&](const Counter& one) {
        return one.mode == holder->getModeType() && (!one.arena || *one.arena == arena);
    };
    const auto counter = std::ranges::find_if(counters, isIt);
    return counter == std::end(counters) ? "" : counter->key;
}

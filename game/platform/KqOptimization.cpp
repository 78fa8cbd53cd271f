/*
 * Writes the local day of the game's clock as text and saves such texts in the Store under a key,
 * so that asking whether something was done today is one comparison of strings. The same store
 * holds the switch for protocol 63.
 */
#include "game/platform/KqOptimization.h"

#include "engine/store/Store.h"
#include "game/core/TimeHelper.h"
#include "game/core/debug/Debugger.h"

static const Registered<KqOptimization> registered{"KqOptimization"};

static Store& store() { return Game::current().part<Store>(); }

std::string KqOptimization::getCurDayStrig() {
    const Clock::Moment today = Game::current().clock().local();
    std::array<char, 32> text;
    // Zeros fill up month and day, so 2026, 3 and 1 give "2026-03-01". Changing this format makes
    // days that are already saved differ from today.
    std::snprintf(text.data(), text.size(), "%04d-%02d-%02d", today.year, today.month, today.day);
    return text.data();
}

bool KqOptimization::isToday(std::string_view key) { return store().getText(key) == getCurDayStrig(); }
void KqOptimization::setToday(std::string_view key) { store().setText(key, getCurDayStrig()); }

void KqOptimization::setGameConfigDay() { store().setText(KEY_GAME_CONFIG_DAY, getCurDayStrig()); }
std::string KqOptimization::getGameConfigDay() { return store().getText(KEY_GAME_CONFIG_DAY); }
// On unless a value other than 1 was saved.
bool KqOptimization::IsSendProtocol63() { return store().getInt(KEY_SEND_PROTOCOL_63, 1) == 1; }
void KqOptimization::SetSendProtocol63(bool send) { store().setInt(KEY_SEND_PROTOCOL_63, send ? 1 : 0); }
void KqOptimization::DeleteKey(std::string_view key) { store().erase(key); }

std::span<const KqOptimization::Tool> KqOptimization::tools() {
    // Static, because the returned span only points to the array and must outlive the call.
    static constexpr Tool all[]{
        {"getCurDay",
         [](auto&) {
             Debugger::LogError(TimeHelper::getCurTimeString() + " " + getCurDayStrig() + " " + getGameConfigDay());
         }},
        {"delCurDay", [](auto&) { delGameConfigDay(); }},
        {"setCurDay", [](auto&) { setGameConfigDay(); }},
        {"isCurDay", [](auto&) { Debugger::LogError(isCurDayLogic() ? "isCurDay true" : "isCurDay false"); }}};
    return all;
}

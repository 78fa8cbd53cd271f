/*
 * Holds the player's scores and arena results in memory and mirrors them in the device's saved
 * data. `loadRecords` has to run first, since the setters compare with what it loaded. The score
 * setters write memory and storage together. Changes made through `arenaData` or `createArenaData`
 * stay in memory until `SaveArenaData` encodes the whole record.
 */
#include "game/data/ArenaRecords.h"

#include <algorithm>

#include "game/core/NativeDataManager.h"
#include "game/data/AtSync.h"

void ArenaRecords::loadRecords() {
    const int arena = saved().getArenaType(eLow);
    // A saved number outside the real arenas falls back to `eLow`, because the type serves as an
    // index into `arenaList`.
    m_emArenaType_ = arena >= eNormal && arena < eALL ? static_cast<EArenaType>(arena) : eLow;
    m_nOffLineBestScore_ = saved().getOfflineBestScore();
    m_nOnLineBestScore_ = saved().getOnlineBestScore();
    m_nBestScore_ = saved().getBestScore(0);
    m_nFinalScore_ = saved().getFinalScore();
    m_arenaData_ = GetArenaData();
}

void ArenaRecords::setArenaType(EArenaType type) {
    m_emArenaType_ = type;
    saved().saveArenaType(type);
}

void ArenaRecords::SaveArenaData() { saved().saveArenaData(record::encode(m_arenaData_)); }

UserArenaData ArenaRecords::GetArenaData() {
    const std::string stored = saved().getArenaData("");
    // This path leaves `m_arenaData_` alone, so the caller has to assign the result, as
    // `loadRecords` does.
    if (!stored.empty()) return UserArenaData::parse(stored);
    m_arenaData_ = UserArenaData();
    SaveArenaData();
    return m_arenaData_;
}

void ArenaRecords::clearArenaData() {
    m_arenaData_.arenaList.assign(UserArenaData::MAXARENANUMBER, {});
    m_arenaData_.heighFirstUnlock = 0;
    saved().saveArenaData("");
}

void ArenaRecords::setArenaUnlock(EArenaType type) {
    // Must run before `unlock` is set, or the first unlocking could not be recognised. The counter
    // becomes 1 here, and `setArenaHeighFirstUnlock` moves it to 2, which ends the hint.
    if (type == eHeigh && !getArenaUnlock(type)) m_arenaData_.heighFirstUnlock = 1;
    m_arenaData_.arenaList.at(type).unlock = true;
    SaveArenaData();
}

void ArenaRecords::setArenaHeighFirstUnlock() {
    ++m_arenaData_.heighFirstUnlock;
    SaveArenaData();
}

/// Limits a number from the server, so that adding to it later cannot overflow.
static std::optional<int> withRoom(std::optional<int> told) {
    constexpr int most = 1'000'000'000;
    // 2'000'000'000 becomes 1'000'000'000 and -5 becomes 0. Two limited numbers still add up
    // within a 32-bit `int`.
    return told ? std::optional(std::clamp(*told, 0, most)) : told;
}

UserArenaOne& ArenaRecords::createArenaData(int index, const ServerUserArenaItemData& item) {
    UserArenaOne& own = m_arenaData_.arenaList.at(index);
    if (item.unlock) own.unlock = *item.unlock != 0;
    take(own.maxonlineScore, withRoom(item.maxonlineScore));
    take(own.killonline, withRoom(item.killonline));
    take(own.killonlineover, withRoom(item.killonlineover));
    take(own.maxHPonline, withRoom(item.maxHPonline));
    const auto raise = [](int& value, std::optional<int> other) {
        // A missing number falls back to the player's own. With 500 here, a sent 300 leaves 500
        // and a sent 800 gives 800.
        value = std::max(value, withRoom(other).value_or(value));
    };
    raise(own.maxofflineScore, item.maxofflineScore);
    raise(own.killoffline, item.killoffline);
    raise(own.killofflineover, item.killofflineover);
    raise(own.maxHPoffline, item.maxHPoffline);
    raise(own.gameNumber, item.gameNumber);
    return own;
}

void ArenaRecords::setBestScore(int score) {
    if (score <= m_nBestScore_) return;
    m_nBestScore_ = score;
    saved().saveBestScore(score);
}

void ArenaRecords::setAIBestScore(int score) {
    if (score <= m_nOffLineBestScore_) return;
    m_nOffLineBestScore_ = score;
    saved().saveOfflineBestScore(score);
}

void ArenaRecords::setBattleBestScore(int score) {
    if (score <= m_nOnLineBestScore_) return;
    m_nOnLineBestScore_ = score;
    saved().saveOnlineBestScore(score);
}

void ArenaRecords::setFinalScore(int score) {
    m_nFinalScore_ = score;
    saved().setFinalScore(score);
}

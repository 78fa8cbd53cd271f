#include "game/match/end/GameOverGiftManager.h"

#include "game/arena/AgeManager.h"
#include "game/core/GameValues.h"
#include "game/core/ModeRules.h"
#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/hero/LevelManager.h"
#include "game/match/WaitingSign.h"
#include "game/match/end/Settlement.h"
#include "game/net/Ask.h"
#include "game/net/online/OneMatch.h"
#include "game/platform/DeviceHelper.h"

template class Singleton<GameOverGiftManager>;

bool GameOverGiftManager::ifShowGiftBox() {
    NativeDataManager& saved = *NativeDataManager::Instance();
    const OneMatch& room = OneMatch::now();
    const LevelManager& own = *LevelManager::Instance();
    const ModeRules& mode = ModeRules::now();
    const bool isOnline = GameValues::Instance()->OnNet;
    if (saved.GetGiftBoxCountsDay() < 1 || !DeviceHelper::isNetworkReady()) return false;
    if (isOnline && !mode.isRoom && !mode.hasOneLife) return true;
    if ((isOnline ? room.playerLevel : own.getLevel()) <= saved.GetGiftBoxLevel()) return false;

    const int score =
        (isOnline ? room.score * AgeManager::onNetTimes : own.totalCount) * AgeManager::Instance()->getArenaTimes();
    const auto keep = [&] { isOnline ? saved.SetOnLineMaxScoreDay(score) : saved.SetOffLineMaxScoreDay(score); };
    const int today = game().clock().dayNumber();
    if (today > saved.gettMaxScoreDate()) {
        keep();
        saved.setMaxScoreDate(today);
        return true;
    }
    saved.setMaxScoreDate(today);  // a clock that went wrong was put right
    constexpr int lucky = 20;      // in a hundred, and one
    const int drawn = game().random().whole(0, 100);
    if ((isOnline ? saved.getOnLineMaxScoreDay() : saved.getOffLineMaxScoreDay()) < score) {
        keep();
        return true;
    }
    if (drawn > lucky) return false;
    isRandomProbability = true;
    return true;
}

Routine GameOverGiftManager::requestIfOverLimit(bool& isOverLimit) {
    auto reply = Settlement::askForDay();
    waitAtMost(Settlement::longestWait, *this, reply);
    const WaitingSign sign;
    const auto day = co_await reply;
    isOverLimit = day && day->upperLimit;
}

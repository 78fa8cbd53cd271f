/*
 * Chooses the praise for the gift box of the last match, asks how much the day still allows, and
 * can have a box filled by the server. `ifShowGiftBox` and `load` both read `Outcome::last()`, so
 * the outcome must be written before either runs. The praise is left in two flags; a filled box
 * goes into `mGiftBoxData`, and its coins and diamonds into the profile.
 */
#include "game/match/end/GameOverGiftManager.h"

#include "game/core/NativeDataManager.h"
#include "game/core/SingletonMade.h"
#include "game/core/mode/ModeRules.h"
#include "game/data/Rewards.h"
#include "game/data/UserDataManager.h"
#include "game/match/end/DayLimit.h"
#include "game/match/end/Settlement.h"
#include "game/platform/DeviceHelper.h"
#include "game/ui/WaitingSign.h"

template class Singleton<GameOverGiftManager>;

bool GameOverGiftManager::ifShowGiftBox() {
    const Outcome& match = Outcome::last();
    const ModeRules& mode = ModeRules::of(match.plan.mode);
    const bool isOnline = match.plan.isOnline;
    // Cleared before the first return, or a refused box would keep the praise of an earlier match.
    isRandomProbability = isDaysBest = false;
    if (saved().GetGiftBoxCountsDay() < 1 || !DeviceHelper::isNetworkReady()) return false;
    if (isOnline && !mode.isRoom && !mode.hasOneLife) return true;
    if (match.level <= saved().GetGiftBoxLevel()) return false;

    constexpr int lucky = 21;  // in a hundred
    const int best = isOnline ? saved().getOnLineMaxScoreDay() : saved().getOffLineMaxScoreDay();
    const int today = game().clock().dayNumber();
    // Must run before the next line overwrites the date. With day 100 stored, any score on day 101
    // is a best, even 0; on the same day an equal score is not.
    isDaysBest = today > saved().gettMaxScoreDate() || match.score > best;
    saved().setMaxScoreDate(today);  // also when the stored date lies in the future because the clock was wrong
    if (isDaysBest)
        isOnline ? saved().SetOnLineMaxScoreDay(match.score) : saved().SetOffLineMaxScoreDay(match.score);
    else
        isRandomProbability = game().random().whole(0, 100) < lucky;
    return isDaysBest || isRandomProbability;
}

Routine GameOverGiftManager::requestIfOverLimit() {
    auto reply = DayLimit::fetch();
    waitAtMost(Settlement::longestWait, *this, reply);
    const WaitingSign sign;
    co_await reply;
}

Routine GameOverGiftManager::load(bool isVideo, EventHandler handler) {
    constexpr int yes = 1, no = 2;
    struct Question {
        int userId = profile().UserId(), video = no, level = 0;
        std::optional<int> pairType, mvp, win, kills;
        std::string session = "0", deviceId = DeviceHelper::getDeviceId();
        std::optional<std::string> enough;
        WIRE(userId, video, level, pairType, mvp, win, kills, session, deviceId, enough)
    } box;
    const Outcome& match = Outcome::last();
    const ModeRules& mode = ModeRules::of(match.plan.mode);
    box.video = isVideo ? yes : no;
    box.level = match.level;
    // The order matters: an offline match gets 6 whatever its mode, and a ranked team mode cannot
    // enter the team branch, but can still get 1 as a room.
    if (!match.plan.isOnline) {
        box.pairType = 6;
    } else if (mode.hasOneLife) {
        box.pairType = 7;
        box.session = Settlement::ServerRewardSession();
    } else if (mode.hasTeams && !mode.isRanked) {
        box.pairType = 5;
        box.mvp = match.isBestOfTeam() ? yes : no;
        box.win = match.hasWon() ? yes : no;
        // The place by kills, not their number: 1 for the most.
        box.kills = match.placeInTeam();
    } else if (mode.isRoom) {
        box.pairType = 1;
    }
    if (saved().GetPurchaseNotEnough()) box.enough = "2";
    // Captures nothing and goes through `Instance()`, so it does not depend on this routine's
    // frame.
    const auto keep = [](const GiftBoxData& gift) {
        Instance()->mGiftBoxData = gift;
        profile().receiveCoins(gift.coinRewardNum);
        profile().receiveDiamonds(gift.diamondRewardNum);
    };
    const auto gift = co_await claim<GiftBoxData>(NetConfig::HttpTaskType_OpenGiftBox, box, keep);
    // Without a gift, the handler gets false and a box of zeros.
    if (handler) handler(static_cast<bool>(gift), gift ? *gift : GiftBoxData());
}

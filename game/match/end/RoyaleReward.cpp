/*
 * Reports the place reached in a battle royale and keeps the server's gift in the shared reward.
 * `claim` first resets that reward, so that nothing of an earlier gift is left if no answer comes.
 * `take` then fills it, adds the gold to the day's total, and signals `came` last, when listeners
 * can read all of it.
 */
#include "game/match/end/RoyaleReward.h"

#include "game/core/debug/Debugger.h"
#include "game/core/mode/ModeRules.h"
#include "game/data/Rewards.h"
#include "game/data/UserDataManager.h"
#include "game/match/end/Settlement.h"
#include "game/net/online/OneMatch.h"
#include "game/net/online/Royale.h"

namespace {

struct BattleRoyaleGiftData : MatchPoints {
    int isHave = 0, gold = 0;
    std::string session;
    WIRE(isHave, gold, session, changeScore, scoreLimit, finalScore, activityId)
};

/// The coins must not be added here: the server's next total includes them.
void take(const BattleRoyaleGiftData& gift) {
    RoyaleReward& reward = RoyaleReward::shared();
    reward.ServerRewardSession = gift.session;
    reward.ServerRewardNum = gift.gold;
    reward.points.takePoints(gift);
    Settlement::Instance()->TodayTotalReward += gift.gold;
    profile().receiveCoins(gift.gold);
    reward.came();
}

}  // namespace

Routine RoyaleReward::claim() {
    struct Place {
        int userId = profile().UserId(), teamId = 0, roomId = OneMatch::now().roomId, rank = Royale::now().EscapeRank;
        std::optional<int> pairType, score;
        WIRE(userId, teamId, roomId, rank, pairType, score)
    };
    RoyaleReward& reward = shared();
    reward.ServerRewardType = Coin;
    reward.ServerRewardNum = 0;
    reward.ServerRewardSession = "0";
    reward.points = {};
    Place place;
    // Without this switch, `pairType` and `score` stay empty.
    if (KqDebug::shared().TEST_NEW_HERO_LOGIC_1220) {
        place.pairType = ModeRules::now().mode;
        place.score = GiftBoxPanelManager::getActiveScore();
    }
    auto answer = ::claim<BattleRoyaleGiftData>(NetConfig::HttpTaskType_BattleRoyaleGiftInfo, place, &take);
    waitAtMost(Settlement::longestWait, *Settlement::Instance(), answer);
    // The answer itself is dropped here, since `take` stores the gift.
    co_await answer;
}

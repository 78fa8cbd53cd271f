#include "game/match/boards/RankManager.h"

#include "engine/object/Template.h"
#include "game/core/GameValues.h"
#include "game/core/SingletonMade.h"
#include "game/core/mode/ModeRules.h"
#include "game/net/battle/NetDataCache.h"

template class Singleton<RankManager>;

void RankManager::initView() {
    clearAllView();
    const ModeRules& mode = ModeRules::now();
    const bool isOnline = MatchPlan::now().isOnline;
    const TemplateName kind = !isOnline          ? "UIPanels/BattleRankingList/rank"_template
                              : mode.isRanked    ? "UIPanels/BattleRankingList/rank5v5_"_template
                              : mode.hasTeams    ? "UIPanels/BattleRankingList/rank5v5"_template
                              : mode.hasOneLife  ? "UIPanels/BattleRankingList/rankBattleRoyale"_template
                              : mode.ranksKills  ? "UIPanels/BattleRankingList/rankTimer"_template
                              : mode.hasMonsters ? "UIPanels/BattleRankingList/rankExpandMap"_template
                                                 : "UIPanels/BattleRankingList/rank"_template;
    board_ = game().part<Templates>().copy(kind, GameValues::Instance()->UIRoot.get());
    if (!board_) return;
    singleRanking_ = board_->getInChildren<SingleRanking>();
    roomRanking_ = board_->getInChildren<RoomRanking>();
    royaleRanking_ = board_->getInChildren<RoyaleRankManager>();
    sides_ = board_->getInChildren<Rank5V5Manager>();
    ranked_ = board_->getInChildren<QualifyingRankPanelComponent>();
    board_->setActive(!isOnline);  // online it appears once the room says who is there
}

ScoreData RankManager::MeItem() const {
    if (sides_) return sides_->MeItem();
    return singleRanking_ ? singleRanking_->MeItem() : NetDataCache::Instance()->getOwnRank();
}

void RankManager::clearAllView() {
    if (board_) board_->destroy();
}

void RankManager::onUpdate() {
    if (MatchPlan::now().isOnline) {
        if (board_) board_->show();
        if (roomRanking_) roomRanking_->onRankingUpdate(NetDataCache::Instance()->getRankList());
        if (royaleRanking_) royaleRanking_->updateAliveCount();
        if (sides_) sides_->update5V5Online();
        if (ranked_) ranked_->Refresh();
    } else if (singleRanking_) {
        singleRanking_->updateScoresOffline();
    }
}

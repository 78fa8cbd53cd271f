/*
 * Keeps one ranking board, copied anew under the UI root when a map is laid out or a match starts,
 * and updates its scores in each frame only while OnNet is off.
 */
#include "game/match/RankManager.h"

#include "engine/object/Template.h"
#include "game/arena/MapRandomer.h"
#include "game/core/GameValues.h"

void RankManager::onStart() { MapRandomer::Instance()->laidOut.add(*this, &RankManager::initView); }

void RankManager::initView() {
    // Otherwise each new map would add another board.
    clearAllView();
    board_ =
        game().part<Templates>().copy("UIPanels/BattleRankingList/rank"_template, GameValues::Instance()->UIRoot.get());
    singleRanking_ = board_ ? board_->getInChildren<SingleRanking>() : nullptr;
}

void RankManager::clearAllView() {
    if (board_) board_->destroy();
}

void RankManager::onUpdate() {
    if (singleRanking_ && !GameValues::Instance()->OnNet) singleRanking_->updateScoresOffline();
}

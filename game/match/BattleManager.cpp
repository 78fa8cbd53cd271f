/*
 * Ties an online match to the signals of NetManager: after onStart, `paired` resets the shared
 * TempNetData for a new match, and `playing` runs the steps of a frame.
 */
#include "game/match/BattleManager.h"

#include "game/net/NetManager.h"
#include "game/net/NetUtil.h"

void BattleManager::onStart() {
    NetManager::Instance()->paired.add(*this, &BattleManager::onCreateHeros);
    NetManager::Instance()->playing.add(*this, &BattleManager::onPlaying);
}

void BattleManager::onPlaying() {
    onUpdate();
    onEnemysMove();
    checkLimitedNetOver();
    updateBattleRankingList();
}

void BattleManager::onCreateHeros() {
    TempNetData& net = *TempNetData::Instance();
    net.gameState = E_Game_In_Game;
    net.closeType = E_Type_None;
    net.enterRoomTime = NetUtil::GetTimeStamp();
}

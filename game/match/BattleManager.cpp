#include "game/match/BattleManager.h"

#include "game/net/NetUtil.h"
#include "game/net/TempNetData.h"

void BattleManager::onCreateHeros() {
    TempNetData& net = *TempNetData::Instance();
    net.gameState = E_Game_In_Game;
    net.closeType = E_Type_None;
    net.enterRoomTime = NetUtil::GetTimeStamp();
}

#include "game/match/online/Eviction.h"

#include "game/core/Debugger.h"
#include "game/core/ModeRules.h"
#include "game/core/SingletonMade.h"
#include "game/match/Match.h"
#include "game/match/end/MatchEnd.h"
#include "game/net/NetDataCache.h"
#include "game/net/NetManager.h"
#include "game/net/TempNetData.h"
#include "game/net/online/Whereabouts.h"
#include "game/ui/TipsManager.h"
#include "game/ui/UIManager.h"

template class Singleton<Eviction>;

void Eviction::onStart() { NetManager::Instance()->lost.add(*this, &Eviction::onLost); }

/// A timed match has a result: its clock brings it, or the server did with its last word.
void Eviction::onLost() {
    if (MatchEnd::Instance()->isSettling()) return;  // nothing more is needed from there
    const int flag = NetDataCache::Instance()->getTimeTriaEnd();
    const bool hasResult = ModeRules::now().isTimed && !NetManager::Instance()->isDismissed();
    if (hasResult && flag == NetDataCache::isOver) return MatchEnd::Instance()->timeOver(MatchEnd::Type::GameOver);
    if (!hasResult || flag != NetDataCache::runs) outPlayer();
}

void Eviction::outPlayer() {
    if (Whereabouts::now().gameState == E_Game_Paring) Debugger::Log("connect_socket__fail");
    TipsManager::Instance()->showTipOfTID("no_network_connection"_tid, true);
    Match::Instance()->resetAndPause();
    UIManager::goHome();
    TempNetData::Instance()->clear();
}

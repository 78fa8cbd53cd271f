#include "game/match/online/Eviction.h"

#include "game/core/Debugger.h"
#include "game/core/ModeRules.h"
#include "game/core/SingletonMade.h"
#include "game/hero/PlayerEvent.h"
#include "game/match/Match.h"
#include "game/match/end/MatchEnd.h"
#include "game/net/NetDataCache.h"
#include "game/net/NetManager.h"
#include "game/net/TempNetData.h"
#include "game/net/online/Royale.h"
#include "game/net/online/Whereabouts.h"
#include "game/ui/TipsManager.h"
#include "game/ui/UIManager.h"

template class Singleton<Eviction>;

void Eviction::onStart() { NetManager::Instance()->lost.add(*this, &Eviction::onLost); }

/// Where the last one standing wins: it does, or the player's own hero lies there.
static bool isDecided() {
    const PlayerEvent* own = PlayerEvent::own();
    return ModeRules::now().hasOneLife && (Royale::now().EscapeAlivePlayer == 1 || (own && own->getIsDead()));
}

/// A timed match has a result: its clock brings it, or the server did with its last word.
void Eviction::onLost() {
    if (MatchEnd::Instance()->isSettling()) return;  // nothing more is needed from there
    if (isDecided()) return GameConfigs::GameOver(GameConfigs::GameOverType::GameOver_BattleRoyale);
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

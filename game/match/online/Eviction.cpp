#include "game/match/online/Eviction.h"

#include "game/core/GameValues.h"
#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/core/mode/ModeRules.h"
#include "game/hero/PlayerEvent.h"
#include "game/match/Match.h"
#include "game/match/end/MatchEnd.h"
#include "game/match/online/Comeback.h"
#include "game/net/NetManager.h"
#include "game/net/TempNetData.h"
#include "game/net/battle/NetDataCache.h"
#include "game/net/online/Royale.h"
#include "game/net/online/Whereabouts.h"
#include "game/ui/UIManager.h"
#include "game/ui/tips/TeamTipsSelected.h"
#include "game/ui/tips/TipsManager.h"

template class Singleton<Eviction>;

void Eviction::onStart() { NetManager::Instance()->lost.add(*this, &Eviction::onLost); }

/// True in a battle royale when only one hero is left, or when the player's hero has fallen.
static bool isDecided() {
    const PlayerEvent* own = PlayerEvent::own();
    return ModeRules::now().hasOneLife && (Royale::now().EscapeAlivePlayer == 1 || (own && own->getIsDead()));
}

/// Players in a team are offered a way back, as soon as no other panel is open.
bool Eviction::offersWayBack() {
    const bool hasSides = ModeRules::now().hasTeams;
    if (!hasSides && !GameValues::TeamBattle()) return false;
    if (!Whereabouts::now().isInRoom()) {
        outPlayer();
        if (hasSides) Comeback::offer(ModeRules::now().mode);
    } else if (UIManager::GetStackTopUIType() == UI_Null) {
        hasSides ? void(Comeback::offer(ModeRules::now().mode)) : askParty();
    }
    return true;
}

void Eviction::askParty() {
    TeamTipsSelected* dialog = UIManager::open<TeamTipsSelected>(UI_TeamSelectTips);
    if (!dialog) return;
    dialog->setTips(TeamTipsSelected::tryAgain);
    dialog->setButtonCallback([](int, int button) {
        if (!Whereabouts::now().isInRoom()) return;  // the match has ended meanwhile
        button == TeamTipsSelected::yes ? NetManager::Instance()->rejoin() : outPlayer();
    });
}

/// A timed match still has a result: its clock leads there, or the server's last message did.
void Eviction::onLost() {
    if (MatchEnd::Instance()->isSettling()) return;  // the match is over, so the connection is no longer needed
    if (isDecided()) return GameConfigs::GameOver(GameConfigs::GameOverType::GameOver_BattleRoyale);
    const ModeRules& mode = ModeRules::now();
    const int flag = NetDataCache::Instance()->getTimeTriaEnd();
    const bool isPlaced = !NetManager::Instance()->isDismissed();
    if ((mode.isTimed || mode.hasTeams) && isPlaced && flag == NetDataCache::isOver)
        return MatchEnd::Instance()->over(MatchEnd::Type::GameOver);
    if (offersWayBack()) return;
    if (!mode.isTimed || !isPlaced || flag != NetDataCache::runs) return outPlayer();
    TipsManager::Instance()->showTipOfTID("no_network_connection"_tid, true);
}

void Eviction::outPlayer() {
    if (Whereabouts::now().gameState == E_Game_Paring) Debugger::Log("connect_socket__fail");
    TipsManager::Instance()->showTipOfTID("no_network_connection"_tid, true);
    Match::Instance()->resetAndPause();
    UIManager::goHome();
    TempNetData::Instance()->clear();
}

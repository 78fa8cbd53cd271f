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

/// Where the last one standing wins: it does, or the player's own hero lies there.
static bool isDecided() {
    const PlayerEvent* own = PlayerEvent::own();
    return ModeRules::now().hasOneLife && (Royale::now().EscapeAlivePlayer == 1 || (own && own->getIsDead()));
}

/// Whoever plays with friends is needed there: there is a way back, as soon as nothing else is open.
bool Eviction::offersWayBack() {
    const bool hasSides = ModeRules::now().hasTeams;
    if (!hasSides && !GameValues::Instance()->TeamBattle) return false;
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
        if (!Whereabouts::now().isInRoom()) return;  // its time is over
        button == TeamTipsSelected::yes ? NetManager::Instance()->rejoin() : outPlayer();
    });
}

/// A timed match has a result: its clock brings it, or the server did with its last word.
void Eviction::onLost() {
    if (MatchEnd::Instance()->isSettling()) return;  // nothing more is needed from there
    if (isDecided()) return GameConfigs::GameOver(GameConfigs::GameOverType::GameOver_BattleRoyale);
    const ModeRules& mode = ModeRules::now();
    const int flag = NetDataCache::Instance()->getTimeTriaEnd();
    const bool isPlaced = !NetManager::Instance()->isDismissed();
    if ((mode.isTimed || mode.hasTeams) && isPlaced && flag == NetDataCache::isOver)
        return MatchEnd::Instance()->timeOver(MatchEnd::Type::GameOver);
    if (offersWayBack()) return;
    if (!mode.isTimed || !isPlaced || flag != NetDataCache::runs) outPlayer();
}

void Eviction::outPlayer() {
    if (Whereabouts::now().gameState == E_Game_Paring) Debugger::Log("connect_socket__fail");
    TipsManager::Instance()->showTipOfTID("no_network_connection"_tid, true);
    Match::Instance()->resetAndPause();
    UIManager::goHome();
    TempNetData::Instance()->clear();
}

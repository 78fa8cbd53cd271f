#include "game/match/online/Eviction.h"

#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/core/mode/ModeRules.h"
#include "game/hero/ArrowEvent.h"
#include "game/match/Match.h"
#include "game/match/end/MatchEnd.h"
#include "game/match/end/Settlement.h"
#include "game/match/online/Comeback.h"
#include "game/net/NetManager.h"
#include "game/net/TempNetData.h"
#include "game/net/battle/NetDataCache.h"
#include "game/net/online/Royale.h"
#include "game/net/online/WayBack.h"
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

/// Shows a sign while nothing arrives. Otherwise the others would just seem to stand still.
void Eviction::onFrame() {
    constexpr int soon = 2000;  // milliseconds
    const bool isOn = Whereabouts::now().isInRoom() && !MatchEnd::Instance()->isSettling();
    if (question_ && !isOn) UIManager::close(*question_);  // the match has ended meanwhile
    const bool isSilent =
        isOn && UIManager::GetStackTopUIType() == UI_Null && NetManager::Instance()->getDelay() > soon;
    if (isSilent == silence_.has_value()) return;
    silence_.reset();
    if (isSilent) silence_.emplace("prefab/match/Waiting"_template);
}

/// Whoever gives up goes home without a result. It comes to those who wait for the end.
void Eviction::ask() {
    question_ = UIManager::open<TeamTipsSelected>(UI_TeamSelectTips);
    if (!question_) return;
    question_->setTips(TeamTipsSelected::tryAgain);
    question_->setButtonCallback([](int, int button) {
        if (MatchEnd::Instance()->isSettling()) return;  // the time was up in this very moment
        button == TeamTipsSelected::yes ? NetManager::Instance()->rejoin() : outPlayer();
    });
}

void Eviction::onLost() {
    if (MatchEnd::Instance()->isSettling()) return;  // the match is over, so the connection is no longer needed
    if (isDecided()) return GameConfigs::GameOver(GameConfigs::GameOverType::GameOver_BattleRoyale);
    const ModeRules& mode = ModeRules::now();
    const int flag = NetDataCache::Instance()->getTimeTriaEnd();
    const bool isPlaced = !NetManager::Instance()->isDismissed();
    if ((mode.isTimed || mode.hasTeams) && isPlaced && flag == NetDataCache::isOver)
        return MatchEnd::Instance()->over(MatchEnd::Type::GameOver);

    // A timed match still has a result, to which its clock leads whoever waits.
    const bool hasResult = mode.isTimed && isPlaced && flag == NetDataCache::runs;
    const bool goesOn = hasResult || mode.hasTeams || mode.isForParties;
    if (!goesOn || !Whereabouts::now().isInRoom()) {
        if (mode.isRoom && Whereabouts::now().isInRoom()) Match::Instance()->saveResult();
        outPlayer();
        if (mode.hasTeams) Comeback::offer(mode.mode);
    } else if (UIManager::GetStackTopUIType() == UI_Null) {
        mode.hasTeams ? void(Comeback::offer(mode.mode)) : ask();
    }
}

void Eviction::outPlayer(TextId why) {
    if (Whereabouts::now().gameState == E_Game_Paring) Debugger::Log("connect_socket__fail");
    if (const PlayerEvent* own = PlayerEvent::own()) WayBack::now().weapon = own->arrows().weapon().type;
    Match::Instance()->resetAndPause();
    Settlement::Instance()->payRest();  // without a result, only an open room has brought something
    UIManager::goHome();
    TipsManager::Instance()->showTipOfTID(why, true);  // a guided match would not show it
    TempNetData::Instance()->clear();
}

#include "game/lobby/MatchEntries.h"

#include "game/arena/GuideManager.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Player.h"
#include "game/data/UserDataManager.h"
#include "game/match/Entrance.h"
#include "game/match/Match.h"
#include "game/match/online/BattleStartNet.h"
#include "game/net/online/Whereabouts.h"
#include "game/ui/Openings.h"

static const Registered<MatchEntries> registered{"MatchEntries"};

static GameValues& scene() { return *GameValues::Instance(); }

/// A player who returns to the lobby no longer wants the match that was asked for before, and is out of the lessons.
void MatchEntries::onCreate() {
    BattleStartNet::Instance()->cancelAll();
    GuideManager::Instance()->guideStep = None;
    Whereabouts::now().reachLobby();
    scene().showMoveJoy(false);
    scene().showArrowJoy(false);
    if (scene().SkillObject) scene().SkillObject->hide();
}

void MatchEntries::onBegin() {
    scene().isTestPlayer = saved().getTesting();
    if (scene().isTesting) every(1, 1, &MatchEntries::startAgain);
}

/// Lets a test player go from match to match by itself.
void MatchEntries::startAgain() {
    if (!BattleStartNet::Instance()->isSeeking()) OnStartButtonClick();
}

void MatchEntries::onFrame() {
    const bool isEntering = BattleStartNet::Instance()->isSeeking();
    connecting_->setActive(isEntering);
    // A newcomer is just being led to the lessons.
    if (!isEntering && ways_->isActive() && !Player::shared().isFirstGame) Openings::Instance()->openNext();
}

void MatchEntries::OnOfflineButton() {
    Match::Instance()->playOffline(static_cast<EArenaType>(arenas_->arenaIndex), profile().NickName());
}

/// The player does not want to wait for the server.
void MatchEntries::stay() { BattleStartNet::Instance()->cancelAll(); }

void MatchEntries::OnStartButtonClick() { Entrance::find("publicPorted")->start(); }

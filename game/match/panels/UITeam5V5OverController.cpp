#include "game/match/panels/UITeam5V5OverController.h"

#include <algorithm>

#include "game/core/NativeDataManager.h"
#include "game/core/sound/AudioManager.h"
#include "game/match/Aftermath.h"
#include "game/match/Match.h"
#include "game/match/end/MatchEnd.h"
#include "game/match/panels/showSide.h"
#include "game/net/battle/NetDataCache.h"
#include "game/net/online/OneMatch.h"
#include "game/platform/AdsManager.h"
#include "game/platform/KqFightTkManager.h"
#include "game/platform/KqTK.h"

static const Registered<UITeam5V5OverController> registered{"UITeam5V5OverController"};

bool UITeam5V5OverController::hasWon() { return OneMatch::now().blueAllKills >= OneMatch::now().redAllKills; }

int UITeam5V5OverController::pointsOf(int kills) {
    constexpr int most = 10;
    return std::min(kills, most);
}

static int ownKills(const std::vector<ScoreData>& side) {
    const auto own = std::ranges::find(side, OneMatch::now().entityId, &ScoreData::eid);
    return own == side.end() ? 0 : own->killed;
}

int UITeam5V5OverController::getCanGetScore() {
    return (hasWon() ? winPoints : 0) + pointsOf(ownKills(NetDataCache::Instance()->getRank5V5BlueList()));
}

Fields UITeam5V5OverController::fields() {
    using Me = UITeam5V5OverController;
    return Fields{child("card/title", &Me::title_),
                  child("card/score/own", &Me::own_),
                  child("card/score/enemy", &Me::enemy_),
                  child("card/side", &Me::iconList_),
                  child("card/earned", &Me::earned_),
                  child("confetti", &Me::confetti_),
                  child("stage/figure/alive/hero", &Me::hero_)};
}

void UITeam5V5OverController::onCreate() {
    constexpr float settled = 0.4f;
    NativeDataManager::Instance()->set5V5PairData("");  // there is no match to come back to
    const bool isWon = hasWon();
    title_->setId(isWon ? "5v5_won"_tid : "5v5_lost"_tid);
    own_->setNumber(OneMatch::now().blueAllKills);
    enemy_->setNumber(OneMatch::now().redAllKills);
    showSide(*iconList_, NetDataCache::Instance()->getRank5V5BlueList());
    earned_->followSettlement();
    AudioManager::Instance()->playJingle(isWon ? "victory"_sound : "defeat"_sound);
    confetti_->setActive(isWon);
    if (isWon) hero_->after(settled, &StandingHero::cheer);
    countMatch();
    KqFightTkManager::Instance()->HandleFightTk();
    AdsManager::Instance()->endGameAndCheckInsert(1);
    KqTK::eventOfGameOver();
}

void UITeam5V5OverController::OnButtonReturn() { MatchEnd::goHome(); }
void UITeam5V5OverController::OnButtonAgain() { Match::Instance()->again(); }

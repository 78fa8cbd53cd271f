/*
 * Fills the result panel once, when it is created, from the last Outcome: the title, the kills of
 * both sides, the row of own players, the jingle and the confetti. Nothing is refreshed
 * afterwards, so the Outcome has to be complete before the panel opens. The buttons only pass
 * control on to MatchEnd and Match.
 */
#include "game/match/panels/UITeam5V5OverController.h"

#include "game/core/sound/AudioManager.h"
#include "game/match/Match.h"
#include "game/match/end/MatchEnd.h"
#include "game/match/panels/showSide.h"

static const Registered<UITeam5V5OverController> registered{"UITeam5V5OverController"};

Fields UITeam5V5OverController::fields() {
    using Me = UITeam5V5OverController;
    return Fields{child("card/title", &Me::title_),       child("card/score/own", &Me::own_),
                  child("card/score/enemy", &Me::enemy_), child("card/side", &Me::iconList_),
                  child("confetti", &Me::confetti_),      child("stage/figure/alive/hero", &Me::hero_)};
}

void UITeam5V5OverController::onCreate() {
    constexpr float settled = 0.4f;
    const Outcome& match = Outcome::last();
    const bool isWon = match.hasWon();
    title_->setId(isWon ? "5v5_won"_tid : "5v5_lost"_tid);
    own_->setNumber(match.myAllKills);
    enemy_->setNumber(match.enemyAllKills);
    // The enemy appears only as a total; portraits are filled for the own side alone.
    showSide(*iconList_, match.myScoreData, match.own.eid);
    AudioManager::Instance()->playJingle(isWon ? "victory"_sound : "defeat"_sound);
    confetti_->setActive(isWon);
    // The cheer is delayed by 0.4, and after a defeat none is scheduled.
    if (isWon) hero_->after(settled, &StandingHero::cheer);
}

void UITeam5V5OverController::OnButtonReturn() { MatchEnd::goHome(); }
void UITeam5V5OverController::OnButtonAgain() { Match::Instance()->again(); }

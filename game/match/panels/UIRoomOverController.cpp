/*
 * Shows the last outcome's best player on the stage beside the player's own numbers. `onCreate`
 * picks the view by what the mode ranks, kills or score, and both views share `showMvp`.
 * `switchType` then adapts the panel to the reason for the end: a player who left for an
 * invitation sees that instead of the usual buttons.
 */
#include "game/match/panels/UIRoomOverController.h"

#include <algorithm>

#include "game/core/mode/ModeRules.h"
#include "game/core/sound/AudioManager.h"
#include "game/match/Match.h"
#include "game/match/end/MatchEnd.h"

static const Registered<UIRoomOverController> registered{"UIRoomOverController"};

Fields UIRoomOverController::fields() {
    using Me = UIRoomOverController;
    return Fields{field("mvpKills", &Me::Label_MVP_killNum),
                  field("myKills", &Me::Label_my_killNum),
                  child("stage/figure/alive/hero", &Me::mvp_icon),
                  child("stage/name", &Me::mvpOnStage_),
                  child("card/mvp/name", &Me::Label_MVP_name),
                  child("card/mvp/number", &Me::Label_MVP_score),
                  child("card/me/rank", &Me::Label_my_rank),
                  child("card/me/number", &Me::Label_my_score),
                  child("card/earned", &Me::earned_),
                  child("stage/heroes", &Me::button_skin),
                  child("buttons/home", &Me::button_return),
                  child("buttons/again", &Me::button_again),
                  child("buttons/invited", &Me::invited_)};
}

static bool ranksKills() { return ModeRules::of(Outcome::last().plan.mode).ranksKills; }

void UIRoomOverController::onCreate() {
    const Outcome& match = Outcome::last();
    // Both views dereference the best row, so they need a list that isn't empty. Without rows,
    // only the parts below are switched.
    if (!match.ranks.empty()) ranksKills() ? initLimitedView(match.ranks) : initView(match.ranks);
    // Has to come after the views, because it takes off a crown that `showMvp` may have put on.
    switchType(match.why);
}

/// Any player with as many kills as the best one counts as the best. Without a kill, it is the last of the list.
void UIRoomOverController::initLimitedView(const std::vector<ScoreData>& ranks) {
    auto best = std::ranges::max_element(ranks, {}, &ScoreData::killed);
    // With no kills at all, the last row with a positive `eid` replaces the first one that the
    // search returned. If there is no such row, the first stays.
    if (best->killed == 0)
        for (auto row = ranks.begin(); row != ranks.end(); ++row)
            if (row->eid > 0) best = row;
    const ScoreData& own = Outcome::last().own;
    // A tie goes to the player: with 4 kills each, the own row is shown as the best even if
    // another stands earlier in the list.
    const bool isMvp = best->eid == own.eid || (own.killed > 0 && own.killed == best->killed);
    const ScoreData& mvp = isMvp ? own : *best;
    showMvp(mvp, mvp.killed, isMvp);
    Label_my_score->setNumber(own.killed);
    // The best player is shown as 1. Someone who isn't the best but is listed as 1 gets the best
    // row's rank instead: own rank 1 with 2 kills, against 5 kills at rank 3, shows 3.
    Label_my_rank->setNumber(isMvp ? 1 : own.rank == 1 ? best->rank : own.rank);
}

void UIRoomOverController::initView(const std::vector<ScoreData>& ranks) {
    // Among equal scores the first row wins. Unlike the view by kills, a tie does not favour the
    // player here.
    const auto mvp = std::ranges::max_element(ranks, {}, &ScoreData::score);
    const ScoreData& own = Outcome::last().own;
    showMvp(*mvp, mvp->score, mvp->eid == own.eid);
    Label_my_score->setNumber(Outcome::last().score);
    Label_my_rank->setNumber(own.rank);
    // The two kill labels may be unset, so each is tested before use.
    if (Label_MVP_killNum) Label_MVP_killNum->setNumber(mvp->killed);
    if (Label_my_killNum) Label_my_killNum->setNumber(own.killed);
}

void UIRoomOverController::showMvp(const ScoreData& mvp, int number, bool isOwn) {
    AudioManager::Instance()->playJingle(isOwn ? "victory"_sound : "result"_sound);
    mvp_icon->wearCrown(isOwn);
    for (const Ref<Label>& name : {Label_MVP_name, mvpOnStage_}) name->setText(mvp.name);
    Label_MVP_score->setNumber(number);
    mvp_icon->show(mvp.icon);
    mvp_icon->after(0.4f, &StandingHero::cheer);
}

void UIRoomOverController::switchType(GameConfigs::GameOverType type) {
    const bool isInvited = type == GameConfigs::GameOverType::GameOver_5v5Match;
    invited_->setActive(isInvited);
    // The invitation and the usual buttons exclude each other, including the one for the heroes.
    for (const Ref<Object>& part : {button_return, button_again, button_skin}) part->setActive(!isInvited);
    if (!isInvited) return;
    earned_->object().hide();  // the match was not settled
    mvp_icon->wearCrown(false);
}

void UIRoomOverController::OnButtonReturn() { MatchEnd::goHome(); }

void UIRoomOverController::OnButtonAgain() { Match::Instance()->again(); }

/*
 * Keeps the waiting screen in line with the team's state. In each frame follow() looks at the
 * state and may start the countdown or close the screen. If the screen stays, the close button is
 * set, Team5v5Manager::update() polls the server when that is due, and the places are drawn from
 * the team's members. Leaving goes through onCancelPair() and quit().
 */
#include "game/team/Team5V5PreManager.h"

#include "engine/motion/Tween.h"
#include "game/core/Notices.h"
#include "game/team/Team5v5Manager.h"
#include "game/ui/UIManager.h"
#include "game/ui/tips/askToLeave.h"

static const Registered<Team5V5PreManager> registered{"Team5V5PreManager"};

using Team = Team5v5Manager;
static Team& team() { return *Team::Instance(); }

Fields Team5V5PreManager::fields() {
    using Me = Team5V5PreManager;
    return Fields{child("stage", &Me::stage_),
                  child("alone", &Me::alone_),
                  child("corner/close", &Me::closeButton_),
                  child("sign/wait", &Me::battleWait_),
                  child("sign/countdown", &Me::mBattleCountDown_),
                  child("sign/countdown/time", &Me::fronTime_),
                  child("heroes", &Me::heroes_)};
}

void Team5V5PreManager::onCreate() {
    // The wait counts from the opening of this screen.
    seeksSince_ = game().time();
    const bool chooses = HeroChoice::ownHeroes().size() > 1;
    stage_->setActive(chooses);
    alone_->setActive(!chooses);
    // Only the layout that has just been made visible is filled later on.
    places_ = placesIn(chooses ? *stage_ : *alone_);
    updateTeamData();
}

void Team5V5PreManager::onFrame() {
    constexpr double patience = 10;
    // When follow() has closed this screen, nothing more may be done with it.
    if (!follow()) return;
    const bool isSeeking = team().Team_State() == Team::TEAM_STATE_Pairing_Enemy;
    const bool isLong = isSeeking && game().time() - seeksSince_ > patience;
    closeButton_->setActive(isLong || (team().isPairing() && team().isCutOff()));
    team().update();
    updateTeamData();
}

bool Team5V5PreManager::follow() {
    const auto goTo = [](UIType next, TextId why) {
        UIManager::PopUI(UI_Team5V5Pre);
        // For UI_Start, closing this screen is enough.
        if (next != UI_Start) UIManager::CreateUI(next);
        tellPlayer(why);
        return false;
    };
    switch (team().Team_State()) {
        case Team::TEAM_STATE_CountDown: StartCountDown(); return true;
        case Team::TEAM_STATE_Concentrate:
        case Team::TEAM_STATE_Pairing_Mate:
        case Team::TEAM_STARE_RETURN_Concentrate:
        case Team::TEAM_STARE_CancelPair: return goTo(UI_Team5V5Panel, "other_player_leave_tips"_tid);
        case Team::TEAM_STATE_End: team().reset(); return goTo(UI_Start, "end_of_5v5_tips"_tid);
        default: return true;
    }
}

void Team5V5PreManager::updateTeamData() {
    const bool isEntering = team().Team_State() == Team::TEAM_STATE_None;  // the team is entering its room
    if (!isEntering) showTeam(places_, team().getTeamMembers(), {});
}

// The countdown

void Team5V5PreManager::StartCountDown() {
    // One more than the first number shown, since updateTime() counts down before it shows
    // anything: 10 appears after a second, the choice of heroes is over at 1, and the number
    // disappears at 0.
    constexpr int seconds = 11;
    // follow() calls this in every frame of the countdown, but the timer may start only once.
    if (std::exchange(isStartCountDown_, true)) return;
    left_ = seconds;
    every(1, 1, &Team5V5PreManager::updateTime);
}

void Team5V5PreManager::updateTime() {
    --left_;
    battleWait_->hide();
    mBattleCountDown_->setActive(left_ > 0);
    heroes_->isOver = left_ <= 1;
    if (left_ <= 0) return cancel(&Team5V5PreManager::updateTime);
    fronTime_->setNumber(left_);
    constexpr float pop = 0.25f;
    fronTime_->transform().setScale(1.5f);
    scaleTo(fronTime_->object(), vec3(1), pop).ease = Ease::out;
}

// Leaving

void Team5V5PreManager::onCancelPair() {
    askToLeave(false, [me = Ref<Team5V5PreManager>(this)] {
        if (me) me->quit();
    });
}

void Team5V5PreManager::quit() {
    sign_.emplace();
    team().quitTeam([me = Ref<Team5V5PreManager>(this)](bool, Team::ERROR_CODE code) {
        if (me) me->sign_.reset();
        if (code == Team::ERROR_CODE_TEAM_PAIRING) return tellPlayer("can_not_quit_pair"_tid);
        // Also reached without an answer from the server, since quitTeam() has dropped the team by
        // then.
        UIManager::goHome();
    });
}

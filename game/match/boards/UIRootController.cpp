/*
 * Runs the connection sign, the count of people in a room and the player's way out of a match.
 * When an online match begins, one timer turns the measured delay into one of four signs, and in
 * modes that count people another counts the ranked players and makes one who stays alone quit.
 * Ending the online match stops both. Quitting offline fells the hero, while online it closes the
 * score, clears the match, tells the server and then ends the match.
 */
#include "game/match/boards/UIRootController.h"

#include "engine/widget/Label.h"
#include "game/combat/SkillManager.h"
#include "game/core/GameConfigs.h"
#include "game/core/debug/Debugger.h"
#include "game/core/mode/ModeRules.h"
#include "game/data/UserDataManager.h"
#include "game/hero/PlayerEvent.h"
#include "game/match/GameLogic.h"
#include "game/match/Match.h"
#include "game/match/end/MatchEnd.h"
#include "game/match/end/Scorebook.h"
#include "game/match/end/Settlement.h"
#include "game/match/online/DataPool.h"
#include "game/net/Ask.h"
#include "game/net/NetManager.h"
#include "game/net/battle/NetDataCache.h"
#include "game/net/online/OneMatch.h"
#include "game/net/online/WayBack.h"
#include "game/net/online/Whereabouts.h"
#include "game/ui/WaitingSign.h"

static const Registered<UIRootController> registered{"UIRootController"};

Fields UIRootController::fields() {
    return Fields{field("level", &UIRootController::level_),         field("wifiGood", &UIRootController::wifiGood_),
                  field("wifiusual", &UIRootController::wifiusual_), field("wifibed", &UIRootController::wifibed_),
                  field("wifioff", &UIRootController::wifioff_),     field("people", &UIRootController::peopleNum_),
                  field("linkPlace", &UIRootController::linkPlace_), field("linkAside", &UIRootController::linkAside_)};
}

void UIRootController::onBegin() { GameLogic::shared().SetUIRootController(this); }

void UIRootController::OnQuitGameBtnClick() {
    WayBack::now().ReviveTimesInARound = 0;
    // Both flags are set before the check below, so they stay set even when the quit goes no
    // further.
    WayBack::now().QuitByPlayer = WayBack::now().isQuitting = true;
    // If the match is just over, the late answer to a quit would end the next one.
    if (!Whereabouts::now().isInGame || MatchEnd::Instance()->isSettling()) return;
    PlayerEvent* own = PlayerEvent::own();
    if (MatchPlan::now().isOnline)
        run(quitRoom());
    else if (own)
        own->playFellGround();
}

/// The match ends whatever the server answers.
static void responseQuit(const ReplyHead& reply) {
    Debugger::Log(!reply.isAnswered() ? "退出房间，http连接失败"
                  : reply.code == 0   ? "退出房间成功"
                                      : "退出房间，code != 0");
    MatchEnd::Instance()->over(MatchEnd::Type::GameOver);
}

// A routine that suspends while the server answers. The local state is closed and cleared before
// that, so nothing of the fight depends on the reply.
Routine UIRootController::quitRoom() {
    struct Leaver {
        int roomId = 0;
        std::int64_t eid = 0;
        int uid = 0;
        WIRE(roomId, eid, uid)
    };
    Scorebook::shared().close(GameConfigs::GameOverType::GameOver);  // the server will drop the player's row
    Settlement::Instance()->owe();                                   // the game may be killed before it answers
    const OneMatch& match = OneMatch::now();
    // The ids are copied before the match is reset below, because `match` is a reference to shared
    // state.
    const Leaver leaver{match.roomId, match.entityId, profile().UserId()};
    SkillManager::Instance()->clear();
    constexpr bool clears = false;
    Match::Instance()->resetAndPause(clears);
    // Lives until the routine ends, and so covers the whole wait for the answer.
    const WaitingSign sign;
    auto answer = ask(NetConfig::HttpTaskType_QUIT, leaver);
    waitAtMost(Settlement::longestWait, *this, answer);
    // A reply that was not answered is passed on like the others, so a failed connection also
    // leads to the end of the match.
    responseQuit(co_await answer);
}

// The connection, and the players in the room

void UIRootController::checkWifiNodePos() {
    // Moves the parent of the good sign. The other signs come along as far as they share that
    // parent.
    if (wifiGood_) wifiGood_->parent()->setParent((ModeRules::now().hasLinkAside ? linkAside_ : linkPlace_).get());
}

void UIRootController::startCommonBattleOnline() {
    checkWifiNodePos();
    constexpr float linkEvery = 3;
    // Cancelled first, so that a second start does not leave two timers running.
    cancel(&UIRootController::checkNetState);
    every(0, linkEvery, &UIRootController::checkNetState);
    // showBattlePeople uses the label without a check. It relies on this return, since its timer
    // is started nowhere else.
    if (!ModeRules::now().countsPeople || !peopleNum_) return;
    // Clears what the last room left, above all the running time that showBattlePeople counts up.
    DataPool::shared().battleData = {};
    peopleNum_->object().parent()->show();
    cancel(&UIRootController::showBattlePeople);
    every(1, 1, &UIRootController::showBattlePeople);
}

void UIRootController::endCommonBattleOnline() {
    cancel(&UIRootController::checkNetState);
    cancel(&UIRootController::showBattlePeople);
    hideWifi();
    if (peopleNum_) peopleNum_->object().parent()->hide();
}

void UIRootController::checkNetState() { updateWifiNetState(NetManager::Instance()->getDelay()); }

/// Sends a player home who is left alone in an old room.
void UIRootController::showBattlePeople() {
    constexpr int enough = 33;  // seconds for others to join
    BattleData& room = DataPool::shared().battleData;
    room.peopleNum = static_cast<int>(NetDataCache::Instance()->getRankList().size());
    peopleNum_->setNumber(room.peopleNum);
    // The time is raised on every tick, whoever is there. Counted from 0, tick 33 still returns
    // and tick 34 is the first that can send the player home. An empty list is not taken for being
    // alone.
    if (++room.runTime <= enough || room.peopleNum != 1) return;
    room.theLastOne = true;
    // Stops the timers before quitting, so that the next tick does not quit again.
    endCommonBattleOnline();
    OnQuitGameBtnClick();
}

void UIRootController::showLevel(bool shown) {
    if (level_) level_->setActive(shown);
}

void UIRootController::updateWifiNetState(std::int64_t time) {
    constexpr int good = 100, usual = 500, bad = 1400;
    if (!MatchPlan::now().isOnline) return;
    // All four are hidden first, so at most one sign shows, also when the one chosen below is not
    // set.
    hideWifi();
    // The limits belong to the better sign: 100 ms is still good and 101 is usual, 1400 is still
    // bad and 1401 counts as off.
    const Ref<Object>& sign = time <= good ? wifiGood_ : time <= usual ? wifiusual_ : time <= bad ? wifibed_ : wifioff_;
    if (!sign) return;
    sign->show();
    if (Object* number = sign->child("num")) number->get<Label>()->setText(std::to_string(time) + "ms");
}

void UIRootController::hideWifi() {
    for (const Ref<Object>& sign : {wifiGood_, wifiusual_, wifibed_, wifioff_})
        if (sign) sign->hide();
}

void UIRootController::onClickWifiBtn(Object& sign) {
    // Switches the number of this sign alone. updateWifiNetState goes on writing the text while it
    // is hidden, so it is up to date when it appears.
    if (Object* number = sign.child("num")) number->setActive(!number->isActive());
}

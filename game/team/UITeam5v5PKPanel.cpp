/*
 * Shows the room of the 5v5 team and passes the player's orders on to `Team5v5Manager`, which
 * holds the team's state. Each frame reads that state, moves on to another screen if needed,
 * redraws the places and lets the manager ask the server again. An order to start, cancel or quit
 * stops this asking until its handler has run. A timer beside it limits the search for strangers.
 */
#include "game/team/UITeam5v5PKPanel.h"

#include "engine/widget/layout/Grid.h"
#include "game/core/Language.h"
#include "game/core/Notices.h"
#include "game/platform/CloudSection.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"
#include "game/ui/tips/askToLeave.h"

static const Registered<UITeam5v5PKPanel> registered{"UITeam5v5PKPanel"};

using Team = Team5v5Manager;
static Team& team() { return *Team::Instance(); }

Fields UITeam5v5PKPanel::fields() {
    using Me = UITeam5v5PKPanel;
    return Fields{child("stage", &Me::stage_),
                  child("right/buttons/start", &Me::start_),
                  child("right/buttons/halo", &Me::halo_),
                  child("right/buttons/cancel", &Me::cancel_),
                  child("right/buttons/wait", &Me::wait_),
                  child("right/mates/channels", &Me::channels_),
                  child("corner/close", &Me::backKey_)};
}

/// Friends can be invited unless the maker's cloud says no.
static bool isShowInvite() {
    struct Invitations {
        bool show_invite = false;
        WIRE(show_invite)
    };
    const auto told = cloudSection<Invitations>("section_show_invite");
    // Without a cloud section the invitations are shown, but `ShareHelper` has to agree in either
    // case.
    return ShareHelper::canInvite() && (!told || told->show_invite);
}

void UITeam5v5PKPanel::onCreate() {
    places_ = placesIn(*stage_);
    for (const Ref<TeamPlace>& place : places_) {
        place->invited.add(*this, &UITeam5v5PKPanel::onClickSystemShareBtn);
        place->kicked.add(*this, &UITeam5v5PKPanel::OnClickButton);
    }
    // Must be known before the next two calls, which both read it.
    isShowInvite_ = isShowInvite();
    setInviteMode();
    showPlaces();
}

// Removal from the team comes first, even while an order is waiting. During an order the places
// are still drawn, but the state is neither judged nor requested.
void UITeam5v5PKPanel::onFrame() {
    if (team().BeKickOffed()) return leave("team_removed"_tid);
    backKey_->setEnabled(!m_bStopUpdate_);
    if (m_bStopUpdate_) return showPlaces();
    if (!checkTeamState()) return;
    showPlaces();
    team().update();
}

// Returns false when the player is being led away from this panel, so the frame must end there.
bool UITeam5v5PKPanel::checkTeamState() {
    switch (team().Team_State()) {
        case Team::TEAM_STATE_Pairing_Mate: startCountDown(); return true;
        case Team::TEAM_STATE_Pairing_Enemy:
        case Team::TEAM_STATE_CountDown:
            UIManager::PopUI(UI_Team5V5Panel);
            UIManager::CreateUI(UI_Team5V5Pre);
            return false;
        case Team::TEAM_STATE_End: leave("team_closed"_tid); return false;
        // Outside the search the timer is cleared every frame, so the next search starts with the
        // full time.
        default: removeCountDwon(); return true;
    }
}

void UITeam5v5PKPanel::showPlaces() {
    const bool seeks = team().isPairing(), leads = team().IsCaptain();
    showTeam(places_, team().getTeamMembers(), {leads, seeks, isShowInvite_, m_nTotalTime_});
    for (const Ref<Object>& part : {start_, halo_}) part->setActive(leads && !seeks);
    cancel_->setActive(leads && seeks);
    wait_->setActive(!leads);
}

// The time in which strangers are looked for

void UITeam5v5PKPanel::startCountDown() {
    // Called every frame during the search, so a second timer must not start, or the seconds would
    // run too fast.
    if (!isPending(&UITeam5v5PKPanel::updateTime)) every(1, 1, &UITeam5v5PKPanel::updateTime);
}

void UITeam5v5PKPanel::updateTime() {
    // With 2 seconds left, one tick shows 1 and the next reaches 0 and ends the search. Only the
    // captain's panel sends the cancellation; the others just reset their clock.
    if (--m_nTotalTime_ > 0) return;
    if (team().IsCaptain()) onClickCancelBtn();
    removeCountDwon();
}

void UITeam5v5PKPanel::removeCountDwon() {
    cancel(&UITeam5v5PKPanel::updateTime);
    m_nTotalTime_ = COUNT_DOWN_TIME;
}

// The player's orders

void UITeam5v5PKPanel::stopUpdate(bool isStopped) {
    m_bStopUpdate_ = isStopped;
    sign_.reset();
    if (isStopped) sign_.emplace();
}

void UITeam5v5PKPanel::onClickStartBtn() {
    if (m_bStopUpdate_) return;
    stopUpdate(true);
    // Starts before the server agrees. The stopped update keeps `checkTeamState` from clearing the
    // timer meanwhile; after a refusal the next frame clears it.
    startCountDown();
    team().startPair([me = Ref<UITeam5v5PKPanel>(this)](bool, Team::ERROR_CODE code) {
        // The answer may come after the panel has closed, so `me` is tested, while the messages
        // below are still shown.
        if (me) me->stopUpdate(false);
        if (code == Team::ERROR_CODE_START_PAIR_ERROR) tellPlayer("start_pair_fail"_tid);
        if (code == Team::ERROR_CODE_Net_Error) tellNoAnswer();
    });
}

void UITeam5v5PKPanel::onClickCancelBtn() {
    if (m_bStopUpdate_) return;
    stopUpdate(true);
    team().cancelPair([me = Ref<UITeam5v5PKPanel>(this)](bool, Team::ERROR_CODE code) {
        if (me) me->stopUpdate(false);
        if (code == Team::ERROR_CODE_Net_Error) tellNoAnswer();
    });
}

void UITeam5v5PKPanel::OnClickButton(int member) {
    // `kickOffMember` takes no handler that could report a failure, so a missing network is told
    // here.
    if (!DeviceHelper::isNetworkReady()) return tellPlayer("no_network_connection"_tid);
    team().kickOffMember(member);
}

void UITeam5v5PKPanel::onClickBackBtn() {
    if (team().isPairing() && !team().isCutOff()) return tellPlayer("can_not_quit_pair"_tid);
    askToLeave(false, [me = Ref<UITeam5v5PKPanel>(this)] {
        if (me) me->quit();
    });
}

void UITeam5v5PKPanel::quit() {
    // Asked again because the search may have begun while the question was open.
    if (team().isPairing() && !team().isCutOff()) return tellPlayer("can_not_quit_pair"_tid);
    stopUpdate(true);
    team().quitTeam([me = Ref<UITeam5v5PKPanel>(this)](bool, Team::ERROR_CODE code) {
        if (!me) return;
        me->stopUpdate(false);
        // Any other code leads home, even a missing answer, since the manager leaves the team
        // without one.
        code == Team::ERROR_CODE_TEAM_PAIRING ? tellPlayer("can_not_quit_pair"_tid) : UIManager::goHome();
    });
}

// For a team that is already lost to the player, so no request to quit is sent.
void UITeam5v5PKPanel::leave(TextId why) {
    team().reset();
    UIManager::goHome();
    tellPlayer(why);
}

/// The apps for inviting friends depend on the player's region.
void UITeam5v5PKPanel::setInviteMode() {
    using namespace ShareHelper;
    const bool isChinese = LanguageManager::Instance()->getLanguageType() == eLanguageChineseSimplified;
    const bool hasWechat = isSupportShareType(SHARE_WECHAT), hasQQ = isSupportShareType(SHARE_QQ);
    const auto show = [&](const char* name, bool isShown) { channels_->at(name).setActive(isShowInvite_ && isShown); };
    show("weixin", isChinese && hasWechat);
    show("qq", isChinese && hasQQ);
    show("facebook", !isChinese && isSupportShareType(SHARE_MESSAGER));
    // The general button fills in for a missing app. In Chinese with WeChat but no QQ, "weixin"
    // and "share" appear; with both apps, "share" is hidden. In other languages it is shown
    // whenever invitations are.
    show("share", !(isChinese && hasWechat && hasQQ));
    channels_->get<Grid>()->layOut();
}

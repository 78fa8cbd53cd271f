// The way back into a team or its match after a lost connection, a visit elsewhere, or a restart of the game.
#include "game/core/NativeDataManager.h"
#include "game/core/Notices.h"
#include "game/data/UserDataManager.h"
#include "game/match/online/BattleStartNet.h"
#include "game/match/online/Comeback.h"
#include "game/match/online/Eviction.h"
#include "game/net/Ask.h"
#include "game/net/NetManager.h"
#include "game/net/ReportServer.h"
#include "game/net/online/Whereabouts.h"
#include "game/team/Team5v5Manager.h"
#include "game/team/TeamReplies.h"
#include "game/team/share/ShareHelper.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"

static NativeDataManager& store() { return *NativeDataManager::Instance(); }
static void forget() { store().set5V5PairData(""); }

Pairing Team5v5Manager::pairing() const {
    // The pair type is not named here, so it keeps the default 5 from the struct.
    return {.userId = profile().UserId(),
            .teamId = m_strTeamId_,
            .tid = m_nTid_,
            .ttid = m_nTtid_,
            .skinId = profile().getSkinId()};
}

void Team5v5Manager::savePairData() const { store().set5V5PairData(record::encode(pairing())); }

std::optional<Pairing> Team5v5Manager::saved() {
    auto pairing = record::decode<Pairing>(store().get5V5PairData());
    // The id comes from the profile as it is now, not from the record, so the request goes out
    // under the player's current id.
    if (pairing) pairing->userId = profile().UserId();
    return pairing;
}

// Waits at most 10 seconds. Callers keep two failures apart: without an answer nothing is known
// and the record stays, while an answer without a usable reply means that the team is not to be
// had.
static Later<Answer<Pair5v5TeamData>> askFor(const Pairing& saved, Component& clock) {
    constexpr float patience = 10;
    auto answer = ask<Pair5v5TeamData>(
        {NetConfig::HttpTaskType_CHECK_STATE_5V5, ReportHttpTaskType::HttpTaskType_CHECK_STATE_5V5}, saved);
    waitAtMost(patience, clock, answer);
    return answer;
}

bool Team5v5Manager::hasToCheck() const { return !hasChecked_ && !store().get5V5PairData().empty(); }

/// If the player has entered something else meanwhile, that comes first.
Routine Team5v5Manager::check() {
    const auto team = saved();
    if (!team || isChecking_) co_return;
    isChecking_ = true;
    // Remembers the turn, so that a team left during the wait can be noticed afterwards.
    const int asked = turns_;
    const auto reply = co_await askFor(*team, *this);
    isChecking_ = false;
    hasChecked_ = true;
    const bool isBusy = Whereabouts::now().isInGame || BattleStartNet::Instance()->isSeeking();
    if (reply && reply->state == TEAM_STATE_InGame) {
        // The running match goes before a waiting invitation, which is dropped. While the player
        // is busy, `offeredMatch_` is not touched, so a later check can still offer. Otherwise a
        // first check for team "A" stores "A" and offers, and a second one finds "A" and stays
        // silent.
        setInvitateMsg("");
        // Whoever declines is not asked again.
        if (!isBusy && std::exchange(offeredMatch_, team->teamId) != team->teamId)
            Openings::Instance()->wait(Openings::match, [] { return Comeback::offer(e5V5Limited); });
        co_return;
    }
    // The record is read again because another team may have been saved during the wait. Only the
    // one that was asked about is deleted.
    if (reply.isAnswered() && !reply && saved() && saved()->teamId == team->teamId) forget();
    const bool isFree = !isBusy && asked == turns_ && m_emTeamState_ == TEAM_STATE_None;  // not joining a friend's team
    const bool isThere = reply && reply->state != TEAM_STATE_End && isFree;
    // The turn is captured after `takeSaved`, whose `reset` may have changed it. If the team is
    // left before the lobby is free, no panel opens.
    if (isThere && takeSaved(*reply))
        Openings::Instance()->wait(Openings::match, [this, turn = turns_] {
            if (turn == turns_) showTeam();
            return turn == turns_;
        });
    checkRevInvitate();
}

// `isFound` is only written on success, so the caller must pass it in as false.
Routine Team5v5Manager::findAgain(bool& isFound) {
    const auto team = saved();
    if (!team) co_return;
    const int asked = turns_;
    const auto reply = co_await askFor(*team, *this);
    if (!reply.isAnswered()) co_return;
    if (reply && reply->state == TEAM_STATE_InGame) {
        isFound = Comeback::offer(e5V5Limited);
    } else if (reply && reply->state != TEAM_STATE_End && asked == turns_ && takeSaved(*reply)) {
        isFound = true;
        showTeam();
    } else {
        forget();
    }
}

/// Returns false when the player is no longer in any of these teams.
bool Team5v5Manager::takeSaved(const Pair5v5TeamData& team) {
    // Clears the old team first, so that nothing of it mixes with the one taken over.
    reset();
    const int user = profile().UserId();
    if (team.getTeamId(user).empty()) {
        forget();
        return false;
    }
    // The id and captain come from the player's own team, the members from all of them: two
    // friends joined by three strangers give five.
    take(team.getTeam(user), team.members());
    savePairData();
    return true;
}

void Team5v5Manager::showTeam() const {
    const bool isMatched = isPairing() && m_emTeamState_ != TEAM_STATE_Pairing_Mate;
    UIManager::CreateUI(isMatched ? UI_Team5V5Pre : UI_Team5V5Panel);
}

void Team5v5Manager::enter(std::string_view reply) {
    BattleStartNet::Instance()->enterFound(reply, {.mode = e5V5Limited, .arena = eHeigh});
    // The record on the device survives this, so the match can still be found after a restart.
    reset();
}

Routine Team5v5Manager::returnGameRequest() {
    const auto team = saved();
    if (team) {
        const auto reply = co_await askFor(*team, *this);
        if (!reply.isAnswered()) co_return tellNoAnswer();
        if (reply && reply->state == TEAM_STATE_InGame) co_return enter(reply.text);
    }
    // Reached without a record, after a refusal, or when the match is no longer running.
    forget();
    tellPlayer("end_of_5v5_tips"_tid);
    UIManager::RemoveUI(UI_Team5V5Return);
}

/// If no answer comes, the panel stays open and the player may ask again.
Routine Team5v5Manager::reconnectionRequest() {
    const auto team = saved();
    if (!team) co_return returnLoginMethon();
    const auto reply = co_await askFor(*team, *this);
    if (!reply.isAnswered()) co_return tellNoAnswer();
    // Whoever has left the room during the wait must not be thrown out by the next line.
    if (!Whereabouts::now().isInRoom()) co_return;
    if (!reply || reply->state != TEAM_STATE_InGame) co_return returnLoginMethon();
    NetManager::Instance()->rejoin();
    UIManager::RemoveUI(UI_Team5V5Return);
}

void Team5v5Manager::returnLoginMethon() {
    forget();
    Eviction::outPlayer("end_of_5v5_tips"_tid);
}

static Routine comeBack() {
    Team5v5Manager& team = *Team5v5Manager::Instance();
    if (Whereabouts::now().isInRoom())
        co_await team.reconnectionRequest();
    else
        co_await team.returnGameRequest();
}
static const Comeback versus{e5V5Limited, comeBack};

// `InvitateMsg` empties the message while handing it over, so an invitation is followed once.
void Team5v5Manager::checkRevInvitate() {
    if (RecvOutInvitate()) ShareHelper::join5v5Team(InvitateMsg());
}

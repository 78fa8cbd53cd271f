/*
 * Keeps the player's party in step with the server. Creating or joining stores the first reply
 * through take, and update then polls for the party's state until a reply says that the match has
 * begun, which enter passes on to BattleStartNet. A captain's start request can reach enter
 * sooner. The coroutines that wait for these answers share one counter, turns_: reset raises it,
 * and an answer that finds it changed is dropped.
 */
#include "game/team/party/TeamManager.h"

#include "game/core/Notices.h"
#include "game/core/SingletonMade.h"
#include "game/data/UserDataManager.h"
#include "game/match/Match.h"
#include "game/match/end/MatchEnd.h"
#include "game/match/online/BattleStartNet.h"
#include "game/net/Ask.h"
#include "game/net/ReportServer.h"
#include "game/net/online/Whereabouts.h"
#include "game/team/TeamReplies.h"
#include "game/ui/UIManager.h"
#include "game/ui/tips/TeamTipsSelected.h"

template class Singleton<TeamManager>;

using Kind = ReportHttpTaskType;
static constexpr float patience = 10;  // seconds for an answer

/// Changes to a party (16).
enum { joins = 1, kicks, leaves };

namespace {
/// The fields of all requests about a party.
struct Request {
    std::string groupId;
    // Both stay empty when a party is created or only looked at; kickUid is filled just to remove
    // a member.
    std::optional<int> opType = {}, kickUid = {};
    int userId = profile().UserId(), roomType = 0, skinId = profile().getSkinId();
    WIRE(userId, roomType, skinId, groupId, opType, kickUid)
};
}  // namespace

void TeamManager::onCreate() { MatchEnd::Instance()->partyLeft.add(*this, &TeamManager::reset); }

// None does not mean success: it also stands for failures not listed here, so callers test the
// reply as well. For example, -22 lies between -23 and -21 and gives TeamID_error, while -24 means
// a full party.
TeamManager::ERROR_CODE TeamManager::whyNot(int code) {
    constexpr int isFull = -24, lowest = -23, highest = -21, unknownPlayer = -13;
    if (code == ReplyHead::lost) return ERROR_CODE_Net_Error;
    if (code == isFull) return ERROR_CODE_Team_full;
    if (code == unknownPlayer) return ERROR_CODE_USER_ERROR;
    return code >= lowest && code <= highest ? ERROR_CODE_TeamID_error : ERROR_CODE_None;
}

// Joining a party

void TeamManager::createTeam(const EventHandler& handler) { run(open("", handler)); }
void TeamManager::joinTeam(std::string_view teamId, const EventHandler& handler) {
    // The coroutine outlives this call, so it gets a string of its own instead of a view of the
    // caller's.
    run(open(std::string(teamId), handler));
}

/// Joins the party with this id, or creates a new one when it is empty.
Routine TeamManager::open(std::string id, EventHandler handler) {
    constexpr int tooOld = -999;
    BattleStartNet::Instance()->cancelAll();
    reset();
    // Must be read after reset, which raises the counter. If reset makes it 5, a later reset makes
    // it 6, and this answer no longer counts.
    const int turn = turns_;
    const bool isNew = id.empty();
    m_strTeamId_ = id;
    Request party{id};
    if (isNew)
        party.roomType = profile().getArenaType();
    else
        party.opType = joins;
    auto answer =
        ask<TeamBaseData>(isNew ? NetConfig::HttpTaskType_CREATE_TEAM : NetConfig::HttpTaskType_JOIN_TEAM, party);
    waitAtMost(patience, *this, answer);
    const auto reply = co_await answer;
    if (turn != turns_) co_return;
    if (reply.code == tooOld) co_return tellPlayer("update_content"_tid);
    // Only a failed creation sets the Error state; a failed join keeps None from the reset.
    // Neither state lets update ask the server.
    if (!reply) {
        if (isNew) m_emTeamState_ = TEAM_STATE_Error;
        co_return handler(false, whyNot(reply.code));
    }
    // Name, state and arena must be stored before the handler reports success, because the panel
    // opened after that reads them as it is created.
    take(*reply);
    m_nRoomType_ = isNew ? party.roomType : reply->roomType;
    handler(true, ERROR_CODE_None);
}

// The state of the party

void TeamManager::take(const TeamBaseData& party) {
    // The server's number is cast as it stands, so the enum's values are part of the protocol: 0
    // is Concentrate, 1 is Enough.
    m_emTeamState_ = static_cast<TEAM_STATE>(party.state);
    m_strTeamId_ = party.groupId;
    m_bIsCaptain_ = party.leaderUserId == profile().UserId();
    TeamMembers members = party.members;
    members.markCaptain(party.leaderUserId);
    slots_.insertCaptainInHead(members);
    slots_.updateList(members);
    const bool isOpen = m_emTeamState_ == TEAM_STATE_Concentrate || m_emTeamState_ == TEAM_STATE_Enough;
    // Removal is inferred from absence: the party is still open, but its new list lacks the
    // player. The slots must therefore be updated first.
    if (isOpen && !m_bIsCaptain_ && !slots_.holds(profile().UserId())) m_emTeamState_ = TEAM_STATE_Be_KickOff;
}

void TeamManager::update() {
    constexpr float pause = 0.5f;
    // Who joins after the start learns of the room in this way, too.
    if (m_emTeamState_ < TEAM_STATE_Concentrate || m_emTeamState_ > TEAM_STATE_HasBegin) return;
    m_fPassingTime_ += Game::stepTime;
    // Requests never overlap. After a quick answer the next one waits until half a second has
    // passed since the last was sent; after an answer that took two seconds it goes out at the
    // next call.
    if (m_fPassingTime_ < pause || !m_bIsUpdateTeamReceive_) return;
    m_fPassingTime_ = 0;
    m_bIsUpdateTeamReceive_ = false;
    run(updateTeam());
}

/// Once the match has begun, the answer leads into it.
Routine TeamManager::updateTeam() {
    const Request party{m_strTeamId_};
    auto answer = ask<TeamBaseData>(HttpTask(NetConfig::HttpTaskType_CREATE_TEAM).repeatedly(), party);
    waitAtMost(patience, *this, answer);
    const int turn = turns_;
    const auto reply = co_await answer;
    // Must come before the flag is set: a late answer for an old party must not mark a newer
    // party's request as answered.
    if (turn != turns_) co_return;
    m_bIsUpdateTeamReceive_ = true;
    if (Whereabouts::now().isInRoom()) co_return;
    if (whyNot(reply.code) == ERROR_CODE_TeamID_error) m_emTeamState_ = TEAM_STATE_Dissolve;  // it no longer exists
    // A lost answer leaves the party as it was, and the flag set above lets update ask again.
    if (!reply) co_return;
    reply->state == TEAM_STATE_HasBegin ? enter(reply.text) : take(*reply);
}

void TeamManager::kickOffMember(int userId) {
    if (!m_bIsCaptain_) return;
    const Request party{m_strTeamId_, kicks, userId};
    ask({NetConfig::HttpTaskType_KICKOFF, Kind::HttpTaskType_KICKOFF}, party);  // the next update comes without them
}

void TeamManager::dissolveTeam() {
    if (!m_bIsCaptain_) return;
    const Request party{m_strTeamId_, leaves};
    ask({NetConfig::HttpTaskType_DISSOLVE, Kind::HttpTaskType_DISSOLVE}, party);
    reset();
}

// Sends the same change code as dissolveTeam; the task tells the two apart. It does nothing for
// the captain, so leave picks the right one.
void TeamManager::quitTeam() {
    if (m_bIsCaptain_) return;
    const Request party{m_strTeamId_, leaves};
    ask({NetConfig::HttpTaskType_QUIT_TEAM, Kind::HttpTaskType_QUIT_TEAM}, party);
    reset();
}

// The party's name, its arena and the captain flag survive. A repeated start still needs the name.
void TeamManager::reset() {
    ++turns_;
    slots_.reset();
    m_emTeamState_ = TEAM_STATE_None;
    m_fPassingTime_ = 0;
    m_bIsUpdateTeamReceive_ = true;
    isStarting_ = false;
}

// Starting the match

void TeamManager::startTeamBattle(bool bRepeat) {
    // The flag is set only for a permitted request, and further calls are ignored until the answer
    // or a reset clears it.
    if ((m_bIsCaptain_ || bRepeat) && !std::exchange(isStarting_, true)) run(start(bRepeat));
}

Routine TeamManager::start(bool isRestart) {
    struct Start {
        std::string groupId;
        int isRestart, type = eTeamLimited;
        std::string pairType = std::to_string(eTeamLimited);
        int userId = profile().UserId(), roomType = profile().getArenaType(), skinId = profile().getSkinId();
        WIRE(userId, roomType, skinId, groupId, type, pairType, isRestart)
    };
    const Start request{m_strTeamId_, isRestart};
    const int turn = turns_;
    auto answer = ask<record::Unread>(NetConfig::HttpTaskType_TEAM_START, request);
    waitAtMost(patience, *this, answer);
    const auto reply = co_await answer;
    if (turn != turns_) co_return;
    isStarting_ = false;
    // The answer counts only where the player still waits for it: on the room-over screen for a
    // repeat, outside a room for a first start.
    const bool isElsewhere = isRestart ? !UIManager::GetUI(UI_RoomOver) : Whereabouts::now().isInRoom();
    if (isElsewhere) co_return;
    if (reply) co_return enter(reply.text);
    // A refusal ends the party for this player. A lost answer does not: the captain can press
    // start again, and a repeat brings up the dialog.
    if (reply.isAnswered()) {
        const bool isGone = whyNot(reply.code) == ERROR_CODE_TeamID_error;
        leave();
        UIManager::goHome();
        co_return tellPlayer(isGone ? "team_tips_easy_jiesan"_tid : "room_crowded"_tid);
    }
    if (isRestart) reStartBattleFail();
}

void TeamManager::reStartBattleFail() {
    TeamTipsSelected* dialog = UIManager::open<TeamTipsSelected>(UI_TeamSelectTips);
    if (!dialog) return;
    dialog->setTips(TeamTipsSelected::tryAgain);
    dialog->setButtonCallback([this](int, int button) {
        if (button == TeamTipsSelected::yes) return Match::Instance()->again();
        reset();
        Match::Instance()->resetAndPause();
        UIManager::goHome();
    });
}

void TeamManager::enter(std::string_view reply) {
    const auto arena = m_nRoomType_ >= eLow && m_nRoomType_ <= eDark ? static_cast<EArenaType>(m_nRoomType_) : eHeigh;
    // Sets the state to None, which stops the panel's updates, and drops a poll still under way,
    // so that it cannot lead into the match a second time.
    reset();
    BattleStartNet::Instance()->enterFound(reply, {.mode = eTeamLimited, .arena = arena});
}

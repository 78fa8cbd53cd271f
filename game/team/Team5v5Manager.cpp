/*
 * Keeps the player's 5v5 team in step with the server, from creating or joining it to the search
 * for a match. Creating, joining and polling are routines that wait a limited time and store the
 * team through take(). A screen has to call update() regularly; it polls for the team or for the
 * match, depending on m_bStartPair_. Two counters sort out late answers: turns_ rises with each
 * reset(), orders_ when the player starts or cancels a search or leaves. A routine drops a reply
 * when the counters it goes by have moved on.
 */
#include "game/team/Team5v5Manager.h"

#include <algorithm>

#include "game/core/EventDispatcher.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Notices.h"
#include "game/core/SingletonMade.h"
#include "game/data/UserDataManager.h"
#include "game/data/sync/AccountSync.h"
#include "game/match/Entrance.h"
#include "game/match/Tutorial.h"
#include "game/match/online/BattleStartNet.h"
#include "game/net/Ask.h"
#include "game/net/ReportServer.h"
#include "game/net/online/Whereabouts.h"
#include "game/platform/DeviceHelper.h"
#include "game/team/TeamRegisterNet.h"
#include "game/team/TeamReplies.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/UIManager.h"

template class Singleton<Team5v5Manager>;

namespace {

using Kind = ReportHttpTaskType;

constexpr float patience = 10;  // seconds for an answer

/// Codes with which the server refuses a request.
enum Refusal {
    tooOld = -999,
    isFull = -24,
    noRoomForIt = -23,
    noSuchPlayerThere = -22,
    noSuchTeam = -21,
    unknownPlayer = -13,
    isPlaying = -12,
    isPairingNow = -11
};

/// Changes to a team (32), and ways to stop while a match is being found (34).
enum { joins = 1, quits, kicks };
enum { cancels = 1, leaves };

struct Change {
    std::string teamId;
    // kickUid stays 0 except for kicks.
    int opType, kickUid = 0, inviteUid = 0, userId = profile().UserId();
    WIRE(userId, teamId, opType, inviteUid, kickUid)
};
struct Stop {
    std::string teamId;
    int operatorType, userId = profile().UserId();
    WIRE(userId, teamId, operatorType)
};
struct OfTeam {
    std::string teamId;
    int userId = profile().UserId();
    WIRE(userId, teamId)
};

// Codes without a case of their own give ERROR_CODE_None, even if they are refusals. Failure
// therefore shows in the reply or in the handler's first argument, not in this value alone.
Team5v5Manager::ERROR_CODE whyNot(int code) {
    switch (code) {
        case ReplyHead::lost: return Team5v5Manager::ERROR_CODE_Net_Error;
        case isFull: return Team5v5Manager::ERROR_CODE_Team_full;
        case noRoomForIt:
        case noSuchPlayerThere:
        case noSuchTeam: return Team5v5Manager::ERROR_CODE_TeamID_error;
        case unknownPlayer: return Team5v5Manager::ERROR_CODE_USER_ERROR;
        case isPairingNow: return Team5v5Manager::ERROR_CODE_TEAM_PAIRING;
        case isPlaying: return Team5v5Manager::ERROR_CODE_IN_GAME;
        default: return Team5v5Manager::ERROR_CODE_None;
    }
}

}  // namespace

void Team5v5Manager::onCreate() { AccountSync::Instance()->ended.add(*this, &Team5v5Manager::syncEnded); }

void Team5v5Manager::tell(const EventHandler& handler, ERROR_CODE code) {
    if (handler) handler(false, code);
}

// Relies on the order of the TEAM_STATE values: whatever lies between these two counts as pairing.
bool Team5v5Manager::isPairing() const {
    return m_emTeamState_ >= TEAM_STATE_Pairing_Mate && m_emTeamState_ <= TEAM_STATE_InGame;
}

void Team5v5Manager::hear() { heardAt_ = game().time(); }
bool Team5v5Manager::isCutOff() const { return game().time() - heardAt_ > patience; }

// Creating a team

void Team5v5Manager::createTeam(const EventHandler& handler) {
    if (!DeviceHelper::isNetworkReady()) return tell(handler, ERROR_CODE_Net_Error);
    profile().setIsFirstGame();
    // Allows create() one new registration if the server does not know the player.
    isKnown_ = true;
    TeamRegisterNet::Instance()->requestRegister(TeamRegisterNet::ownName(), [this, handler] { run(create(handler)); });
}

Routine Team5v5Manager::create(EventHandler handler) {
    struct Create {
        int userId = profile().UserId(), roomType = eHeigh, skinId = profile().getSkinId();
        WIRE(userId, roomType, skinId)
    };
    reset();
    // Copied after reset(), which raises turns_ itself.
    const int turn = turns_;
    auto answer = ask<Team5v5Data>(NetConfig::HttpTaskType_CREATE_5V5TEAM, Create());
    waitAtMost(patience, *this, answer);
    const auto reply = co_await answer;
    // Another reset() has come in between, so the reply belongs to a dropped team, and the handler
    // is not called.
    if (turn != turns_) co_return;
    if (reply.code == tooOld) co_return tellPlayer("update_content"_tid);
    // Lowers isKnown_, so that a second refusal of this kind ends in the error below instead of
    // registering again and again.
    if (reply.code == unknownPlayer && std::exchange(isKnown_, false)) {  // registers the player anew
        profile().setUserId(-1);
        TeamRegisterNet::Instance()->requestRegister(TeamRegisterNet::ownName(),
                                                     [this, handler] { run(create(handler)); });
        co_return;
    }
    if (!reply) {
        m_emTeamState_ = TEAM_STATE_Error;
        tellNoAnswer();
        co_return tell(handler, ERROR_CODE_Net_Error);
    }
    take(*reply, reply->members);
    savePairData();
    if (handler) handler(true, ERROR_CODE_None);
}

// Joining a team

void Team5v5Manager::joinTeam(std::string_view strTeamId, std::string_view strInvitaterId,
                              const EventHandler& handler) {
    if (!DeviceHelper::isNetworkReady()) return tell(handler, ERROR_CODE_Net_Error);
    if (Entrance::mustUpdate()) return;
    if (!Tutorial::now()) BattleStartNet::Instance()->cancelAll();  // lessons go on until the team is there
    // Holds copies, since the views may be gone before the registration has ended.
    const auto enter = [this, team = std::string(strTeamId), inviter = std::string(strInvitaterId), handler] {
        TeamRegisterNet::Instance()->requestRegister(TeamRegisterNet::ownName(),
                                                     [=, this] { run(join(team, inviter, handler)); });
    };
    AccountSync& account = *AccountSync::Instance();
    // A player who is not yet synchronized goes through the account check first; enter() then runs
    // whatever its result.
    if (account.getUserSynchroizedType() != NoSynchronized) return enter();
    account.checkAccountSync([enter](int) { enter(); });
}

/// True when the player is in a match, on the way into one, or waiting for one with others.
static bool isElsewhere() {
    constexpr std::array rooms{UI_Team, UI_BattleRoyalePanel, UI_QualifyingReady, UI_QualifyingSelect};
    return Whereabouts::now().isInGame || BattleStartNet::Instance()->isSeeking() ||
           std::ranges::any_of(rooms, &UIManager::GetUI);
}

Routine Team5v5Manager::join(std::string team, std::string inviter, EventHandler handler) {
    struct Join {
        std::string teamId, inviteUid, nickname = profile().NickName();
        int userId = profile().UserId(), opType = joins, kickUid = 0, skinId = profile().getSkinId();
        WIRE(userId, teamId, opType, inviteUid, kickUid, skinId, nickname)
    };
    reset();
    const int turn = turns_;
    const Join request{team, inviter};
    auto answer = ask<Team5v5Data>({NetConfig::HttpTaskType_JOIN_5V5TEAM, Kind::HttpTaskType_JOIN_5V5TEAM}, request);
    waitAtMost(patience, *this, answer);
    const auto reply = co_await answer;
    if (turn != turns_) co_return;
    if (reply.code == tooOld) co_return tellPlayer("update_content"_tid);
    // Gives up the id that the server does not know. Unlike create(), this does not register and
    // try again.
    if (reply.code == unknownPlayer) profile().setUserId(-1);
    if (!reply) co_return tell(handler, whyNot(reply.code));
    // A closed team still gets a proper answer, so the state has to be looked at as well.
    if (reply->state == TEAM_STATE_End) co_return tell(handler, ERROR_CODE_TeamID_error);
    take(*reply, reply->members);
    // Comes after take(), since quitTeam() needs the team id stored there.
    if (isElsewhere()) co_return quitTeam({});  // too late to join
    savePairData();
    // Does what joinTeam() has left out for a player in the tutorial.
    BattleStartNet::Instance()->cancelAll();
    profile().setIsFirstGame();
    UIManager::goHome();
    UIManager::CreateUI(UI_Team5V5Panel);
    if (handler) handler(true, ERROR_CODE_None);
}

void Team5v5Manager::tellWhyNot(bool isThere, ERROR_CODE code) {
    switch (code) {
        case ERROR_CODE_TeamID_error:
        case ERROR_CODE_USER_ERROR: return tellPlayer("join_team_error"_tid);
        case ERROR_CODE_Team_full: return tellPlayer("join_team_full"_tid);
        case ERROR_CODE_Net_Error:
            if (hasNetwork()) tellPlayer("off_server_again"_tid);
            return;
        case ERROR_CODE_TEAM_PAIRING: return tellPlayer("join_team_matching_tips"_tid);
        case ERROR_CODE_IN_GAME: return tellPlayer("join_team_start_game_tips"_tid);
        // Also reached by refusals for which whyNot() has no case. After a success nothing is
        // said.
        default:
            if (!isThere) tellPlayer("team_tips_easy_netexception"_tid);
    }
}

// isGone is written after the wait, so the caller has to keep it alive by awaiting this routine.
Routine Team5v5Manager::findOut(std::string_view teamId, bool& isGone) {
    constexpr float shortPatience = 5;  // the player waits for it in the middle of a match
    const OfTeam request{std::string(teamId)};
    auto answer = ask<Team5v5Data>(NetConfig::HttpTaskType_UPDATE_5V5TEAM, request);
    waitAtMost(shortPatience, *this, answer);
    const auto reply = co_await answer;
    // No answer counts as not gone.
    isGone = reply && reply->state == TEAM_STATE_End;
}

/// If the server has closed their team, its captain gathers a new one. The others wait in the lobby, since invitations
/// reach nobody who has a team.
void Team5v5Manager::rejoinFriends() {
    // friends_ must hold a team here. take() stores one only if it has more than one member.
    const Friends last = *friends_;
    joinTeam(last.team, std::to_string(last.captain),
             [isCaptain = last.captain == profile().UserId()](bool isThere, ERROR_CODE code) {
                 if (isThere) return;
                 if (code == ERROR_CODE_Net_Error) return tellNoAnswer();
                 if (isCaptain) return Entrance::find("Team5v5")->start();
                 UIManager::goHome();
                 tellWhyNot(isThere, code);
             });
}

void Team5v5Manager::set5V5InviteFlagAndRquestPar(std::string_view strTeamId, std::string_view strInvitaterId,
                                                  EventHandler handler) {
    // Kept until syncEnded() joins with it; a later invitation replaces an earlier one.
    invitation_ = {std::string(strTeamId), std::string(strInvitaterId), std::move(handler)};
}

/// Called after a sync, since only then is it known whether the player has a team.
void Team5v5Manager::syncEnded() {
    // Emptied before joinTeam(), which may start a sync itself and so lead back here with the same
    // invitation.
    if (const auto invitation = std::exchange(invitation_, std::nullopt))
        joinTeam(invitation->team, invitation->inviter, invitation->handler);
    if (isChecking_) return;
    hasChecked_ = true;
    checkRevInvitate();
}

// The state of the team

void Team5v5Manager::update() {
    constexpr float pause = 1;
    m_fPassingTime_ += Game::stepTime;
    // Time also adds up while a request is under way, so after a slow answer the next request goes
    // out with the next call.
    if (m_emTeamState_ < TEAM_STATE_Concentrate || m_fPassingTime_ < pause || !m_bUpdateFinished_ || isLeaving_) return;
    // Set back before the network is tested, so that the message below does not come with every
    // call.
    m_fPassingTime_ = 0;
    if (!DeviceHelper::isNetworkReady()) return tellPlayer("no_network_connection"_tid);
    // Only isNews() or reset() raises this again, so two polls never run for the same team at
    // once.
    m_bUpdateFinished_ = false;
    run(m_bStartPair_ ? updatePair() : updateTeam());
}

/// False for a refusal, and for an answer that is out of date, because the player has left the team or given another
/// order meanwhile.
bool Team5v5Manager::isNews(const ReplyHead& reply, Moment asked) {
    constexpr int tooMany = 5;  // a few may be a hiccup
    // reset() has already raised m_bUpdateFinished_, which may by now stand for a poll of the next
    // team, so it is left alone.
    if (asked.turn != turns_) return false;
    // Raised before the other returns, or update() would not ask again.
    m_bUpdateFinished_ = true;
    if (Whereabouts::now().isInRoom()) return false;
    // Even a reply that is out of date shows that the server is there.
    if (reply.code == 0) hear();
    // A poll sent before cancelPair(), for example, would bring the pairing state back.
    if (asked != now()) return false;
    // Counts refusals in a row: after four with -21, a lost answer brings the count back to 0,
    // while a fifth refusal ends the team.
    refusals_ = whyNot(reply.code) == ERROR_CODE_TeamID_error ? refusals_ + 1 : 0;
    if (refusals_ == tooMany) setState(TEAM_STATE_End);  // no server refuses its own members for so long
    return reply.code == 0;
}

Routine Team5v5Manager::updateTeam() {
    const OfTeam request{m_strTeamId_};
    auto answer = ask<Team5v5Data>(HttpTask(NetConfig::HttpTaskType_UPDATE_5V5TEAM).repeatedly(), request);
    waitAtMost(patience, *this, answer);
    const Moment asked = now();
    const auto reply = co_await answer;
    if (!isNews(reply, asked)) co_return;
    take(*reply, reply->members);
    tellChange();
}

Routine Team5v5Manager::updatePair() {
    const Pairing request = pairing();
    auto answer = ask<Pair5v5TeamData>(HttpTask(NetConfig::HttpTaskType_PAIR_5V5).repeatedly(), request);
    waitAtMost(patience, *this, answer);
    const Moment asked = now();
    const auto reply = co_await answer;
    if (!isNews(reply, asked)) co_return;
    if (reply->state == TEAM_STATE_InGame) co_return enter(reply.text);
    take(reply->getTeam(profile().UserId()), reply->members());
    // Tested after take(), which has just stored the new state.
    if (isPairing()) {
        m_nTid_ = reply->tid;
        m_nTtid_ = reply->ttid;
    }
    tellChange();
}

void Team5v5Manager::setState(int state) {
    m_emTeamState_ = static_cast<TEAM_STATE>(state);
    // Decides which of the two polls update() sends.
    m_bStartPair_ = isPairing();
    if (state == TEAM_STATE_End) NativeDataManager::Instance()->set5V5PairData("");  // nothing leads back
}

/// Takes all that an answer says of the team, whichever request brought it. `side`: its members, and the strangers who
/// have joined them.
void Team5v5Manager::take(const Team5v5Data& team, const TeamMembers& side) {
    hear();
    setState(team.state);
    if (team.teamId.empty()) return;  // it only tells the state
    const bool leads = team.leaderUserId == profile().UserId();
    m_bDataChanged_ |= std::exchange(m_bIsCaptain_, leads) != leads;
    m_strTeamId_ = team.teamId;
    // Kept for rejoinFriends(); a player who is alone in a team has nobody to rejoin.
    friends_.reset();
    if (team.members.all.size() > 1) friends_ = {team.teamId, team.leaderUserId};
    // The right side of |= runs even if the flag is already set. With || the slots would then miss
    // the new members.
    m_bDataChanged_ |= slots_.insertCaptainInHead(team.members);
    m_bDataChanged_ |= slots_.updateList(side);
    if (!m_bIsCaptain_) checkKickOff();
}

void Team5v5Manager::tellChange() {
    if (m_bDataChanged_) EventDispatcher::shared().InvokeEvent(eEvent5v5DataChanged);
}

bool Team5v5Manager::checkKickOff() {
    // A player who is missing from the slots of their own team has been sent away.
    if (slots_.holds(profile().UserId())) return false;
    NativeDataManager::Instance()->set5V5PairData("");
    return m_bIsBeKickOffed_ = true;
}

// Finding a match

void Team5v5Manager::startPair(const EventHandler& handler) { run(start(handler)); }

Routine Team5v5Manager::start(EventHandler handler) {
    // Set without setState(), so m_bStartPair_ stays as it was, and update() does not change to
    // the other poll before an answer has come.
    m_emTeamState_ = TEAM_STATE_Pairing_Mate;
    // Raised before now() is taken, so polls already on their way become outdated, but this
    // request does not.
    ++orders_;
    const Moment asked = now();
    const OfTeam request{m_strTeamId_};
    auto answer = ask<bool>(NetConfig::HttpTaskType_START_PAIR_5V5, request);
    waitAtMost(patience, *this, answer);
    const auto reply = co_await answer;
    if (asked != now()) co_return;
    // The server can also answer with false. The handler then gets ERROR_CODE_START_PAIR_ERROR
    // instead of ERROR_CODE_Net_Error.
    const bool isStarted = reply && *reply;
    setState(isStarted ? TEAM_STATE_Pairing_Mate : TEAM_STATE_Concentrate);
    if (!isStarted) co_return tell(handler, reply.isAnswered() ? ERROR_CODE_START_PAIR_ERROR : ERROR_CODE_Net_Error);
    if (handler) handler(true, ERROR_CODE_None);
}

void Team5v5Manager::cancelPair(const EventHandler& handler) { run(stop(handler)); }

Routine Team5v5Manager::stop(EventHandler handler) {
    setState(TEAM_STARE_CancelPair);
    ++orders_;
    const Moment asked = now();
    const Stop request{m_strTeamId_, cancels};
    auto answer = ask<Pair5v5TeamData>(NetConfig::HttpTaskType_CANCEL_PAIR_5V5, request);
    waitAtMost(patience, *this, answer);
    const auto reply = co_await answer;
    if (asked != now()) co_return;
    if (!reply) co_return tell(handler, ERROR_CODE_Net_Error);  // the next update brings the team's state
    take(reply->getTeam(profile().UserId()), reply->members());
    // Replaces the state from the reply, which take() has just stored, so the order matters.
    setState(TEAM_STATE_Concentrate);
    if (handler) handler(true, ERROR_CODE_None);
}

// Leaving the team

void Team5v5Manager::quitTeam(const EventHandler& handler) { run(quit(handler)); }

/// If the server has been silent for long, the player does not have to wait for this answer either.
Routine Team5v5Manager::quit(EventHandler handler) {
    const int turn = turns_;
    ++orders_;
    isLeaving_ = true;  // the team's next state would be that of a player who was sent away
    ERROR_CODE why = DeviceHelper::isNetworkReady() ? ERROR_CODE_None : ERROR_CODE_Net_Error;
    if (why == ERROR_CODE_None) {
        const Change change{m_strTeamId_, quits};
        const Stop stop{m_strTeamId_, leaves};
        // In TEAM_STATE_Pairing_Mate the ordinary request to quit still serves. In the later
        // pairing states the player leaves by way of the request that stops the pairing.
        const bool isUnderWay = isPairing() && m_emTeamState_ != TEAM_STATE_Pairing_Mate;
        auto answer = isUnderWay ? ask(NetConfig::HttpTaskType_CANCEL_PAIR_5V5, stop)
                                 : ask({NetConfig::HttpTaskType_QUIT_5V5TEAM, Kind::HttpTaskType_QUIT_5V5TEAM}, change);
        waitAtMost(isCutOff() ? 0 : patience, *this, answer);
        const auto reply = co_await answer;
        // Another team has been started meanwhile, and isLeaving_ now belongs to that one.
        if (turn != turns_) co_return;
        isLeaving_ = false;
        // The team is kept, and with isLeaving_ lowered update() polls again.
        if (reply.code == isPairingNow) co_return tell(handler, ERROR_CODE_TEAM_PAIRING);
        if (!reply) why = ERROR_CODE_Net_Error;
    }
    // Also reached without network or answer: the player leaves on this side, and the handler gets
    // false with ERROR_CODE_Net_Error.
    NativeDataManager::Instance()->set5V5PairData("");
    // Comes before the handler, which may go on to another team at once, as the one from
    // acceptInvitation() does.
    reset();
    if (handler) handler(why == ERROR_CODE_None, why);
}

void Team5v5Manager::kickOffMember(int nMemId) {
    if (!m_bIsCaptain_) return;
    const Change change{m_strTeamId_, kicks, nMemId};
    // The slots are not touched here; they change with a later poll.
    ask({NetConfig::HttpTaskType_KICKOFF_5V5TEAM, ReportHttpTaskType::HttpTaskType_KICKOFF_5V5TEAM}, change);
}

// friends_ is left as it is, since rejoinFriends() reads it after the team is gone.
void Team5v5Manager::reset() {
    // Makes routines that still wait for the old team drop their replies.
    ++turns_;
    slots_.reset();
    m_strTeamId_.clear();
    m_emTeamState_ = TEAM_STATE_None;
    m_bDataChanged_ = m_bIsBeKickOffed_ = m_bStartPair_ = isLeaving_ = false;
    // A poll of the old team will not raise this any more, so the next team could not poll without
    // it.
    m_bUpdateFinished_ = true;
    m_fPassingTime_ = 0;
    refusals_ = 0;
    // Starts the count of silent seconds anew, so that the next team does not begin as cut off.
    hear();
}

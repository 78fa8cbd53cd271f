#include "game/modes/QualifyingPollingStatusProxy.h"

#include "game/core/EventDispatcher.h"
#include "game/core/SingletonMade.h"
#include "game/data/AtSync.h"
#include "game/data/UserDataManager.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/data/sync/AccountSync.h"
#include "game/match/Entrance.h"
#include "game/match/online/BattleStartNet.h"
#include "game/match/online/Comeback.h"
#include "game/match/online/Eviction.h"
#include "game/modes/QualifyingReadyPanelComponent.h"
#include "game/modes/QualifyingSelectPanelComponent.h"
#include "game/net/NetManager.h"
#include "game/net/online/Whereabouts.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/Openings.h"
#include "game/ui/UIManager.h"

template class Singleton<QualifyingPollingStatusProxy>;

using Queue = QualifyingPollingStatusProxy;
using Status = QualifyingPollingStatusData;
using enum QualifyingClientStatus;
using namespace QualifyingNetManager;

static QualifyingDataManager& player() { return *QualifyingDataManager::Instance(); }

// Entering the queue, or resuming it from an earlier run

static Routine enterRanked() { co_await Queue::Instance()->enter(); }
static const Entrance ranked{"Ranked", {.needsName = true}, enterRanked};

Routine Queue::enter() {
    isChecked_ = true;  // the reply below is newer than any saved state
    profile().setIsFirstGame();
    const auto team = co_await C2S_CreateTeam();
    if (team.code == NOT_RECEIVE_SEASON_REWARD)
        co_return static_cast<void>(UIManager::CreateUI(UI_QualifyingSeasonSettlement));
    if (!team) co_return tellNoAnswer();
    player().TeamId = team->teamId;
    player().setQualifyingScore(team->score);
    EventDispatcher::shared().InvokeEvent(eEventRefreshQualifyingOpenTime);
    if (team->state != Status::CREATE_TEAM) co_return StartPolling();
    showTeam(placesOf(team->members), false);
}

/// If a season's reward is waiting, it is shown before the next match.
static void afterSync() {
    EventDispatcher::shared().InvokeEvent(eEventRefreshQualifyingOpenTime);
    Openings::Instance()->wait(Openings::ranked, [] {
        if (!player().IsSeasonReward) {
            Queue::Instance()->OnStartCheckStatus();
            return false;
        }
        player().IsReceiveNet = true;
        return UIManager::CreateUI(UI_QualifyingSeasonSettlement) != nullptr;
    });
}
static const AtSync rankedMatch{SyncStep::rankedMatch, afterSync};

void Queue::OnStartCheckStatus() {
    constexpr int nobody = -1;
    if (std::exchange(isChecked_, true)) return;
    const auto last = record::decode<RankedQuestion>(player().GetSaveData());
    if (!last || (profile().UserId() != nobody && profile().UserId() != last->userId)) return;
    if (profile().UserId() == nobody) profile().setUserId(last->userId);
    player().TeamId = last->teamId;
    run(ask());
}

// Once a second

void Queue::StartPolling() {
    StopPolling();
    every(0, 1, &Queue::Polling);
}

/// Also ignores the answer to a request that is still pending.
void Queue::StopPolling() {
    cancel(&Queue::Polling);
    isAsking_ = false;
    ++turns_;
}

void Queue::Polling() {
    if (!isAsking_) run(ask());
}

Routine Queue::ask() {
    const int turn = turns_;
    isAsking_ = true;
    const auto reply = co_await C2S_PollingStatus();
    noteLeaving();  // the player may have left in this very frame, and the answer must not lead back into the queue
    if (turn != turns_) co_return;
    isAsking_ = false;
    S2C_PollingStatus(reply);
}

void Queue::S2C_PollingStatus(const Answer<Status>& reply) {
    if (!reply.isAnswered()) return;
    heardAt_ = game().time();
    if (!reply) return end(false);
    if (reply->status == Status::IN_GAMEING) return findMatch(reply.text);
    follow(*reply);
}

void Queue::follow(const Status& match) {
    switch (match.status) {
        case Status::NONE: player().CurClientStatus = NONE; return;
        case Status::CREATE_TEAM:
        case Status::MATCH_MEMBER:
        case Status::MATCH_TEAM:
        case Status::COUNTDOWN: break;
        case Status::ROOM_CLOSE:
        case Status::FULL_PEOPLE: return end(false);
        default: return;
    }
    if (!isQueued_ && !Openings::Instance()->isLobbyFree()) {  // the player is busy: continue later
        StopPolling();
        return Openings::Instance()->wait(Openings::match, [this] {
            StartPolling();
            return false;
        });
    }
    if (match.status != Status::COUNTDOWN) player().CountDownTime = 0;
    const bool isMatching = match.status != Status::CREATE_TEAM;
    if (std::exchange(player().CurClientStatus, isMatching ? MATCHING : NONE) == NONE && isMatching) StartPolling();
    match.status <= Status::MATCH_MEMBER ? showTeam(GetMemberList(match), isMatching) : showHeroes(match);
}

/// Enters the match once the countdown is over. If the player was not waiting for the match, asks first.
void Queue::findMatch(std::string_view reply) {
    if (player().CurClientStatus == MATCHING) {
        if (player().CountDownTime == 0) enterMatch(reply);
        return;
    }
    StopPolling();
    Openings::Instance()->wait(Openings::match, [] { return Comeback::offer(eQualifying); });
}

void Queue::enterMatch(std::string_view reply) {
    StopPolling();
    isQueued_ = false;
    BattleStartNet::Instance()->enterFound(reply, {.mode = eQualifying, .arena = eHeigh});
    player().CurClientStatus = LOADING;
}

// Screens

template <class Panel>
static Panel* show(UIType type) {
    Panel* there = UIManager::find<Panel>(type);
    return there ? there : UIManager::open<Panel>(type);
}

static void close(UIType type) {
    if (UIManager::GetUI(type)) UIManager::PopUI(type);
}

void Queue::showTeam(const std::vector<TeamMemModel>& members, bool isMatching) {
    close(UI_QualifyingSelect);
    auto* room = show<QualifyingReadyPanelComponent>(UI_QualifyingReady);
    if (!room) return;
    room->SetMatching(isMatching);
    room->RefreshPlayerIcon(members);
}

void Queue::showHeroes(const Status& match) {
    constexpr int longest = 10;
    close(UI_QualifyingReady);
    auto* heroes = show<QualifyingSelectPanelComponent>(UI_QualifyingSelect);
    if (!heroes) return;
    if (const auto members = GetMemberList(match); !members.empty()) heroes->RefreshPlayerIcon(members);
    match.status == Status::COUNTDOWN ? heroes->StartCountDown(std::min(match.waitDiffTime, longest))
                                      : heroes->SeekRivals();
}

/// The queue's screens may be closed by something else, such as an invitation. Then the player has left the queue.
void Queue::noteLeaving() {
    const bool isThere = player().CurClientStatus <= MATCHING &&
                         (UIManager::GetUI(UI_QualifyingReady) || UIManager::GetUI(UI_QualifyingSelect));
    if (!std::exchange(isQueued_, isThere) || isThere || player().CurClientStatus > MATCHING) return;
    C2S_CancelMatchTeam(EXIST);
    end(true);
}

void Queue::end(bool isWanted) {
    StopPolling();
    isQueued_ = false;
    player().CountDownTime = 0;
    const bool wasMatching = std::exchange(player().CurClientStatus, NONE) == MATCHING;
    close(UI_QualifyingReady);
    close(UI_QualifyingSelect);
    if (wasMatching && !isWanted) tellPlayer("ranked_search_over"_tid);
}

// The player's actions

static void showMatching(bool isMatching) {
    auto* room = UIManager::find<QualifyingReadyPanelComponent>(UI_QualifyingReady);
    if (room) room->SetMatching(isMatching);
}

/// The request failed or its outcome is unknown: follows the server's current status, or leaves the queue if there is
/// none.
Routine Queue::decide() {
    const auto reply = co_await C2S_PollingStatus();
    if (!reply.isAnswered()) co_return end(false);
    S2C_PollingStatus(reply);
    if (player().CurClientStatus == MATCHING) StartPolling();
}

/// The player wanted to stop, but it may be too late.
Routine Queue::goOn() {
    co_await decide();
    if (player().CurClientStatus == MATCHING) tellPlayer("can_not_quit_pair"_tid);
}

Routine Queue::startMatching() {
    const auto reply = co_await C2S_StartMatchTeam();
    if (!reply) {
        tellNoAnswer();
        co_return co_await decide();
    }
    player().CurClientStatus = MATCHING;
    heardAt_ = game().time();
    showMatching(true);
    StartPolling();
}

Routine Queue::cancelMatching() {
    StopPolling();
    const auto reply = co_await C2S_CancelMatchTeam(CANCEL);
    if (!reply) co_return co_await goOn();
    player().CurClientStatus = NONE;
    showMatching(false);
}

/// Does not wait for a server that has been silent for a while.
Routine Queue::leave() {
    constexpr double patience = 5;
    const bool isCutOff = player().CurClientStatus == MATCHING && game().time() - heardAt_ > patience;
    StopPolling();
    auto answer = C2S_CancelMatchTeam(EXIST);
    if (!isCutOff) {
        const auto reply = co_await answer;
        if (!reply) co_return co_await goOn();
    }
    if (player().CurClientStatus == LOADING) BattleStartNet::Instance()->cancelAll();
    end(true);
}

// Returning to a match

static Routine comeBackRanked() { co_await Queue::Instance()->comeBack(); }
static const Comeback comeback{eQualifying, comeBackRanked};

/// If there is no answer, the player can try again.
Routine Queue::comeBack() {
    StopPolling();
    for (;;) {
        const auto reply = co_await C2S_PollingStatus();
        if (!reply.isAnswered()) co_return tellNoAnswer();
        const int status = reply ? reply->status : Status::ROOM_CLOSE;
        if (status == Status::DC) {
            co_await seconds(1);
            continue;
        }
        const bool isOn = status == Status::IN_GAMEING, hasArena = Whereabouts::now().isInRoom();
        if (isOn && !hasArena) co_return enterMatch(reply.text);
        if (!isOn && hasArena) {
            Eviction::outPlayer("end_of_5v5_tips"_tid);
            co_return AccountSync::Instance()->syncUserData();  // the match was settled without the player
        }
        if (isOn) {
            NetManager::Instance()->rejoin();
        } else if (status >= Status::CREATE_TEAM && status <= Status::COUNTDOWN) {
            isQueued_ = true;
            follow(*reply);
        } else {
            tellPlayer("end_of_5v5_tips"_tid);
        }
        co_return UIManager::RemoveUI(UI_Team5V5Return);  // last, because this routine ends with the panel
    }
}

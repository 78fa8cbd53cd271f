/*
 * Asks the server for team invitations and tells it that the player is present, each in a loop of
 * its own. A tick starts a request only if the one before has ended, which a flag records: the
 * tick clears it and the routine sets it again. Invitations are shown only while the player is in
 * no team match, battle royale or ranked queue.
 */
#include "game/team/InvitationNoticeManager.h"

#include <algorithm>

#include "game/core/SingletonMade.h"
#include "game/core/debug/Debugger.h"
#include "game/core/mode/ModeRules.h"
#include "game/data/UserDataManager.h"
#include "game/match/end/MatchEnd.h"
#include "game/net/Ask.h"
#include "game/net/online/Whereabouts.h"
#include "game/platform/DeviceHelper.h"
#include "game/platform/KqOptimization.h"
#include "game/team/Invited.h"
#include "game/team/MessageTipsUIManager.h"
#include "game/team/Team5v5Manager.h"
#include "game/team/party/TeamManager.h"
#include "game/ui/UIManager.h"

template class Singleton<InvitationNoticeManager>;

static constexpr float patience = 60;  // seconds for an answer

/// An invitation into a team (22). The reply holds a list of them as JSON text, under this misspelt name.
struct InvitationNoticeModel {
    std::string toUser;
    int fromUser = 0;
    std::string fromUserName, fromTeamId;
    WIRE(toUser, fromUser, fromUserName, fromTeamId)
};
struct InvitationNoticeList {
    std::string msessage;
    WIRE(msessage)
};

void InvitationNoticeManager::onStart() {
    MatchEnd::Instance()->invitationTaken.add(*this, &joinInvitingTeam);
    // Creates both, so that the party notices when a match leaves it, and the team when the first sync has failed: a
    // friend's link then waits no longer.
    TeamManager::Instance();
    Team5v5Manager::Instance();
    // The switch stops only the two loops; the listener and the managers above are set up in any
    // case.
    if (!KqDebug::shared().RUN_LOOP_LOGIC) return;
    constexpr float messages = KqOptimization::GetSychInvitationNoticeTime(), presence = 20, firstPresence = 5;
    every(messages, messages, &InvitationNoticeManager::sychInvitationNotice);
    every(firstPresence, presence, &InvitationNoticeManager::sychUserAlive);
}

bool InvitationNoticeManager::isIn5V5() const {
    constexpr std::array screens{UI_Team5V5Over, UI_Team5V5Panel, UI_Team5V5Pre, UI_Team5V5Return};
    if (Whereabouts::now().isInRoom()) return ModeRules::now().hasTeams;
    return std::ranges::any_of(screens, &UIManager::GetUI);
}

bool InvitationNoticeManager::isInBattleRoyale() const {
    return Whereabouts::now().isInRoom() ? ModeRules::now().hasOneLife
                                         : UIManager::GetUI(UI_BattleRoyalePanel) != nullptr;
}

/// Friends can only reach a player whom the server knows.
static bool isReachable() { return profile().UserId() > 0 && DeviceHelper::isNetworkReady(); }

void InvitationNoticeManager::sychInvitationNotice() {
    // The order matters: if the server cannot be reached, the flag is not cleared, and the next
    // tick can try again.
    if (isReachable() && std::exchange(isResponseInvite_, false)) run(askForMessages());
}

void InvitationNoticeManager::sychUserAlive() {
    if (isReachable() && std::exchange(isResponseUserAlive_, false)) run(tellPresence());
}

Routine InvitationNoticeManager::askForMessages() {
    struct Nobody {
        std::optional<int> none;
        WIRE(none)
    };
    auto answer = ask<InvitationNoticeList>(HttpTask(NetConfig::HttpTaskType_MESSAGE_LIST).repeatedly(), Nobody());
    // Ends the wait after 60 seconds. Without it a lost reply could leave the flag cleared, and no
    // further request would start.
    waitAtMost(patience, *this, answer);
    const auto reply = co_await answer;
    const bool isRanked = UIManager::GetUI(UI_QualifyingReady) || UIManager::GetUI(UI_QualifyingSelect);
    // The flag is still cleared here, so the ticks during this minute ask for nothing.
    if (isRanked) co_await seconds(patience);  // nobody leaves that queue for a friend
    // Set before the early returns below, so that each of them leaves the loop able to go on.
    isResponseInvite_ = true;
    if (!reply || isRanked || isIn5V5() || isInBattleRoyale()) co_return;
    const auto invitations = record::decode<std::vector<InvitationNoticeModel>>(reply->msessage);
    if (!invitations) co_return;
    const std::string own = std::to_string(profile().UserId());
    // An empty toUser counts as meant for this player. For user 42, "" and "42" pass and "7" does
    // not; an invitation without a sender's name is dropped.
    for (const InvitationNoticeModel& one : *invitations)
        if (!one.fromUserName.empty() && (one.toUser.empty() || one.toUser == own))
            if (auto* tip = UIManager::open<MessageTipsUIManager>(UI_MessageTips))
                tip->invite(one.fromUserName, one.fromUser, one.fromTeamId);
}

Routine InvitationNoticeManager::tellPresence() {
    struct Presence {
        int state = 0, skinId = profile().getSkinId();
        WIRE(state, skinId)
    };
    // The state is 1 in a team match or battle royale and 0 otherwise; skinId is read anew for
    // each message.
    auto answer = ask(HttpTask(NetConfig::HttpTaskType_SENDUSER_ALIVE).repeatedly(),
                      Presence{.state = isIn5V5() || isInBattleRoyale()});
    waitAtMost(patience, *this, answer);
    co_await answer;
    isResponseUserAlive_ = true;
}

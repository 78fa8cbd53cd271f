/*
 * Turns an invitation into a place in the inviting team, whatever the player is doing.
 * followInvitation() notes both numbers in Team5v5Manager, then waits for a result, has a match
 * left through leaveMatchFor(), or goes home and calls joinInvitingTeam(), which reads the noted
 * numbers. acceptInvitation() first gets the player out of another team and then takes the same
 * way.
 */
#include "game/team/Invited.h"

#include "game/core/GameConfigs.h"
#include "game/core/Notices.h"
#include "game/core/mode/ModeRules.h"
#include "game/match/Tutorial.h"
#include "game/match/end/MatchEnd.h"
#include "game/match/panels/GiftBoxPanelManager.h"
#include "game/net/online/Whereabouts.h"
#include "game/team/InvitationNoticeManager.h"
#include "game/team/Team5v5Manager.h"
#include "game/team/party/TeamManager.h"
#include "game/ui/NoAnswer.h"
#include "game/ui/UIManager.h"

void joinInvitingTeam() {
    Team5v5Manager& team = *Team5v5Manager::Instance();
    team.joinTeam(team.FromTeamId, team.FromUserId, Team5v5Manager::tellWhyNot);
}

/// Closes all panels, so that nothing covers the result. The result then leads to the team.
static void endMatch() {
    constexpr auto why = GameConfigs::GameOverType::GameOver_5v5Match;
    UIManager::PopAll();
    MatchEnd::Instance()->over(why);
}

/// A match does not end for a team that is gone.
static Routine leaveMatchFor(std::string team, std::string inviter) {
    // Stays false if findOut() gets no answer, so a silent server does not keep the player in the
    // match.
    bool isGone = false;
    co_await Team5v5Manager::Instance()->findOut(team, isGone);
    if (isGone) co_return tellPlayer("join_team_error"_tid);
    // Looked up only now, since the match may have ended while the server was being asked.
    const bool isOn = Whereabouts::now().isInGame && !MatchEnd::Instance()->isSettling();
    isOn ? endMatch() : followInvitation(team, inviter);
}

void followInvitation(std::string_view teamId, std::string_view inviterId) {
    Team5v5Manager& team = *Team5v5Manager::Instance();
    team.FromTeamId = teamId;
    team.FromUserId = inviterId;
    InvitationNoticeManager& player = *InvitationNoticeManager::Instance();
    if (MatchEnd::Instance()->isSettling()) {  // wait until its result is open
        constexpr float soon = 0.5f;
        auto* box = UIManager::find<GiftBoxPanelManager>(UI_GIFT_BOX);
        if (box && !box->isTaken()) box->OnCloseClick();
        // Tries again every half second until the result has settled. The ids are copied, since
        // the views may be gone when the timer fires.
        player.after(soon, [teamId = std::string(teamId), inviterId = std::string(inviterId)] {
            followInvitation(teamId, inviterId);
        });
        return;
    }
    // isIn5V5() is also true in a ranked match, which may be left for the invitation, unlike a 5v5
    // team.
    const bool isInRanked = Whereabouts::now().isInRoom() && ModeRules::now().isRanked;
    if (player.isIn5V5() && !isInRanked) return;
    if (player.isInBattleRoyale()) return tellPlayer("battle_royale_errortips_1"_tid);
    if (Whereabouts::now().isInGame) {
        if (!hasNetwork()) return;
        return static_cast<void>(player.run(leaveMatchFor(std::string(teamId), std::string(inviterId))));
    }
    if (UIManager::GetUI(UI_Team)) TeamManager::Instance()->leave();
    if (!Tutorial::now()) UIManager::goHome();
    joinInvitingTeam();
}

/// Leaves the player's own team, or its result, since the player has asked for this one.
void acceptInvitation(std::string_view teamId, std::string_view inviterId) {
    Team5v5Manager& own = *Team5v5Manager::Instance();
    if (Whereabouts::now().isInGame || !InvitationNoticeManager::Instance()->isIn5V5())
        return followInvitation(teamId, inviterId);
    if (own.TeamId() == teamId) return;
    const auto follow = [teamId = std::string(teamId), inviterId = std::string(inviterId)] {
        UIManager::goHome();
        followInvitation(teamId, inviterId);
    };
    if (own.TeamId().empty()) return follow();
    if (own.isPairing() && !own.isCutOff()) return tellPlayer("can_not_quit_pair"_tid);
    // Anything but a refusal because of pairing leads on, since quitTeam() has then dropped the
    // team on this side even without an answer.
    own.quitTeam([follow](bool, Team5v5Manager::ERROR_CODE code) {
        code == Team5v5Manager::ERROR_CODE_TEAM_PAIRING ? tellPlayer("can_not_quit_pair"_tid) : follow();
    });
}

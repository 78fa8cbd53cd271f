#pragma once
#include <functional>
#include <string>
#include <utility>

#include "game/core/Singleton.h"
#include "game/platform/DeviceHelper.h"

/// The player's 5v5 team. An invitation from outside the game waits here until the team can take it.
class Team5v5Manager : public Singleton<Team5v5Manager> {
public:
    /// Why something about a team failed; its panels have a text for each.
    enum ERROR_CODE {
        ERROR_CODE_None,
        ERROR_CODE_TeamID_error,
        ERROR_CODE_Team_full,
        ERROR_CODE_Net_Error,
        ERROR_CODE_USER_ERROR,
        ERROR_CODE_TEAM_PAIRING,
        ERROR_CODE_START_PAIR_ERROR,
        ERROR_CODE_IN_GAME,
    };
    using EventHandler = std::function<void(bool bSuccess, ERROR_CODE code)>;

    /// A new team, led by the player under the name that was chosen for it.
    void createTeam(const EventHandler& handler) {
        if (handler && !DeviceHelper::isNetworkReady()) handler(false, ERROR_CODE_Net_Error);
    }
    /// Joins the team of somebody who invited the player.
    void joinTeam(std::string_view /*strTeamId*/, std::string_view /*strInvitaterId*/, const EventHandler& handler) {
        if (handler && !DeviceHelper::isNetworkReady()) handler(false, ERROR_CODE_Net_Error);
    }
    void onCreate() override;
    /// The same as soon as the account sync that is running is over.
    void set5V5InviteFlagAndRquestPar(std::string_view strTeamId, std::string_view strInvitaterId,
                                      EventHandler handler);

    // Reading an invitation takes it away.
    bool RecvOutInvitate() { return std::exchange(m_bRecvOutInvitate_, false); }
    void setRecvOutInvitate(bool waits) { m_bRecvOutInvitate_ = waits; }
    std::string InvitateMsg() { return std::exchange(m_strInvitateMsg_, {}); }
    void setInvitateMsg(std::string_view msg) { m_strInvitateMsg_ = msg; }

private:
    struct Invitation {
        std::string team, inviter;
        EventHandler handler;
    };
    void joinInvited();

    std::optional<Invitation> invitation_;
    bool m_bRecvOutInvitate_ = false;
    std::string m_strInvitateMsg_;
};

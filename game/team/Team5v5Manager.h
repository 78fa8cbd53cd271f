#pragma once
#include <string>
#include <utility>

#include "game/core/Singleton.h"

/// The player's 5v5 team. An invitation from outside the game waits here until the team can take it.
class Team5v5Manager : public Singleton<Team5v5Manager> {
public:
    // Reading an invitation takes it away.
    bool RecvOutInvitate() { return std::exchange(m_bRecvOutInvitate_, false); }
    void setRecvOutInvitate(bool waits) { m_bRecvOutInvitate_ = waits; }
    std::string InvitateMsg() { return std::exchange(m_strInvitateMsg_, {}); }
    void setInvitateMsg(std::string_view msg) { m_strInvitateMsg_ = msg; }

private:
    bool m_bRecvOutInvitate_ = false;
    std::string m_strInvitateMsg_;
};

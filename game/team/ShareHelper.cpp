/*
 * Leaves the invitation's text and a flag for it in Team5v5Manager.
 */
#include "game/team/ShareHelper.h"

#include "game/team/Team5v5Manager.h"

void ShareHelper::openInvite(std::string_view msg) {
    Team5v5Manager& team = *Team5v5Manager::Instance();
    team.setInvitateMsg(msg);
    team.setRecvOutInvitate(true);
}

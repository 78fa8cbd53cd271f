#pragma once
#include <string_view>

/// The player follows an invitation into another one's 5v5 team, wherever he is: panels close, a party is left, and a
/// match ends with the score it has; its result then leads on. Where he is needed more, he stays.
void followInvitation(std::string_view teamId, std::string_view inviterId);
/// From the lobby into the team that invited last. Why that fails, the player is told.
void joinInvitingTeam();

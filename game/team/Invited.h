#pragma once
#include <string_view>

/// Follows a friend's link into a 5v5 team, wherever the player is: closes panels, leaves a party, or ends the running
/// match with its present score, whose result then leads to the team. A player who is in another team or in a battle
/// royale stays there.
void followInvitation(std::string_view teamId, std::string_view inviterId);
/// Does the same for a player who has tapped "Join", and leaves another team first.
void acceptInvitation(std::string_view teamId, std::string_view inviterId);
/// Goes from the lobby into the team that sent the last invitation. If that fails, tells the player why.
void joinInvitingTeam();

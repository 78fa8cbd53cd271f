#pragma once
#include <string_view>

/// Brings players together over the other apps of their phones.
namespace ShareHelper {
/// Somebody invites the player to a 5v5 team: "INVITER_TEAM", both numbers. The invitation waits for the team.
void openInvite(std::string_view msg);
}  // namespace ShareHelper

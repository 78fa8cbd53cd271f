#pragma once
#include <string_view>

/// Brings players together over the other apps of their phones, and shows what they have done there.
namespace ShareHelper {
/// The apps. Callers keep these numbers.
enum ShareType {
    SHARE_MESSAGER,
    SHARE_FACEBOOK,
    SHARE_TWITTER,
    SHARE_WECHAT,
    SHARE_QQ,
    SHARE_SYSTEM,  ///< whatever the phone offers
    SHARE_SINA_WEIBO,
    SHARE_WECHAT_TIMELINE,
    SHARE_QZONE,
    SHARE_INSTAGRAM,
};

/// Whether that app is there. Nobody is asked about the others.
bool isSupportShareType(ShareType type);
/// Whether there is any way to share at all.
bool canShare();
/// Whether friends can be asked into a team by a link.
bool canInvite();

void shareImg(ShareType type, std::string_view imgPath, std::string_view url);
/// Asks friends into the player's 5v5 team.
void inviteFriends5v5(ShareType shareType);

/// Somebody invites the player to a 5v5 team: "INVITER_TEAM". While nobody knows whether the player has a team of his
/// own, that waits.
void openInvite(std::string_view msg);
void join5v5Team(std::string_view strMsg);
}  // namespace ShareHelper

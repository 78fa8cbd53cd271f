#pragma once
#include <string_view>

/// Invites friends through other apps on the phone, and shares results with them.
namespace ShareHelper {
/// The apps. Their numbers must not change.
enum ShareType {
    SHARE_MESSAGER,
    SHARE_FACEBOOK,
    SHARE_TWITTER,
    SHARE_WECHAT,
    SHARE_QQ,
    SHARE_SYSTEM,  ///< the phone's own share menu
    SHARE_SINA_WEIBO,
    SHARE_WECHAT_TIMELINE,
    SHARE_QZONE,
    SHARE_INSTAGRAM,
};

/// True when that app is installed. Always false for the apps that cannot be checked.
bool isSupportShareType(ShareType type);
/// True when there is any way to share.
bool canShare();
/// True when friends can be invited into a team by a link.
bool canInvite();

void shareImg(ShareType type, std::string_view imgPath, std::string_view url);
/// Invites friends into the player's 5v5 team.
void inviteFriends5v5(ShareType shareType);

/// Takes an invitation to a 5v5 team, as "INVITER_TEAM". It waits until it is known whether the player already has a
/// team.
void openInvite(std::string_view msg);
void join5v5Team(std::string_view strMsg);
}  // namespace ShareHelper

/*
 * Passes pictures and team invitations to other apps, and takes invitations back in.
 * inviteFriends5v5 writes the player's number and the team's name at the end of a link, and
 * join5v5Team takes the same pair apart again, so the two must agree on the format. An incoming
 * invitation enters through openInvite, which either joins at once or leaves the text with
 * Team5v5Manager.
 */
#include "game/team/share/ShareHelper.h"

#include "engine/base/Parse.h"
#include "engine/device/Sharing.h"
#include "game/core/Settings.h"
#include "game/core/text/Fill.h"
#include "game/data/UserDataManager.h"
#include "game/platform/AndroidNativeUtils.h"
#include "game/team/Invited.h"
#include "game/team/Team5v5Manager.h"
#include "game/ui/UIManager.h"
#include "game/ui/text/LanguageManager.h"

static AndroidNativeUtils& phone() { return *AndroidNativeUtils::Instance(); }
static constexpr int scene = 1, aFriend = 0, everybody = 1;

/// The first part of an invitation's link. The phone hands the rest to the game.
static std::string linkPrefix() { return Settings::shared().text("invitation page"); }

bool ShareHelper::isSupportShareType(ShareType type) {
    switch (type) {
        case SHARE_MESSAGER: return phone().isMessengerInstalled();
        case SHARE_FACEBOOK: return phone().isFacebookInstalled();
        case SHARE_TWITTER: return phone().isTwitterInstalled();
        case SHARE_WECHAT: return phone().isWechatInstalled();
        case SHARE_QQ: return phone().isQQInstalled();
        // Covers the system menu, Sina Weibo, the WeChat timeline, Qzone and Instagram. A caller
        // that offers the timeline or Qzone has to ask for WeChat or QQ instead.
        default: return false;
    }
}

bool ShareHelper::canShare() { return Game::current().part<Sharing>().isInstalled(Sharing::App::system); }
bool ShareHelper::canInvite() { return canShare() && !linkPrefix().empty(); }

// Only Twitter gets the url. WeChat and QQ each serve two types, and the last argument chooses
// between a friend and everybody. Messenger takes no picture here, so that type does nothing.
void ShareHelper::shareImg(ShareType type, std::string_view imgPath, std::string_view url) {
    switch (type) {
        case SHARE_FACEBOOK: return phone().shareImageToFacebookTimeLine(scene, imgPath);
        case SHARE_TWITTER: return phone().shareToTwitter(scene, "", url, imgPath);
        case SHARE_WECHAT: return phone().shareImageToWechat(scene, imgPath, aFriend);
        case SHARE_QQ: return phone().shareImageToQQ(scene, imgPath, aFriend);
        case SHARE_SYSTEM: return phone().shareToSystem(scene, "", imgPath);
        case SHARE_SINA_WEIBO: return phone().shareImageToSinaWeibo(scene, imgPath, everybody);
        case SHARE_WECHAT_TIMELINE: return phone().shareImageToWechat(scene, imgPath, everybody);
        case SHARE_QZONE: return phone().shareImageToQQ(scene, imgPath, everybody);
        case SHARE_INSTAGRAM: return phone().shareImageInstagram(scene, imgPath);
        case SHARE_MESSAGER: return;
    }
}

void ShareHelper::inviteFriends5v5(ShareType shareType) {
    // Player 42 in team 7F gives a link that ends in 42_7F. Types other than the four below send
    // nothing.
    const std::string message = filled(text("inviting_you_5v5"_tid), profile().NickName()) + linkPrefix() +
                                std::to_string(profile().UserId()) + "_" + Team5v5Manager::Instance()->TeamId();
    if (shareType == SHARE_MESSAGER) phone().shareToMessenger(scene, message, "");
    if (shareType == SHARE_WECHAT) phone().shareToWechat(scene, message, "");
    if (shareType == SHARE_QQ) phone().shareToQQ(scene, message, "");
    if (shareType == SHARE_SYSTEM) phone().shareToSystem(scene, message, "");
}

void ShareHelper::openInvite(std::string_view msg) {
    Team5v5Manager& team = *Team5v5Manager::Instance();
    team.hasToCheck() ? team.setInvitateMsg(msg) : join5v5Team(msg);
}

/// The text comes from outside the game, so it counts only if it holds a player's number and a team.
void ShareHelper::join5v5Team(std::string_view strMsg) {
    const auto parts = split(strMsg, '_');
    int inviter = 0;
    // For 42_7F the parts are 42 and 7F. Text without an underscore, with a second one, with no
    // number in front or with no team behind is dropped silently. The number is parsed only as a
    // check; the text itself is passed on, after the team.
    if (parts.size() != 2 || !parse(parts[0], inviter) || parts[1].empty()) return;
    UIManager::PopMessageUI();
    followInvitation(parts[1], parts[0]);
}

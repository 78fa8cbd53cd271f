/*
 * Passes the game's requests on to the phone and keeps no state of its own. Requests take one of
 * two ways: to an engine part such as DeviceFacts, Sharing or Purchases, or by method name through
 * ask, which the Call functions of the header use. The sharing functions differ only in the app
 * and in how they fill a Sharing::Post, and they meet in share.
 */
#include "game/platform/AndroidNativeUtils.h"

#include "engine/device/CloudTexts.h"
#include "engine/device/DeviceFacts.h"
#include "engine/device/Notifications.h"
#include "engine/device/Purchases.h"
#include "game/core/SingletonMade.h"

template class Singleton<AndroidNativeUtils>;

using std::string;
using App = Sharing::App;

// The one exit for calls by name. The reply is a variant, and answer<T> in the header accepts only
// exactly the type T: a number in reply to Call_bool gives false, not a conversion.
NativeLayer::Value AndroidNativeUtils::ask(std::string_view method, Arguments args) {
    return game().part<NativeLayer>().call(method, {args.begin(), args.size()});
}

string AndroidNativeUtils::getDeviceId() { return game().part<DeviceFacts>().uniqueId(); }
string AndroidNativeUtils::getDeviceModel() { return game().part<DeviceFacts>().model(); }

string AndroidNativeUtils::getChanel() {
    const string channel = game().part<DeviceFacts>().channel();
    // The fallback is applied here, so callers never see an empty name.
    return channel.empty() ? "GP" : channel;
}

bool AndroidNativeUtils::isHeteromorphism() { return game().part<DeviceFacts>().hasNotch(); }
bool AndroidNativeUtils::isApplicationExsit(std::string_view packageName) {
    return game().part<DeviceFacts>().isInstalled(packageName);
}

bool AndroidNativeUtils::isInnerPushAppInstalled(std::string_view jsonDataForShow) {
    // The method name is plain text that the compiler cannot check. Renaming the C++ function is
    // harmless, but the text has to stay as the phone's code spells it. The view is copied into a
    // std::string, the text type that the variant holds.
    return Call_bool("isInnerPushAppInstalled", {string(jsonDataForShow)});
}
// Call drops the reply, so a click that the phone does not handle goes unnoticed here.
void AndroidNativeUtils::clickResultCard(std::string_view jsonData) { Call("clickResultCard", {string(jsonData)}); }
void AndroidNativeUtils::clickSettingCard(std::string_view jsonData) { Call("clickSettingCard", {string(jsonData)}); }
void AndroidNativeUtils::clickFamilyGameCard(std::string_view jsonData) {
    Call("clickFamilyGameCard", {string(jsonData)});
}

string AndroidNativeUtils::getCloudData(int fun_type, std::string_view section) {
    return game().part<CloudTexts>().section(fun_type, section);
}
void AndroidNativeUtils::changeLanguage(std::string_view currentLanguage, std::string_view defultLanguage) {
    game().part<CloudTexts>().setLanguage(currentLanguage, defultLanguage);
}
void AndroidNativeUtils::reportData(std::string_view tableName, std::string_view data) {
    Call("reportData", {string(tableName), string(data)});
}
void AndroidNativeUtils::QvnAppsFlyerReportEvent(std::string_view eventName, std::string_view jsonValue) {
    // The JSON is handed on as text and not parsed or checked on the way.
    Call("QvnAppsFlyerReportEvent", {string(eventName), string(jsonValue)});
}

// An hour from now is 3600000. The delay needs 64 bits because an int would overflow after about
// 24 days of milliseconds. The id is what cancelNotify needs later.
void AndroidNativeUtils::setNotify(int id, std::string_view title, std::string_view des, std::int64_t time) {
    game().part<Notifications>().schedule(id, title, des, time);
}
void AndroidNativeUtils::cancelNotify(int id) { game().part<Notifications>().cancel(id); }

bool AndroidNativeUtils::has(App app) { return game().part<Sharing>().isInstalled(app); }
// Does not ask whether the app is installed; callers that care use has() through the functions in
// the header first.
void AndroidNativeUtils::share(App app, const Sharing::Post& post) { game().part<Sharing>().share(app, post); }

void AndroidNativeUtils::shareToMessenger(int sceneType, std::string_view msg, std::string_view imgPath) {
    // Members of the post that are not named keep their defaults, here the link and the audience.
    share(App::messenger, {.text = string(msg), .picture = string(imgPath), .scene = sceneType});
}
void AndroidNativeUtils::shareToWechat(int sceneType, std::string_view msg, std::string_view imgPath) {
    share(App::wechat, {.text = string(msg), .picture = string(imgPath), .scene = sceneType});
}
void AndroidNativeUtils::shareToQQ(int sceneType, std::string_view msg, std::string_view imgPath) {
    share(App::qq, {.text = string(msg), .picture = string(imgPath), .scene = sceneType});
}
void AndroidNativeUtils::shareToSystem(int sceneType, std::string_view msg, std::string_view imgPath) {
    share(App::system, {.text = string(msg), .picture = string(imgPath), .scene = sceneType});
}
void AndroidNativeUtils::shareToTwitter(int sceneType, std::string_view description, std::string_view targetUrl,
                                        std::string_view imgPath) {
    // Filled by position, so the order is that of the post's members: text, picture, link, scene.
    // The picture therefore comes before the link, although the parameters have them the other way
    // round. Exchanging the two would still compile.
    share(App::twitter, {string(description), string(imgPath), string(targetUrl), sceneType});
}
void AndroidNativeUtils::shareImageToQQ(int sceneType, std::string_view localImagePath, int targetScene) {
    // A picture without text. targetScene becomes the audience: 0 sends it to a friend, 1 shows it
    // to everybody.
    share(App::qq, {.picture = string(localImagePath), .scene = sceneType, .audience = targetScene});
}
void AndroidNativeUtils::shareImageToWechat(int sceneType, std::string_view imagePath, int targetScene) {
    share(App::wechat, {.picture = string(imagePath), .scene = sceneType, .audience = targetScene});
}
void AndroidNativeUtils::shareImageToSinaWeibo(int sceneType, std::string_view imagePath, int targetScene) {
    share(App::weibo, {.picture = string(imagePath), .scene = sceneType, .audience = targetScene});
}
void AndroidNativeUtils::shareImageToFacebookTimeLine(int sceneType, std::string_view imagePath) {
    // There is no targetScene to pass on here, so the audience keeps its default.
    share(App::facebook, {.picture = string(imagePath), .scene = sceneType});
}
void AndroidNativeUtils::shareImageInstagram(int sceneType, std::string_view imgPath) {
    share(App::instagram, {.picture = string(imgPath), .scene = sceneType});
}
void AndroidNativeUtils::sendInviteFriend(std::string_view inviteMsg) {
    game().part<Sharing>().invite(string(inviteMsg));
}

void AndroidNativeUtils::QvnInitPurchase(std::string_view appid, std::string_view userId, std::string_view platformType,
                                         std::string_view productIdJson) {
    game().part<Purchases>().start(appid, userId, platformType, productIdJson);
}
void AndroidNativeUtils::QvnRequestProducts() { game().part<Purchases>().askPrices(); }
void AndroidNativeUtils::QvnBuyProduct(std::string_view userId, std::string_view platformType,
                                       std::string_view productId) {
    // Nothing is remembered from QvnInitPurchase, so the user and the platform are given again
    // with each purchase. There is no return value to check, as the outcome arrives later through
    // the listener.
    game().part<Purchases>().buy(userId, platformType, productId);
}

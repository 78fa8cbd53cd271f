#pragma once
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/device/NativeLayer.h"
#include "engine/device/Sharing.h"
#include "game/core/Singleton.h"

/// The only place where the game talks to the phone. Most code uses DeviceHelper instead. The engine has interfaces for
/// the device, its shop, notifications, other apps and the maker's cloud; everything else is called by the method names
/// of the maker's code on the phone. If there is no answer, the result is false, 0 or an empty text.
class AndroidNativeUtils : public Singleton<AndroidNativeUtils> {
public:
    // Calls any method of the maker's code by its name
    using Arguments = std::initializer_list<NativeLayer::Value>;
    void Call(std::string_view MethonName, Arguments args = {}) { ask(MethonName, args); }
    bool Call_bool(std::string_view MethonName, Arguments args = {}) { return answer<bool>(MethonName, args); }
    std::string Call_string(std::string_view MethonName, Arguments args = {}) {
        return answer<std::string>(MethonName, args);
    }

    // The device
    std::string getDeviceId();
    std::string getDeviceModel();
    std::string getChanel();  ///< the store that the game came from; "GP" if unknown
    bool isHeteromorphism();  ///< a camera cuts into the screen
    bool isExistGoogleMarket() { return isApplicationExsit("com.android.vending"); }
    bool isApplicationExsit(std::string_view packageName);

    // Cards advertising the maker's other games, each a JSON text
    bool isInnerPushAppInstalled(std::string_view jsonDataForShow);
    bool canShowResultCard() { return Call_bool("canShowResultCard"); }
    std::string getResultCardData() { return Call_string("getResultCardData"); }
    void clickResultCard(std::string_view jsonData);
    bool canShowSettingCard() { return Call_bool("canShowSettingCard"); }
    bool canShowSettingCardRedDot() { return Call_bool("canShowSettingCardRedDot"); }
    std::string getSettingCardData() { return Call_string("getSettingCardData"); }
    void clickSettingCard(std::string_view jsonData);
    std::string getFamilyGamesData() { return Call_string("getFamilyGamesData"); }
    void clickFamilyGameCard(std::string_view jsonData);

    // The maker's cloud
    std::string getCloudData(int fun_type, std::string_view section);
    void changeLanguage(std::string_view currentLanguage, std::string_view defultLanguage);

    // Ads of the maker's own networks
    bool canShowOpenScreen(int scenes, bool isNewPlayer) {
        return Call_bool("canShowOpenScreen", {scenes, isNewPlayer});
    }
    void showOpenScreen() { Call("showOpenScreen"); }
    bool InsertScreenAdShowInformed(bool agree) { return Call_bool("InsertScreenAdShowInformed", {agree}); }

    // Notifications on the phone, `time` milliseconds from now
    void setNotify(int id, std::string_view title, std::string_view des, std::int64_t time);
    void cancelNotify(int id);

    // Sharing; `targetScene` is 0 for a friend, 1 for everybody
    bool isMessengerInstalled() { return has(Sharing::App::messenger); }
    bool isFacebookInstalled() { return has(Sharing::App::facebook); }
    bool isTwitterInstalled() { return has(Sharing::App::twitter); }
    bool isWechatInstalled() { return has(Sharing::App::wechat); }
    bool isQQInstalled() { return has(Sharing::App::qq); }
    void shareToMessenger(int sceneType, std::string_view msg, std::string_view imgPath);
    void shareToWechat(int sceneType, std::string_view msg, std::string_view imgPath);
    void shareToQQ(int sceneType, std::string_view msg, std::string_view imgPath);
    void shareToSystem(int sceneType, std::string_view msg, std::string_view imgPath);
    void shareToTwitter(int sceneType, std::string_view description, std::string_view targetUrl,
                        std::string_view imgPath);
    void shareImageToQQ(int sceneType, std::string_view localImagePath, int targetScene);
    void shareImageToWechat(int sceneType, std::string_view imagePath, int targetScene);
    void shareImageToSinaWeibo(int sceneType, std::string_view imagePath, int targetScene);
    void shareImageToFacebookTimeLine(int sceneType, std::string_view imagePath);
    void shareImageInstagram(int sceneType, std::string_view imgPath);

    // The phone's shop, which replies through DeviceListener
    void QvnInitPurchase(std::string_view appid, std::string_view userId, std::string_view platformType,
                         std::string_view productIdJson);
    void QvnRequestProducts();
    void QvnBuyProduct(std::string_view userId, std::string_view platformType, std::string_view productId);

    // Kept for others: the game itself calls none of these
    int Call_int(std::string_view MethonName, Arguments args = {}) { return answer<int>(MethonName, args); }
    float Call_float(std::string_view MethonName, Arguments args = {}) { return answer<float>(MethonName, args); }
    void sendInviteFriend(std::string_view inviteMsg);
    std::string getDevicePlatform() { return getDeviceModel(); }
    bool canShowFamilyGamesCard() { return Call_bool("canShowFamilyGamesCard"); }
    bool canShowFamilyGamesRedDot() { return Call_bool("canShowFamilyGamesRedDot"); }
    void QvnAppsFlyerReportEvent(std::string_view eventName, std::string_view jsonValue);
    void setDebugModel(bool isDebug) { Call("setDebugModel", {isDebug}); }
    bool canShowRewardedVideo(int scene) { return Call_bool("canShowRewardedVideo", {scene}); }
    bool showRewardedVideo(int scene) { return Call_bool("showRewardedVideo", {scene}); }
    bool canShowTolvarVideo() { return Call_bool("canShowTolvarVideo"); }
    bool showTolvarVideo() { return Call_bool("showTolvarVideo"); }
    bool canShowRPXVideo() { return Call_bool("canShowRPXVideo"); }
    bool showRPXVideo() { return Call_bool("showRPXVideo"); }
    bool prepareRPXVideo() { return Call_bool("prepareRPXVideo"); }
    bool isSwitchToRPXVideo() { return Call_bool("isSwitchToRPXVideo"); }
    bool CanShowKelmoRewardedVideo(int scene) { return Call_bool("CanShowKelmoRewardedVideo", {scene}); }
    void showKelmoRewardedVideo(int scene) { Call("showKelmoRewardedVideo", {scene}); }
    void insertScreenAdPrepare(int adType) { Call("insertScreenAdPrepare", {adType}); }
    bool insertScreenAdCanShow(int adType, int scene) { return Call_bool("insertScreenAdCanShow", {adType, scene}); }
    void insertScreenAdShow(int adType, int scene) { Call("insertScreenAdShow", {adType, scene}); }
    void LoadVedioAds() { Call("LoadVedioAds"); }
    void VedioAdShow(int scene) { Call("VedioAdShow", {scene}); }
    void VedioAdShowYLH(int scene) { Call("VedioAdShowYLH", {scene}); }
    void VedioAdShowToutiaoOfGp(int scene) { Call("VedioAdShowToutiaoOfGp", {scene}); }
    void InsertScreenAdShowOfYLH(int scene) { Call("InsertScreenAdShowOfYLH", {scene}); }
    void InsertScreenAdShowToutiaoOfGp(int scene) { Call("InsertScreenAdShowToutiaoOfGp", {scene}); }
    void LoadBannerAds() { Call("LoadBannerAds"); }
    void BannerAdShow(int scene) { Call("BannerAdShow", {scene}); }
    void DestroyBanner() { Call("DestroyBanner"); }
    bool isCanShowChannalRewarded() { return Call_bool("isCanShowChannalRewarded"); }
    std::string getAdJavaMessage() { return Call_string("getAdJavaMessage"); }
    void reportData(std::string_view tableName, std::string_view data);

private:
    NativeLayer::Value ask(std::string_view method, Arguments args);
    template <class T>
    T answer(std::string_view method, Arguments args) {
        const NativeLayer::Value given = ask(method, args);
        const T* fits = std::get_if<T>(&given);
        return fits ? *fits : T{};
    }
    bool has(Sharing::App app);
    void share(Sharing::App app, const Sharing::Post& post);
};

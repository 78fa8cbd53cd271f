/*
 * Passes the game's questions and requests on to the Android bridge behind `phone()`, or to the
 * parts of the running game that know the device, the shop and the ads. Most functions only
 * forward their arguments and the result. A few add logic: the choice of language, the network
 * check, the consent sent along with an ad's preparation, and the reuse of a price list that has
 * already arrived. Nothing is stored here: saved values, the player and `GamePurchaseManager` hold
 * the state. Shop calls return nothing, as prices and results arrive later by way of
 * `GamePurchaseManager`.
 */
#include "game/platform/DeviceHelper.h"

#include "engine/base/Parse.h"
#include "engine/device/Ads.h"
#include "engine/device/DeviceFacts.h"
#include "engine/device/Purchases.h"
#include "game/core/Language.h"
#include "game/core/NativeDataManager.h"
#include "game/core/Player.h"
#include "game/core/Settings.h"
#include "game/core/debug/Debugger.h"
#include "game/platform/AndroidNativeUtils.h"
#include "game/platform/GamePurchaseManager.h"

static AndroidNativeUtils& phone() { return *AndroidNativeUtils::Instance(); }
static DeviceFacts& device() { return Game::current().part<DeviceFacts>(); }

// Taken from the player's data, unlike `getUniqueIdentifier`, which asks the device.
std::string DeviceHelper::getDeviceId() { return Player::deviceId(); }

std::string DeviceHelper::getUniqueIdentifier() { return device().uniqueId(); }
std::string DeviceHelper::getDevicePlatform() { return phone().getDevicePlatform(); }
std::string DeviceHelper::getDeviceModel() { return phone().getDeviceModel(); }

std::string DeviceHelper::getChannel() {
    std::string channel = phone().getChanel();
    Debugger::Log("getChannel: " + channel);
    return channel;
}

int DeviceHelper::systemLanguage() {
    // Lower case makes the comparisons independent of how the system writes the region: "en_US"
    // becomes "en_us", and its language "en". Without an underscore, `find` gives `npos` and the
    // whole text is the language.
    const std::string spoken = lowered(device().language()), language = spoken.substr(0, spoken.find('_'));
    if (spoken == "zh") return eLanguageChinese;
    // These regions must be checked before the bare language. Otherwise "zh_tw" would be caught by
    // the next test, which gives simplified Chinese to every other region, such as "zh_cn".
    if (spoken == "zh_tw" || spoken == "zh_hk" || spoken == "zh_mo") return eLanguageChineseTraditional;
    if (language == "zh") return eLanguageChineseSimplified;
    // All other languages are found by their tag alone, whatever the region; one that is not in
    // the table gives 0.
    const auto known = std::ranges::find(languages, language, &Language::tag);
    return known == languages.end() ? 0 : known->code;
}

std::string_view DeviceHelper::getLanguageStr(int type) {
    const Language* language = languageOf(type);
    return language ? language->tag : "";
}

bool DeviceHelper::isNetworkReady() {
    const std::string server = Settings::shared().text("server");
    // Without a configured server there is nothing to reach, so the device is not even asked.
    return !server.empty() && device().isOnline(server);
}
std::string DeviceHelper::getVersionName() { return Debugger::shared().cv; }
std::string DeviceHelper::getVersionCode() { return Debugger::shared().cv; }

std::string DeviceHelper::getCloudData(int fun_type, std::string_view section) {
    return phone().getCloudData(fun_type, section);
}
// The phone gets tags such as "en" instead of the game's codes; a code that the game does not
// support reaches it as an empty text.
void DeviceHelper::pullCloudDataByLanguage(int curType, int defultType) {
    phone().changeLanguage(getLanguageStr(curType), getLanguageStr(defultType));
}

void DeviceHelper::setNoticeBoard(int id, std::string_view title, std::string_view des, std::int64_t time) {
    phone().setNotify(id, title, des, time);
}
void DeviceHelper::cancelNoticeBoard(int id) { phone().cancelNotify(id); }

bool DeviceHelper::isApplicationExsit(std::string_view jsonStr) { return phone().isInnerPushAppInstalled(jsonStr); }
bool DeviceHelper::canShowResultInnerCard() { return phone().canShowResultCard(); }
std::string DeviceHelper::getResultInnerCardData() { return phone().getResultCardData(); }
void DeviceHelper::clickResultInnerCard(std::string_view data) { phone().clickResultCard(data); }
bool DeviceHelper::canShowSettingInnerCard() { return phone().canShowSettingCard(); }
bool DeviceHelper::canShowSettingInnerCardRedDot() { return phone().canShowSettingCardRedDot(); }
std::string DeviceHelper::getSettingInnerCardData() { return phone().getSettingCardData(); }
void DeviceHelper::clickSettingInnerCard(std::string_view data) { phone().clickSettingCard(data); }
bool DeviceHelper::canShowFamilyGames() { return phone().canShowFamilyGamesCard(); }
bool DeviceHelper::canShowFamilyGamesRedDot() { return phone().canShowFamilyGamesRedDot(); }
std::string DeviceHelper::getFamilyGamesData() { return phone().getFamilyGamesData(); }
void DeviceHelper::clickFamilyGames(std::string_view data) { phone().clickFamilyGameCard(data); }

bool DeviceHelper::openScreenAdCanShow(int scenes, bool isNewPlayer) {
    return phone().canShowOpenScreen(scenes, isNewPlayer);
}
void DeviceHelper::openScreenAdShow() { phone().showOpenScreen(); }
void DeviceHelper::insertScreenAdPrepare(int adType) {
    phone().insertScreenAdPrepare(adType);
    // Each preparation also tells the phone the saved consent. Only a stored 1 counts as
    // agreement, so a player who has never answered is reported as not agreeing.
    InsertScreenAdShowInformed(saved().getIntValue("GDPR_AGREED_COLLECT_DATA", 0) == 1);
}
bool DeviceHelper::InsertScreenAdShowInformed(bool agree) { return phone().InsertScreenAdShowInformed(agree); }
void DeviceHelper::insertScreenAdShow(int adType, int scene) { phone().insertScreenAdShow(adType, scene); }
bool DeviceHelper::insertScreenAdCanShow(int adType, int scene) { return phone().insertScreenAdCanShow(adType, scene); }
// The second argument has no effect here or in the other two functions that leave it unnamed: the
// phone is told only the scene.
bool DeviceHelper::showInnerpushVideo(int scene, bool) { return phone().showRewardedVideo(scene); }
bool DeviceHelper::innerVideoCanShow(int scene, bool) { return phone().canShowRewardedVideo(scene); }
bool DeviceHelper::showTolvarVideo() { return phone().showTolvarVideo(); }
bool DeviceHelper::tolvarVideoCanShow() { return phone().canShowTolvarVideo(); }
bool DeviceHelper::RPXVideoCanShow() { return phone().canShowRPXVideo(); }
bool DeviceHelper::showRPXVideo() { return phone().showRPXVideo(); }
bool DeviceHelper::prepareRPXVideo() { return phone().prepareRPXVideo(); }
bool DeviceHelper::isSwitchToRPXVideo() { return phone().isSwitchToRPXVideo(); }
bool DeviceHelper::CanShowKelmoRewardedVideo(int scene, bool) { return phone().CanShowKelmoRewardedVideo(scene); }
std::string DeviceHelper::GetAdJavaMessage() {
    // The logged text means "it is Android".
    Debugger::Log("是安卓");
    return phone().getAdJavaMessage();
}

void DeviceHelper::reportPyxo(std::string_view table, std::string_view info) { phone().reportData(table, info); }

// The shop calls below send the player's number as text, and both must name the same player.
static std::string userId() { return std::to_string(Player::shared().id); }

bool DeviceHelper::hasShop() { return Game::current().part<Purchases>().isThere(); }
bool DeviceHelper::hasAds() { return Game::current().part<Ads>().isThere(); }

void DeviceHelper::QvnInitPurchase() {
    const std::string productIds = GamePurchaseManager::getProductIds();
    Debugger::Log("QvnInitPurchase: " + userId() + "  productIds : " + productIds);
    // The product ids are a JSON list, made from the diamond table and one hero product, so a
    // product missing there is not announced to the shop.
    phone().QvnInitPurchase(Settings::shared().text("shop app"), userId(), Player::platform, productIds);
}

void DeviceHelper::QvnRequestProducts() {
    // A copy, because `sendPurchaseInfo` receives only a view of the text and assigns to this same
    // member. The member is empty until a list with at least one usable price has arrived, and
    // again after a list without any; in both cases the phone is asked.
    const std::string known = GamePurchaseManager::shared().curPurchaseinfo;
    if (known.empty())
        phone().QvnRequestProducts();
    else
        GamePurchaseManager::shared().sendPurchaseInfo(known);
}

// Purchases should start with `GamePurchaseManager::buy`, which saves the wanted product before it
// calls this. Without that note, a repeated order that has no number and the same total would be
// taken for an old one and ignored.
void DeviceHelper::QvnBuyProduct(std::string_view productId) {
    Debugger::Log("QvnBuyProduct: " + userId() + " productId: " + std::string(productId));
    phone().QvnBuyProduct(userId(), Player::platform, productId);
}

#pragma once
#include <cstdint>
#include <string>
#include <string_view>

/// What the game needs from the device and the phone's system. On other systems nothing is installed, allowed or for
/// sale, texts are empty, and the game works without them.
namespace DeviceHelper {
// The device
/// Identifies the player to the server; the same on every run. It is plain text, so encode it before putting it into a
/// URL.
std::string getDeviceId();
/// The device's own identifier, with nothing added.
std::string getUniqueIdentifier();
std::string getDeviceModel();
/// The store that the game was installed from.
std::string getChannel();
/// The device's language, as a `SystemLanguage`.
int systemLanguage();
/// Whether there is a network connection and a server is configured.
bool isNetworkReady();
std::string getVersionName();
std::string getVersionCode();

// Texts from the maker's cloud
/// A section as the text of a JSON object; empty if there is none. `fun_type` must be 2.
std::string getCloudData(int fun_type, std::string_view section);
void pullCloudDataByLanguage(int curType, int defultType);
/// Such as "en" for English; empty for a language that the game does not support.
std::string_view getLanguageStr(int type);

// Notifications on the phone; `time` is in milliseconds from now
void setNoticeBoard(int id, std::string_view title, std::string_view des, std::int64_t time);
void cancelNoticeBoard(int id);

// Cards advertising other games, each a JSON text
/// Always false. To check whether a card's app is installed, use `isApplicationExsit`.
inline bool isAppExsit(std::string_view) { return false; }
bool isApplicationExsit(std::string_view jsonStr);
bool canShowResultInnerCard();
std::string getResultInnerCardData();
void clickResultInnerCard(std::string_view data);
bool canShowSettingInnerCard();
bool canShowSettingInnerCardRedDot();
std::string getSettingInnerCardData();
void clickSettingInnerCard(std::string_view data);
std::string getFamilyGamesData();
void clickFamilyGames(std::string_view data);

// The phone's own ads; for those of the ad service, see Advertisements
bool openScreenAdCanShow(int scenes, bool isNewPlayer);
void openScreenAdShow();
/// Reports whether the player has agreed to data collection for ads.
bool InsertScreenAdShowInformed(bool agree);

// The shop, which replies through DeviceListener
/// Without a shop, the game hides everything that costs real money.
bool hasShop();
/// Whether a video may come, now or later.
bool hasAds();
void QvnInitPurchase();
/// Requests the prices. If a list has already arrived, it is delivered again at once.
void QvnRequestProducts();
void QvnBuyProduct(std::string_view productId);

// Kept for others: the game itself calls none of these
std::string getDevicePlatform();
bool canShowFamilyGames();
bool canShowFamilyGamesRedDot();
void insertScreenAdPrepare(int adType);
void insertScreenAdShow(int adType, int scene);
bool insertScreenAdCanShow(int adType, int scene);
bool showInnerpushVideo(int scene, bool isClick);
bool innerVideoCanShow(int scene, bool isClick);
bool showTolvarVideo();
bool tolvarVideoCanShow();
bool RPXVideoCanShow();
bool showRPXVideo();
bool prepareRPXVideo();
bool isSwitchToRPXVideo();
bool CanShowKelmoRewardedVideo(int scene, bool isClick);
std::string GetAdJavaMessage();
/// Adds a row to the maker's reports.
void reportPyxo(std::string_view table, std::string_view info);
}  // namespace DeviceHelper

#pragma once
#include <cstdint>
#include <string>
#include <string_view>

/// What the game asks of the device and of the phone around it. Where there is no phone, nothing is installed, allowed
/// or on offer, texts are empty, and the game plays on without.
namespace DeviceHelper {
// The device
/// The same on every run; the server knows the player by it. Plain text: whoever puts it into an address encodes it.
std::string getDeviceId();
/// The device's own identifier, without more.
std::string getUniqueIdentifier();
std::string getDevicePlatform();
std::string getDeviceModel();
/// Through which store the game was installed.
std::string getChannel();
/// The language that the device speaks, as a `SystemLanguage`.
int systemLanguage();
/// Whether there is a network and a server to reach over it.
bool isNetworkReady();
std::string getVersionName();
std::string getVersionCode();

// Texts from the maker's cloud
/// A section as the text of a JSON object; empty when there is none. `fun_type` is 2.
std::string getCloudData(int fun_type, std::string_view section);
void pullCloudDataByLanguage(int curType, int defultType);
/// "en" for English; empty for a language that the game does not speak.
std::string_view getLanguageStr(int type);

// Notices of the phone; `time` is in milliseconds from now
void setNoticeBoard(int id, std::string_view title, std::string_view des, std::int64_t time);
void cancelNoticeBoard(int id);

// Cards for other games, each a JSON text
/// Always false. For the app of a card, ask `isApplicationExsit`.
inline bool isAppExsit(std::string_view) { return false; }
bool isApplicationExsit(std::string_view jsonStr);
bool canShowResultInnerCard();
std::string getResultInnerCardData();
void clickResultInnerCard(std::string_view data);
bool canShowSettingInnerCard();
bool canShowSettingInnerCardRedDot();
std::string getSettingInnerCardData();
void clickSettingInnerCard(std::string_view data);
bool canShowFamilyGames();
bool canShowFamilyGamesRedDot();
std::string getFamilyGamesData();
void clickFamilyGames(std::string_view data);

// Ads of the phone's own; those of the ad service are in Advertisements
bool openScreenAdCanShow(int scenes, bool isNewPlayer);
void openScreenAdShow();
void insertScreenAdPrepare(int adType);
/// Tells whether the player agreed that data is collected for ads.
bool InsertScreenAdShowInformed(bool agree);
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

/// A row for the maker's reports.
void reportPyxo(std::string_view table, std::string_view info);

// The shop; its answers come to DeviceListener
/// Without one nothing can be sold for money, so nothing of that kind is shown.
bool hasShop();
void QvnInitPurchase();
/// Asks for the prices. A list that came before is handed out again at once.
void QvnRequestProducts();
void QvnBuyProduct(std::string_view productId);
}  // namespace DeviceHelper

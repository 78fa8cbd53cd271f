#pragma once
#include <cstdint>
#include <vector>

#include "engine/object/Signal.h"
#include "game/core/Singleton.h"

/// The ad networks.
enum ADChannel {
    ID_Unity = 1001,
    ID_Vungle,
    ID_Chartboost,
    ID_Mopub,
    ID_Supersonic,
    ID_ApplovinVideo,
    ID_Fyber,
    ID_AdClony,
    ID_InnerPush,
    ID_TOLVAR_VEDIO,
    ID_CHANNEL_VEDIO = 1021,
    ID_InsertScreen = 2001,
};

/// The occasion on which an ad is shown, numbered as in the maker's reports.
enum AD_SENCE {
    SENCE_IMAGE = 1,
    SENCE_OFFLINE_RELIVE = 6,
    SENCE_ONLINE_RELIVE = 7,
    SENCE_ROYALE_RESULT_DOUBLE = 8,
    SENCE_STORE_VIDEO = 9,
    SENCE_STORE_ByStore = 10,
    SENCE_LOGIN_VIDEO = 11,
    SENCE_GIFTBOX_OFFLINE_VIDEO = 12,
    SENCE_GIFTBOX_5V5_VIDEO = 13,
    SENCE_STORE_DOUBLE = 13,
    SENCE_GIFTBOX_ONLINE_VIDEO = 14,
    SENCE_EGG_ACTIVITY = 14,
};

/// Decides when an ad may interrupt the player, and counts the ads of the day. It does not handle videos that a player
/// chooses to watch: panels show those through `Advertisements`.
class AdsManager : public Singleton<AdsManager> {
public:
    static constexpr int loginVideoMaxNum = 99999, vidoRewardNum = 99999, StoreVedioMaxNum = 99999;
    static constexpr int insertScreenMax = 99999, insertPrepareInterval = 1;

    bool isNewPlayer = false;  ///< the game is being started for the first time
    ADChannel curVideoChannel = ID_Unity;
    std::vector<ADChannel> curVideoChannelList;
    ADChannel curInsertChannel = ID_InsertScreen;
    int touTiaoRatio = 0;
    bool playToutiaoThisTime = false;
    std::int64_t startGameTime = 0;  ///< start of the match, in seconds; 0 outside matches
    bool isExistGoogleMarket = false;
    float adsInterval = 30;            ///< minimum seconds between two interruptions
    double interstitialShownTime = 0;  ///< when the last one ended, in real seconds since the start of the game

    // The server may set these, but nothing uses them yet.
    std::int64_t insertScreenValidTime = 30, insertScreenValidTimeNew = -1;
    int insertScreenInterval = 2, insertScreenIntervalNew = -1;
    int insertScreenAdOverTime = 180, insertScreenAdOverTimeNew = -1;

    void onCreate() override;
    void onBegin() override;

    /// Loads the day's counters, or resets them on a new day. Call this before the saved day of the last start is
    /// updated.
    void initData();
    /// The clock had been ahead: the last day that it began has not come yet.
    void takeDayBack();
    Signal<> renewed;  ///< the counters are those of a new day
    /// Counts a video that has given coins. `day` is the date on which it began; a video of yesterday takes none of
    /// today's. Returns false when none was left.
    bool useVideo(int day);
    /// Videos left today. Every change is saved.
    int curVideoNum() const { return curVideoNum_; }
    void setCurVideoNum(int count);
    int curInsertNum() const { return curInsertNum_; }
    void setCurInsertNum(int count);
    void setCurInsertValidNum(int count);

    void gameStart();
    /// Shows an ad after a match, except during a new player's tutorial.
    void endGameAndCheckInsert(int forcePlay);
    /// Shows an ad if the last one was long enough ago.
    void ShowInterstitial();
    void InterstitialClosed();
    bool loginVideoIsCanShow() const;
    /// Shows the phone's own ad at the start (scene 1) or on returning to the lobby (scene 2).
    void showOpenScreenAds(int scene);

    // These do nothing because the game has no banners, but panels still call them.
    void ShowBannerAd() {}
    void DestroyBannerAd() {}

    // Kept for others: the game itself calls none of these
    int curInsertValidNum() const { return curInsertValidNum_; }
    bool checkAndroid() const { return true; }
    /// Waits for that many seconds.
    Routine DelayGetCloudData(int time);

private:
    int curVideoNum_ = 0, curInsertNum_ = 0, curInsertValidNum_ = 0;
};

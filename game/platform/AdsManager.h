#pragma once
#include <cstdint>
#include <vector>

#include "game/core/Singleton.h"

/// Where ads come from.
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

/// What an ad interrupts, as the maker's reports number it.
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

/// Decides when an ad may interrupt the player, and counts the day's ads. Videos that a player asks for are not its
/// concern: panels show them through Advertisements.
class AdsManager : public Singleton<AdsManager> {
public:
    static constexpr int loginVideoMaxNum = 99999, vidoRewardNum = 99999, StoreVedioMaxNum = 99999;
    static constexpr int insertScreenMax = 99999, insertPrepareInterval = 1;

    bool isNewPlayer = false;  ///< this is the first start ever
    ADChannel curVideoChannel = ID_Unity;
    std::vector<ADChannel> curVideoChannelList;
    ADChannel curInsertChannel = ID_InsertScreen;
    int touTiaoRatio = 0;
    bool playToutiaoThisTime = false;
    std::int64_t startGameTime = 0;  ///< of the match, in seconds; 0: none
    bool isExistGoogleMarket = false;
    float adsInterval = 30;            ///< least seconds from the end of one interruption to the next
    double interstitialShownTime = 0;  ///< when the last one ended, in real seconds since the start

    // The server may set these; nothing decides by them yet.
    std::int64_t insertScreenValidTime = 30, insertScreenValidTimeNew = -1;
    int insertScreenInterval = 2, insertScreenIntervalNew = -1;
    int insertScreenAdOverTime = 180, insertScreenAdOverTimeNew = -1;

    void onCreate() override;
    void onBegin() override;

    /// Takes up the day's counters, or begins a new day. Before the day of the last start is moved to today.
    void initData();
    /// Videos left today. Each change is saved.
    int curVideoNum() const { return curVideoNum_; }
    void setCurVideoNum(int count);
    int curInsertNum() const { return curInsertNum_; }
    void setCurInsertNum(int count);
    int curInsertValidNum() const { return curInsertValidNum_; }
    void setCurInsertValidNum(int count);

    void gameStart();
    /// An interruption after a match, but never in a new player's first run.
    void endGameAndCheckInsert(int forcePlay);
    /// An interruption, when the last one is long enough ago.
    void ShowInterstitial();
    void InterstitialClosed();
    bool loginVideoIsCanShow() const;
    /// The phone's ad at the start (scene 1) and on the way back to the lobby (scene 2).
    void showOpenScreenAds(int scene);

    bool checkAndroid() const { return true; }
    /// Runs for so many seconds.
    Routine DelayGetCloudData(int time);
    // These do nothing, since the game shows no banners; panels call them all the same.
    void ShowBannerAd() {}
    void DestroyBannerAd() {}

private:
    int curVideoNum_ = 0, curInsertNum_ = 0, curInsertValidNum_ = 0;
};

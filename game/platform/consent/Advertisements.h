#pragma once
#include <functional>
#include <string>

#include "engine/device/Ads.h"
#include "engine/object/Signal.h"
#include "game/core/Singleton.h"

enum BannerPosition { TOP, BOTTOM };
enum class BannerType { Banner, SmartBanner, Adaptive };
/// The saved values. A player who was never asked counts as having agreed.
enum UserConsent { Unset, Accept, Deny };

/// The game's interface to its ad service: starts it, keeps an ad loaded, shows ads and tells the caller once how each
/// one ended. If no ad is ready, showing one does nothing, so check first.
class Advertisements : public Singleton<Advertisements> {
public:
    using Closed = std::function<void()>;
    using Completed = std::function<void(bool earned)>;
    using Displayed = std::function<void(bool displayed, BannerPosition, BannerType)>;

    static auto fields() {
        return Fields{field("debug", &Advertisements::debug), field("maxRetryCount", &Advertisements::maxRetryCount)};
    }

    bool debug = false;      ///< log every event of every ad
    int maxRetryCount = 10;  ///< how often a failed load is tried again

    void onCreate() override;
    void onPause() override;
    void onResume() override;

    void Initialize();

    // The player's choices, which are saved
    bool UserConsentWasSet() const;
    void SetUserConsent(bool accept);
    bool UserCCPAWasSet() const;
    // These only inform the service
    void UpdateConsent(UserConsent consent);
    void UpdateCCPA(UserConsent consent);

    void LoadInterstitial();
    bool IsInterstitialAvailable() const;
    void ShowInterstitial(Closed InterstitialClosed);

    bool IsRewardVideoAvailable() const;
    Signal<> videoReady;  ///< a video has been loaded: buttons that offer it light up
    /// Calls back when the video closes, with true if the player has earned the reward.
    void ShowRewardedVideo(Completed CompleteMethod);

    void ShowBanner(BannerPosition position, BannerType bannerType);
    void ShowBanner(BannerPosition mPosition, BannerType mBannerType, Displayed mDisplayResult);
    void HideBanner();

    // Kept for others: the game itself calls none of these
    void RemoveAds(bool remove);
    void SetCCPAConsent(bool accept);
    bool IsBannerOnScreen() const { return isBannerOnScreen_; }

private:
    void repeatChoices();
    void hear(const AdEvent& event);
    void hearBanner(const AdEvent& event);
    void hearInterstitial(const AdEvent& event);
    void hearVideo(const AdEvent& event);
    void log(const AdEvent& event) const;
    void reloadLater();
    void BannerDisplayedResult(bool displayed, BannerPosition position, BannerType type);

    bool initialized_ = false;
    std::string coinCount_;  // the service's key for this game
    Closed OnInterstitialClosed_;
    Completed OnCompleteMethod_;
    Displayed DisplayResult_;
    BannerPosition position_ = TOP;
    BannerType bannerType_ = BannerType::Banner;
    int currentRetryInterstitial_ = 0;
    bool rewardedWatched_ = false;
    bool hideBanners_ = false;
    bool isBannerOnScreen_ = false;
};

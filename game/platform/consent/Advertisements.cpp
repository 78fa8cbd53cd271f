/*
 * Connects the game to the ad service: it starts the three kinds of ads, passes on the player's
 * saved choices, shows ads and turns the service's events into callbacks. Initialize must run
 * first, since it registers the listener through which all events arrive. A Show method stores the
 * caller's callback and asks the service for the ad; a later event reaches hear, is routed by ad
 * unit, and uses up that callback. Interstitials are requested again after closing or failing.
 */
#include "game/platform/consent/Advertisements.h"

#include <algorithm>

#include "engine/store/Store.h"
#include "game/core/Notices.h"
#include "game/core/Settings.h"
#include "game/core/SingletonMade.h"

template class Singleton<Advertisements>;

static const Registered<Advertisements> registered{"Advertisements"};

// The service's names for the places where the game shows ads
static constexpr std::string_view bannerAdUnit = "DefaultBanner", interstitialAdUnit = "DefaultInterstitial",
                                  rewardedVideoAdUnit = "DefaultRewardedVideo";
// Keys in the saved data
static constexpr std::string_view userConsent = "UserConsent", ccpaConsent = "CcpaConsent", removeAds = "RemoveAds";

static Ads& service() { return Game::current().part<Ads>(); }
static Store& store() { return Game::current().part<Store>(); }

/// Decodes Base64 up to the first invalid character.
static std::string decoded(std::string_view base64) {
    constexpr std::string_view digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string text;
    unsigned bits = 0;
    int count = 0;
    for (char c : base64) {
        // A character's position in the list is its 6-bit value. The padding sign "=" is not in
        // the list and so ends the loop.
        const auto digit = digits.find(c);
        if (digit == std::string_view::npos) break;
        bits = bits << 6 | static_cast<unsigned>(digit);
        count += 6;
        // A byte is written as soon as 8 bits are waiting; count is the number of bits left over.
        // For "TWE" the values are 19, 22 and 4: after two digits, 1238 >> 4 = 77 ("M") with 4
        // bits left; after the third, 79236 >> 2, cut to 8 bits, is 97 ("a"). Older bits run out
        // at the top of the unsigned number without harm.
        if (count < 8) continue;
        count -= 8;
        text += static_cast<char>(bits >> count & 0xFF);
    }
    return text;
}

void Advertisements::onCreate() {
    if (!object().parent()) object().surviveLoads();
}
void Advertisements::onPause() { service().pause(true); }
void Advertisements::onResume() { service().pause(false); }

void Advertisements::Initialize() {
    // Despite its name, coinCount_ holds the decoded text of the setting, which each start call
    // below receives.
    coinCount_ = decoded(Settings::shared().text("ad key"));
    // Further calls start the units again but must not add a second listener, which would handle
    // each event twice. The listener and the player's choices come before the first start, so that
    // no early event is missed and the service knows the choices by then.
    if (!std::exchange(initialized_, true)) {
        // The reference is tested for each event, so an event that arrives after this object is
        // gone is ignored.
        service().listen([who = Ref<Advertisements>(this)](const AdEvent& event) {
            if (who) who->hear(event);
        });
        repeatChoices();
    }
    service().start(AdUnit::banner, coinCount_);
    service().start(AdUnit::interstitial, coinCount_);
    LoadInterstitial();
    service().start(AdUnit::rewardedVideo, coinCount_);
}

// The player's consent

static UserConsent saved(std::string_view key) { return static_cast<UserConsent>(store().getInt(key, Unset)); }

bool Advertisements::UserConsentWasSet() const { return store().has(userConsent); }

void Advertisements::SetUserConsent(bool accept) {
    store().setInt(userConsent, accept ? Accept : Deny);
    // Before Initialize, the choice is only saved; repeatChoices sends it later.
    if (initialized_) UpdateConsent(saved(userConsent));
}

/// The service does not remember the player's choices between runs, and treats a missing choice as consent.
void Advertisements::repeatChoices() {
    // Only a refusal has to be sent, because an accepted or missing choice already matches what
    // the service assumes.
    if (saved(userConsent) == Deny) UpdateConsent(Deny);
    if (UserCCPAWasSet()) UpdateCCPA(saved(ccpaConsent));
}

// Unset counts as consent here; only Deny withholds it.
void Advertisements::UpdateConsent(UserConsent consent) { service().setConsent(consent != Deny); }

bool Advertisements::UserCCPAWasSet() const { return store().has(ccpaConsent); }

void Advertisements::SetCCPAConsent(bool accept) {
    store().setInt(ccpaConsent, accept ? Accept : Deny);
    if (initialized_) UpdateCCPA(saved(ccpaConsent));
}

void Advertisements::UpdateCCPA(UserConsent consent) {
    service().setMetaData("do_not_sell", consent == Deny ? "false" : "true");
}

void Advertisements::RemoveAds(bool remove) {
    store().setInt(removeAds, remove ? 1 : 0);
    if (remove) HideBanner();
}

// Showing ads

void Advertisements::LoadInterstitial() { service().loadInterstitial(); }
bool Advertisements::IsInterstitialAvailable() const { return service().isReady(AdUnit::interstitial); }

void Advertisements::ShowInterstitial(Closed InterstitialClosed) {
    // Without a loaded ad, the callback is neither stored nor called. A caller that waits for it
    // must check IsInterstitialAvailable first.
    if (!IsInterstitialAvailable()) return;
    OnInterstitialClosed_ = std::move(InterstitialClosed);
    service().show(AdUnit::interstitial, interstitialAdUnit);
}

bool Advertisements::IsRewardVideoAvailable() const { return service().isReady(AdUnit::rewardedVideo); }

void Advertisements::ShowRewardedVideo(Completed CompleteMethod) {
    // As with interstitials, the callback is dropped if no video is ready, so a caller must not
    // wait for an answer without checking IsRewardVideoAvailable.
    if (!IsRewardVideoAvailable()) return;
    OnCompleteMethod_ = std::move(CompleteMethod);
    service().show(AdUnit::rewardedVideo, rewardedVideoAdUnit);
}

void Advertisements::ShowBanner(BannerPosition position, BannerType bannerType) {
    hideBanners_ = false;
    ShowBanner(position, bannerType, [this](bool displayed, BannerPosition at, BannerType type) {
        BannerDisplayedResult(displayed, at, type);
    });
}

// The position and type are stored because hearBanner hands them to the callback when the banner
// has loaded or failed. HideBanner removes the previous banner before a new one is requested, and
// leaves DisplayResult_ alone. A second call before the first answer replaces the callback, so the
// first caller hears nothing.
void Advertisements::ShowBanner(BannerPosition mPosition, BannerType mBannerType, Displayed mDisplayResult) {
    position_ = mPosition;
    bannerType_ = mBannerType;
    DisplayResult_ = std::move(mDisplayResult);
    HideBanner();
    // Each type except Banner passes true, and each position except TOP means the bottom.
    service().showBanner(mBannerType != BannerType::Banner, mPosition == TOP ? Ads::Place::top : Ads::Place::bottom,
                         bannerAdUnit);
}

void Advertisements::BannerDisplayedResult(bool displayed, BannerPosition, BannerType) {
    if (displayed) {
        isBannerOnScreen_ = true;
        if (debug) game().log().info("Banner is on screen");
    } else if (hideBanners_) {
        game().log().info("Stop Loading Banners");
    }
}

void Advertisements::HideBanner() {
    hideBanners_ = true;
    isBannerOnScreen_ = false;
    service().destroyBanner();
}

// Events from the service

/// Clears a callback before calling it, so that it is called only once and may request the next ad.
template <class Callback, class... Arguments>
static void callOnce(Callback& callback, Arguments... arguments) {
    // Moving the callback into a local also keeps the function alive while it runs, even if it
    // stores a new one in the same member. An empty callback is skipped, so a second ready event
    // for the same banner has no effect.
    if (const Callback call = std::exchange(callback, nullptr)) call(arguments...);
}

void Advertisements::hear(const AdEvent& event) {
    if (debug) log(event);
    switch (event.unit) {
        case AdUnit::banner: return hearBanner(event);
        case AdUnit::interstitial: return hearInterstitial(event);
        case AdUnit::rewardedVideo: return hearVideo(event);
    }
}

void Advertisements::log(const AdEvent& event) const {
    struct Text {
        AdUnit unit;
        AdEvent::Kind kind;
        std::string_view text;
    };
    using enum AdUnit;
    // The event's detail is appended to the text, which is why some texts end in a space.
    static constexpr Text texts[]{
        {banner, AdEvent::ready, " BannerAdLoadedEvent"},
        {banner, AdEvent::loadFailed, " BannerAdLoadFailedEvent "},
        {banner, AdEvent::clicked, " BannerAdClickedEvent"},
        {banner, AdEvent::opened, " BannerAdScreenPresentedEvent"},
        {banner, AdEvent::closed, " BannerAdScreenDismissedEvent"},
        {banner, AdEvent::leftApp, " BannerAdLeftApplicationEvent"},
        {interstitial, AdEvent::ready, " InterstitialAdReadyEvent"},
        {interstitial, AdEvent::loadFailed, " Interstitial Failed To Load "},
        {interstitial, AdEvent::shown, " Interstitial Showed"},
        {interstitial, AdEvent::showFailed, " Interstitial Failed To Show "},
        {interstitial, AdEvent::clicked, " InterstitialAdClickedEvent"},
        {interstitial, AdEvent::opened, " InterstitialAdOpenedEvent"},
        {interstitial, AdEvent::closed, " InterstitialAdClosedEvent"},
        {rewardedVideo, AdEvent::opened, " RewardedVideoAdOpenedEvent"},
        {rewardedVideo, AdEvent::closed, " RewardedVideoAdClosedEvent"},
        {rewardedVideo, AdEvent::started, " RewardedVideoAdStartedEvent"},
        {rewardedVideo, AdEvent::ended, " RewardedVideoAdEndedEvent"},
        {rewardedVideo, AdEvent::rewarded, " RewardedVideoAdRewardedEvent "},
        {rewardedVideo, AdEvent::showFailed, " RewardedVideoAdShowFailedEvent "},
    };
    // Kinds such as closed occur for several units, so both values must match. An event without an
    // entry, such as a ready video, is not logged.
    const auto isIt = [&](const Text& one) { return one.unit == event.unit && one.kind == event.kind; };
    const auto text = std::ranges::find_if(texts, isIt);
    if (text != std::end(texts)) game().log().info(object().name() + std::string(text->text) + event.detail);
}

void Advertisements::hearBanner(const AdEvent& event) {
    // Either answer uses up the callback, so one request reports loaded or failed, but not both.
    if (event.kind == AdEvent::ready) callOnce(DisplayResult_, true, position_, bannerType_);
    if (event.kind == AdEvent::loadFailed) callOnce(DisplayResult_, false, position_, bannerType_);
}

void Advertisements::hearInterstitial(const AdEvent& event) {
    switch (event.kind) {
        case AdEvent::loadFailed:
            // Each failed load uses one retry until the limit is reached. With a limit of 3, the
            // first three failures each schedule a new load and the fourth ends the series. The
            // count goes back to 0 only when an ad is shown, not when one has loaded, so failures
            // before and after an unshown ad add up.
            if (currentRetryInterstitial_ >= maxRetryCount) return;
            ++currentRetryInterstitial_;
            return reloadLater();
        case AdEvent::shown: currentRetryInterstitial_ = 0; return;
        // A failure to show schedules a new load without using a retry.
        case AdEvent::showFailed: return reloadLater();
        // The next ad is requested before the callback runs, so loading is already under way when
        // the game continues.
        case AdEvent::closed: LoadInterstitial(); return callOnce(OnInterstitialClosed_);
        default: return;
    }
}

void Advertisements::reloadLater() {
    constexpr float reloadTime = 30;
    // The delay keeps a failing service from being asked again at once, which could repeat in a
    // tight loop.
    after(reloadTime, &Advertisements::LoadInterstitial);
}

void Advertisements::hearVideo(const AdEvent& event) {
    constexpr int weakNetwork = 520;  // the service's error code for a weak network
    switch (event.kind) {
        // The reward is only noted here and reported when the video closes, so the game's callback
        // runs after the ad has gone. This relies on rewarded arriving before closed.
        case AdEvent::rewarded: rewardedWatched_ = true; return;
        // Passes true if the reward was earned and false if the player left early. The exchange
        // clears the mark, so that it cannot count for the next video.
        case AdEvent::closed: return callOnce(OnCompleteMethod_, std::exchange(rewardedWatched_, false));
        case AdEvent::showFailed:
            // Only the weak-network code leads to a message for the player; other failures to show
            // stay silent here.
            if (event.code == weakNetwork) tellPlayer("server_tips_signal_weak"_tid);
            return;
        case AdEvent::ready: return videoReady();
        case AdEvent::unavailable: return game().log().info("VideoAvailabilityChanged false");
        default: return;
    }
}

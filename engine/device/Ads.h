#pragma once
#include <functional>
#include <string>
#include <string_view>

/// What an ad service shows.
enum class AdUnit { banner, interstitial, rewardedVideo };

/// Something that happened to an ad.
struct AdEvent {
    enum Kind {
        ready,
        unavailable,  ///< a rewarded video that was ready no longer is
        loadFailed,
        shown,
        showFailed,
        clicked,
        opened,
        closed,
        started,
        ended,
        rewarded,
        leftApp
    };

    AdUnit unit;
    Kind kind;
    std::string detail = "";  ///< the placement, or what went wrong
    int code = 0;             ///< the error code
};

/// The ad service. A desktop has none: nothing is ever ready, and nothing happens.
class Ads {
public:
    enum class Place { top, bottom };
    using Listener = std::function<void(const AdEvent&)>;

    virtual ~Ads() = default;

    /// False when there can never be an ad.
    virtual bool isThere() { return false; }
    /// The listener receives every event from now on, on the game's thread.
    virtual void listen(Listener) {}
    virtual void start(AdUnit, std::string_view /*appKey*/) {}
    virtual void loadInterstitial() {}
    virtual bool isReady(AdUnit) { return false; }
    virtual void show(AdUnit, std::string_view /*placement*/) {}
    /// Loads a banner and shows it; a smart one fits the width of the screen.
    virtual void showBanner(bool /*smart*/, Place, std::string_view /*placement*/) {}
    virtual void destroyBanner() {}

    /// Whether the player agrees that data is collected for ads.
    virtual void setConsent(bool) {}
    virtual void setMetaData(std::string_view /*key*/, std::string_view /*value*/) {}
    virtual void pause(bool) {}
};

#pragma once
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/device/Ads.h"
#include "engine/device/Analytics.h"
#include "engine/device/Browser.h"
#include "engine/device/CloudTexts.h"
#include "engine/device/DeviceFacts.h"
#include "engine/device/NativeLayer.h"
#include "engine/device/Notifications.h"
#include "engine/device/Purchases.h"
#include "engine/device/Sharing.h"
#include "engine/object/Game.h"

/// A scripted phone in place of all services of the device. A test sets what it answers, reads what the game has asked
/// of it, and sends messages on behalf of the phone and its ad service:
///
///     ScriptedPhone& phone = ScriptedPhone::in(game);   // before the game uses it
///     phone.cloud["section_update"] = R"({"version":"2.0","url":"https://example.org"})";
///     phone.readyAds = {AdUnit::rewardedVideo};
///     phone.tell({AdUnit::rewardedVideo, AdEvent::closed});
///     phone.tell("clickedNotify", "7");
class ScriptedPhone {
public:
    static ScriptedPhone& in(Game& game);

    // What it is
    std::string id = "test phone", model = "Model T 1", language = "en", channel = "gp";
    bool online = true, notch = false, hasShop = false, hasAds = true;
    std::set<std::string, std::less<>> packages;  ///< installed apps
    std::set<Sharing::App> apps;                  ///< apps that things can be shared with

    // What it answers
    std::map<std::string, std::string, std::less<>> cloud;           ///< sections by name
    std::map<std::string, NativeLayer::Value, std::less<>> answers;  ///< results of the maker's own methods, by name
    std::set<AdUnit> readyAds;

    // What it does by itself, for tests that play the whole game. In others the test answers in its place.
    std::function<void()> askedForPrices, askedForVideo;
    std::function<void(std::string_view product)> askedToBuy;

    /// A sound that the game has played. They are kept oldest first.
    struct Heard {
        std::string clip;
        float volume;
    };
    std::vector<Heard> heard;

    /// The calls of the game, oldest first, each as a line: "buy 7 0 diamonds_60".
    std::vector<std::string> calls;
    /// The calls since the last take that begin like this.
    std::vector<std::string> take(std::string_view beginning = "");

    /// Reports an event of an ad to each listener.
    void tell(const AdEvent& event) const;
    /// Sends a message to the game.
    void tell(std::string_view message, std::string_view text) const;

private:
    struct Facts;
    struct Shop;
    struct Notices;
    struct Cloud;
    struct Shares;
    struct Counts;
    struct AdService;
    struct Native;
    struct Pages;
    struct Speaker;

    std::vector<Ads::Listener> adListeners_;
    std::vector<NativeLayer::Listener> listeners_;
};

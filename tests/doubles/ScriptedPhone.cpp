/*
 * Answers for the services of a device with one small class per interface, each of which refers to
 * the same ScriptedPhone. Questions are answered from the phone's public fields at the moment of
 * the call, so a test can change an answer at any time. Orders become lines of text in calls, and
 * a few of them also run a function that the test has set. In the other direction, the listen
 * methods store the game's callbacks in the phone, and tell runs them.
 */
#include "tests/doubles/ScriptedPhone.h"

#include <sstream>
#include <utility>

#include "engine/device/Sound.h"

namespace {
// The space goes before the value, so a line built by several calls has no space at its end.
// Whether a bool reads true or 1 depends on the stream, so callers set boolalpha where it matters.
template <class T>
void put(std::ostringstream& line, const T& value) {
    line << ' ' << value;
}
// Being more specialised, this overload is chosen for a variant and writes the value held in it.
// An empty one, holding std::monostate, adds nothing, not even a space.
template <class... Kinds>
void put(std::ostringstream& line, const std::variant<Kinds...>& value) {
    std::visit(
        [&](const auto& held) {
            // It has to be decided at compile time, because std::monostate cannot be written to a
            // stream.
            if constexpr (!std::same_as<std::decay_t<decltype(held)>, std::monostate>) put(line, held);
        },
        value);
}

/// A service that records the calls it gets.
struct Service {
    // A plain reference, so the phone has to live longer than each service.
    ScriptedPhone& phone;

    // Joins the details to the name in the order given: note("ad consent", true) adds the line "ad
    // consent true".
    template <class... Details>
    void note(std::string_view what, const Details&... details) {
        std::ostringstream line;
        line << std::boolalpha << what;
        (put(line, details), ...);
        phone.calls.push_back(line.str());
    }
};

// The value of the enumerator is the index, so the names must stand in the order of AdUnit, and a
// new unit needs a name here.
std::string_view nameOf(AdUnit unit) {
    constexpr std::string_view names[]{"banner", "interstitial", "video"};
    return names[static_cast<int>(unit)];
}

// Indexed like the names of the ad units: the order must be that of Sharing::App.
std::string_view nameOf(Sharing::App app) {
    constexpr std::string_view names[]{"messenger", "facebook", "twitter",   "wechat",
                                       "qq",        "weibo",    "instagram", "system"};
    return names[static_cast<int>(app)];
}
}  // namespace

// These questions leave no line in calls, so tests that compare the calls need not care how often
// the game asks.
struct ScriptedPhone::Facts : Service, DeviceFacts {
    explicit Facts(ScriptedPhone& owner) : Service{owner} {}
    std::string uniqueId() override { return phone.id; }
    std::string model() override { return phone.model; }
    std::string language() override { return phone.language; }
    std::string channel() override { return phone.channel; }
    // One answer for whatever address is asked about.
    bool isOnline(std::string_view) override { return phone.online; }
    bool hasNotch() override { return phone.notch; }
    bool isInstalled(std::string_view package) override { return phone.packages.contains(package); }
};

// Each order is noted before its function runs, so the function already finds the line in calls.
// Without a function nothing more happens, and the test has to deliver the prices or the purchase
// itself.
struct ScriptedPhone::Shop : Service, Purchases {
    explicit Shop(ScriptedPhone& owner) : Service{owner} {}
    bool isThere() override { return phone.hasShop; }
    void start(std::string_view app, std::string_view user, std::string_view platform, std::string_view ids) override {
        note("shop", app, user, platform, ids);
    }
    void askPrices() override {
        note("prices");
        if (phone.askedForPrices) phone.askedForPrices();
    }
    void buy(std::string_view user, std::string_view platform, std::string_view product) override {
        note("buy", user, platform, product);
        if (phone.askedToBuy) phone.askedToBuy(product);
    }
};

struct ScriptedPhone::Notices : Service, Notifications {
    explicit Notices(ScriptedPhone& owner) : Service{owner} {}
    void schedule(int notice, std::string_view title, std::string_view text, std::int64_t milliseconds) override {
        // The time comes before the texts, unlike in the parameters: notice 3 after 5000 ms with
        // "Hi" and "Come back" reads "notice 3 5000 Hi Come back".
        note("notice", notice, milliseconds, title, text);
    }
    void cancel(int notice) override { note("no notice", notice); }
};

struct ScriptedPhone::Cloud : Service, CloudTexts {
    explicit Cloud(ScriptedPhone& owner) : Service{owner} {}
    // The number is ignored and only the name counts. A section that the test has not set is an
    // empty text.
    std::string section(int, std::string_view name) override {
        const auto found = phone.cloud.find(name);
        return found == phone.cloud.end() ? "" : found->second;
    }
    void setLanguage(std::string_view wanted, std::string_view otherwise) override {
        note("cloud language", wanted, otherwise);
    }
};

struct ScriptedPhone::Shares : Service, Sharing {
    explicit Shares(ScriptedPhone& owner) : Service{owner} {}
    // Looks in apps, which is separate from the packages that DeviceFacts looks in. A test that
    // needs both has to fill both.
    bool isInstalled(App app) override { return phone.apps.contains(app); }
    void share(App app, const Post& post) override {
        note("share", nameOf(app), post.scene, post.audience, post.text, post.picture, post.link);
    }
    void invite(const std::string& text) override { note("invite", text); }
};

struct ScriptedPhone::Counts : Service, Analytics {
    explicit Counts(ScriptedPhone& owner) : Service{owner} {}
    void start(std::string_view app, std::string_view store) override { note("analytics", app, store); }
    // Puts each parameter behind the name as "key = value". An event "win" with level 3 becomes
    // "event win level = 3".
    void event(std::string_view name, const Parameters& parameters) override {
        std::ostringstream all;
        for (const auto& [key, value] : parameters) {
            // There is no space after the equals sign because put writes one before the value.
            all << ' ' << key << " =";
            put(all, value);
        }
        note("event", std::string(name) + all.str());
    }
    void requestCharge(const Charge& charge) override {
        note("charge", charge.orderId, charge.iapId, charge.currencyAmount, charge.currencyType,
             charge.virtualCurrencyAmount, charge.paymentType);
    }
    void confirmCharge(std::string_view order) override { note("charged", order); }
};

struct ScriptedPhone::AdService : Service, Ads {
    explicit AdService(ScriptedPhone& owner) : Service{owner} {}
    bool isThere() override { return phone.hasAds; }
    void listen(Listener listener) override { phone.adListeners_.push_back(std::move(listener)); }
    void start(AdUnit unit, std::string_view key) override { note("ad start", nameOf(unit), key); }
    void loadInterstitial() override { note("ad load"); }
    bool isReady(AdUnit unit) override { return phone.readyAds.contains(unit); }
    void show(AdUnit unit, std::string_view placement) override {
        note("ad show", nameOf(unit), placement);
        // Only a rewarded video runs the function. Other units are just noted, and what becomes of
        // them is told by the test through tell.
        if (unit == AdUnit::rewardedVideo && phone.askedForVideo) phone.askedForVideo();
    }
    void showBanner(bool smart, Place place, std::string_view placement) override {
        note("ad banner", smart ? "smart" : "plain", place == Place::top ? "top" : "bottom", placement);
    }
    void destroyBanner() override { note("ad no banner"); }
    void setConsent(bool given) override { note("ad consent", given); }
    void setMetaData(std::string_view key, std::string_view value) override { note("ad data", key, value); }
    void pause(bool paused) override { note("ad pause", paused); }
};

struct ScriptedPhone::Native : Service, NativeLayer {
    explicit Native(ScriptedPhone& owner) : Service{owner} {}
    // Notes the call with all its arguments, then looks for an answer by the method's name alone,
    // so the arguments do not change the result. A method without an answer returns a default
    // Value.
    Value call(std::string_view method, std::span<const Value> arguments) override {
        std::ostringstream all;
        // This stream needs its own boolalpha: note gets the finished text, in which a bool would
        // already have become 1 or 0.
        all << std::boolalpha << method;
        for (const Value& argument : arguments) put(all, argument);
        note("native", all.str());
        const auto answer = phone.answers.find(method);
        return answer == phone.answers.end() ? Value() : answer->second;
    }
    void listen(Listener listener) override { phone.listeners_.push_back(std::move(listener)); }
};

struct ScriptedPhone::Pages : Service, Browser {
    explicit Pages(ScriptedPhone& owner) : Service{owner} {}
    // Reports success without opening anything, so the game goes on as if the page were shown.
    bool show(const std::string& address) override {
        note("page", address);
        return true;
    }
};

// Not a Service, since sounds go to heard together with their volume and not to calls.
struct ScriptedPhone::Speaker : Silence {
    explicit Speaker(ScriptedPhone& owner) : phone(owner) {}
    // The flag doubles as the voice: a looping sound gets 1 and any other gets 0. Through
    // isPlaying a loop therefore plays on without end, while a single sound is over at once. All
    // loops share voice 1.
    Voice play(SoundName clip, float volume, float, bool loops, float) override {
        phone.heard.push_back({std::string(clip), volume});
        return loops;
    }
    bool isPlaying(Voice voice) override { return voice != 0; }
    ScriptedPhone& phone;
};

// Each service is provided under its interface, which is the type that the game asks for. The game
// owns the phone as well as the services, and the reference returned is valid as long as the game
// keeps it.
ScriptedPhone& ScriptedPhone::in(Game& game) {
    ScriptedPhone& phone = game.provide(std::make_unique<ScriptedPhone>());  // first, so that it outlives its services
    game.provide<DeviceFacts>(std::make_unique<Facts>(phone));
    game.provide<Purchases>(std::make_unique<Shop>(phone));
    game.provide<Notifications>(std::make_unique<Notices>(phone));
    game.provide<CloudTexts>(std::make_unique<Cloud>(phone));
    game.provide<Sharing>(std::make_unique<Shares>(phone));
    game.provide<Analytics>(std::make_unique<Counts>(phone));
    game.provide<Ads>(std::make_unique<AdService>(phone));
    game.provide<NativeLayer>(std::make_unique<Native>(phone));
    game.provide<Browser>(std::make_unique<Pages>(phone));
    game.provide<Sound>(std::make_unique<Speaker>(phone));
    return phone;
}

// Empties calls completely, so lines that do not match are dropped and not kept for a later take.
// After "prices" and "buy 7 0 x", take("buy") returns the second, and the first is gone.
std::vector<std::string> ScriptedPhone::take(std::string_view beginning) {
    std::vector<std::string> taken = std::exchange(calls, {});
    std::erase_if(taken, [&](const std::string& line) { return !line.starts_with(beginning); });
    return taken;
}

// Runs the listeners at once, in the order in which they were added, so their effects are there
// when this returns.
void ScriptedPhone::tell(const AdEvent& event) const {
    for (const Ads::Listener& listener : adListeners_) listener(event);
}

void ScriptedPhone::tell(std::string_view message, std::string_view text) const {
    for (const NativeLayer::Listener& listener : listeners_) listener(message, text);
}

/*
 * Lets days pass on a simulated phone and checks that panels, rewards and limits change with the
 * date, neither too early nor too late. The phone's clock and the server's date are set
 * separately, so a test that wants them to agree has to move both. Week plays seven days in one
 * place: it passes the night, compares the panels with the table of truths, then takes everything
 * on offer, so that the next morning has something to renew. The other tests look at single
 * moments, such as the seconds around midnight or the return of a silent server.
 */
#include <gtest/gtest.h>

#include "game/activities/AllActivityVarSystem.h"
#include "game/data/ActivityConstant.h"
#include "game/data/Rewards.h"
#include "game/liveops/eggs/EggDraw.h"
#include "game/match/end/DayLimit.h"
#include "game/platform/AdsManager.h"
#include "tests/unit/visits/Guest.h"

namespace {

using Json = GameServer::Json;
// All moments here are milliseconds, like those of Clock::unixMilliseconds(); a day is 86,400,000.
constexpr std::int64_t second = 1000, hour = 3600 * second, day = 24 * hour;

/// Where the player lives: minutes ahead of UTC, and an hour more from the beginning of summer time.
struct Place {
    std::string_view name;
    int zone;
    // The default lies beyond any moment that is played, so such a place stays on its plain zone.
    std::int64_t summer = std::numeric_limits<std::int64_t>::max();
};

/// Shows the time of a place. It runs with the game, and on while the phone sleeps.
class PlaceClock final : public Clock {
public:
    PlaceClock(const Place& place, std::int64_t now) : place_(place), start_(now) {}
    // Moves the date without moving the game's own time. With 5,000 ms passed and a target of
    // 100,000 the start becomes 95,000, so the sum is the target while real() doesn't jump.
    void sleepUntil(std::int64_t moment) { start_ = moment - passed(); }

    double real() const override { return passed_; }
    std::int64_t unixMilliseconds() const override { return start_ + passed(); }
    // Depends on the moment asked about, not on the present one: Paris gives 60 before its change
    // and 120 from then on.
    int zoneMinutes(std::int64_t moment) const override { return place_.zone + (moment >= place_.summer ? 60 : 0); }
    void step(double seconds) override { passed_ += seconds; }

private:
    std::int64_t passed() const { return static_cast<std::int64_t>(passed_ * second); }

    const Place place_;
    std::atomic<std::int64_t> start_;
    std::atomic<double> passed_ = 0;
};

/// What a panel must say on each day of the week, counted from 1. That all else there has changed, too, shows when the
/// player takes it.
struct Truth {
    UIType panel;
    std::string (*on)(int today);
    std::string_view where = "";  ///< the end of the label's path; empty: anywhere
};
// The order matters to passNight(), which picks the panel that stays open by the day's number.
const Truth truths[]{
    {UI_DoubleDenierPanel, [](int) { return std::string("Today 0/2"); }, "ExchangeItem1/LimitLabel"},
    {UI_ActivityEggPanel, [](int) { return std::string("Left: 3"); }},
    {UI_FreeAd, [](int) { return std::string("5 left today"); }},
    {UI_SevenLoginActivity, [](int today) { return "Day " + std::to_string(today); }},
    {UI_ChristmasPanel, [](int today) { return "Login days: " + std::to_string(today); }},
};

// Looks for a part of the text, so "Day 1" would also be found in "Day 12"; the seven days of a
// week stay clear of that.
bool isSaid(std::string_view words, std::string_view where = "") {
    return std::ranges::any_of(seenWidgets(), [&](const Seen& seen) {
        return seen.text.find(words) != std::string::npos && seen.object->path().ends_with(where);
    });
}
bool isTrue(const Truth& truth, int today) { return isSaid(truth.on(today), truth.where); }

/// A player who comes back each day of a week, to a game that stays open or is started anew. Every second night the
/// phone sleeps. A different panel stays open each night.
class Week {
public:
    Week(const Place& place, bool restarts, bool sleepsFirst)
        : place_(place), restarts_(restarts), sleepsFirst_(sleepsFirst) {}

    /// Returns what the player has in the end.
    Json live() {
        for (int today = 1; today <= 7; ++today) {
            SCOPED_TRACE(std::string(place_.name) + ", day " + std::to_string(today));
            // The first day has no night before it, because the guest is created on that very
            // morning.
            if (today > 1) passNight(today);
            lookAround(today);
            takeAll(today);
        }
        guest_.expectAgreement();
        Json there = server_.account(profile().UserId())["profile"];
        return {there["gamedata"], there["propAllStr"]};
    }

private:
    // Day 20538 since 1970 divides by 7 without remainder, and 1 January 1970 was a Thursday as
    // well.
    static constexpr std::int64_t thursday = 20538 * day;  // 2026-03-26

    PlaceClock& clock() { return static_cast<PlaceClock&>(guest_.visit().game.clock()); }
    std::int64_t now() { return clock().unixMilliseconds(); }
    // Number of the player's local day. At 10:00 UTC Kiritimati, 14 hours ahead, already counts
    // one day more than the server.
    std::int64_t dateAt(std::int64_t moment) { return (moment + clock().zoneMinutes(moment) * 60 * second) / day; }

    /// Waits until every request has been answered, also those that were waiting for their turn.
    void settle() {
        // One look at an empty count is not enough, as a waiting request may be sent just after an
        // answer. Nine empty looks in a row are required, and any pending request starts the count
        // again.
        int quiet = 0;
        EXPECT_TRUE(guest_.visit().until([&] {
            quiet = ProtocolDataManage::shared().GetAllOnlySendCount() == 0 ? quiet + 1 : 0;
            return quiet > 8;
        }));
    }
    void goTo(std::int64_t moment) {
        // Remembered for the clock of a restarted game, which would otherwise begin at the first
        // morning again.
        last_ = moment;
        clock().sleepUntil(moment);
        server_.setDate(moment);
    }
    /// Lets the game run at both midnights, the player's and the server's. Nothing happens at other times.
    void passNight(int today) {
        // Exactly 24 hours later, so in Paris the visits move from about eight to about nine
        // o'clock once summer time begins.
        const std::int64_t morning = now() + day;
        const bool sleeps = (today % 2 == 0) == sleepsFirst_;
        // Days 2 to 7 pick the entries 2, 3, 4, 0, 1 and 2 of the five.
        const Truth& open = truths[today % std::size(truths)];
        guest_.open(open.panel);
        if (sleeps) guest_.visit().game.world().pause(true);
        // Walks over the full hours until morning. This finds local midnights because the zones
        // used here are whole hours; one at half past would slip through.
        for (std::int64_t next = (now() / hour + 1) * hour; !sleeps && next < morning; next += hour) {
            // Stops at UTC midnight, or where the local date differs from that of a millisecond
            // before. For Paris that is 23:00 UTC in winter and 22:00 in summer.
            if (next % day != 0 && dateAt(next) == dateAt(next - 1)) continue;
            // Plays briefly on both sides of midnight and jumps over the rest, so the game meets
            // the change of date while it runs.
            goTo(next - second);
            guest_.play(0.5);
            goTo(next + second);
            guest_.play(4);
        }
        // The date changes before the world resumes, so a phone that slept wakes up straight into
        // the new day.
        goTo(morning);
        if (sleeps) guest_.visit().game.world().pause(false);
        if (restarts_) guest_.restart();
        guest_.play(3);
        settle();
        // After a restart the panel is no longer open, so there is nothing left to compare.
        if (restarts_) return;
        EXPECT_TRUE(isTrue(open, today)) << panelKinds()[open.panel].name << " stood open";
    }
    void lookAround(int today) {
        guest_.visit().phone.readyAds = {AdUnit::rewardedVideo};
        for (const Truth& truth : truths) {
            guest_.open(truth.panel);
            EXPECT_TRUE(isTrue(truth, today)) << panelKinds()[truth.panel].name;
        }
        // Opened again last, because takeAll() begins by tapping a button of this panel.
        guest_.open(UI_DoubleDenierPanel);
        const auto& weekend =
            AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(ActivityConstant::WEEKEND_ACTIVITY_TYPE);
        // Days since 1970 start on a Thursday, so adding 3 makes Monday 0. The first Thursday
        // gives 3, Saturday 5 and Sunday 6.
        EXPECT_EQ(weekend.isOn(), (now() / day + 3) % 7 >= 5) << "on the server's Saturday and Sunday";
        EXPECT_FALSE(DayLimit::Instance()->OverLimit) << "of yesterday's matches";
    }
    /// Takes what there is until the next day.
    void takeAll(int today) {
        guest_.tap("ExchangeItem1/SureButton");
        // Uses up the three eggs that the table of truths promises, one answer at a time; the five
        // videos below do the same for the free ads.
        for (int egg = 0; egg < 3; ++egg) {
            EggDraw{.boxId = ActivityConstant::TIME_EGG_BOX_ID, .openType = ActivityConstant::EGG_ACTIVITY_GOLD}.send();
            settle();
        }
        guest_.open(UI_SevenLoginActivity);
        guest_.tap("item_" + std::to_string(today) + "/button_ok");
        guest_.open(UI_FreeAd);
        for (int video = 0; video < 5; ++video) {
            guest_.tap("frame/play");
            for (const AdEvent::Kind event : {AdEvent::rewarded, AdEvent::closed})
                guest_.visit().phone.tell({AdUnit::rewardedVideo, event});
        }
        // Brings the player over the day's limit, which gives the next morning's check of
        // OverLimit its meaning.
        server_.setAccount(Guest::device, {{"match_coins", 500}});
        DayLimit::fetch();
        settle();
        EXPECT_TRUE(DayLimit::Instance()->OverLimit);
    }
    Json account() {
        // Sets the server's date as well, so that it is right before the guest first connects.
        server_.setDate(start());
        return {{"festival", {{"christmas", "rich"}}},
                {"eggs", {{"christmas", "rich"}}},
                {"weekly", Json::array({"weekend"})},
                {"gifts", {{"week", "new"}, {"christmas", "new"}}},
                {"profile", {{"gamedata", {{"coin", 5000}, {"diamond", 0}, {"skinList", "1"}}}}}};
    }
    // Eight in the morning by winter time: 07:00 UTC on Thursday for Paris, but 18:00 UTC on
    // Wednesday for Kiritimati. Summer time can be left out, as it begins later in the week.
    std::int64_t start() const { return thursday + 8 * hour - place_.zone * 60 * second; }

    // The order of these members is needed: last_ is computed from place_, and guest_ is built
    // from the server, the account and a clock that starts at last_.
    const Place place_;
    const bool restarts_, sleepsFirst_;
    std::int64_t last_ = start();
    const GameServer server_;
    Guest guest_{server_, account(), [this] { return std::make_unique<PlaceClock>(place_, last_); }};
};

TEST(WeekTest, TheLobbySyncsOnceASilentServerComesBack) {
    for (const int year : {2026, 2040}) {
        SCOPED_TRACE(year);
        const LearntPlayer player;
        const GameServer server;
        server.fault(10, "cut");
        Visit visit(player, &server, std::make_unique<SetClock>(year, 3, 1));
        ASSERT_TRUE(visit.untilSynced());
        EXPECT_EQ(AccountSync::Instance()->getUserSynchroizedType(), NoSynchronized);
        // In the second round this sets the phone back from 2040. A retry planned by the calendar
        // would then lie years ahead, so the limit of 40 seconds of game time shows that the game
        // doesn't wait for it.
        static_cast<SetClock&>(visit.game.clock()).set(2026, 3, 1);
        EXPECT_TRUE(
            visit.until([] { return AccountSync::Instance()->getUserSynchroizedType() == SynchronizedFinish; }));
        EXPECT_LT(visit.game.time(), 40);
    }
}

/// After an hour of trouble, the game asks by itself only every ten minutes.
TEST(WeekTest, WhoTapsForAGiftIsRegisteredAtOnceWhenTheServerIsBack) {
    const LearntPlayer player;
    const GameServer server;
    server.fault(10, "cut");
    Visit visit(player, &server);
    ASSERT_TRUE(visit.untilSynced());
    // An id of -1 stands for a player who isn't registered yet; the claim has to change that
    // within three seconds.
    ASSERT_EQ(profile().UserId(), -1);
    claim(NetConfig::HttpTaskType_Achievement_Prop, OfPlayer());
    visit.pass(3);
    EXPECT_NE(profile().UserId(), -1);
}

TEST(WeekTest, NotEverybodyAsksTheServerAtMidnight) {
    const LearntPlayer player;
    const GameServer server;
    server.setDate(SetClock(2026, 3, 1, 23, 59).unixMilliseconds());
    Visit visit(player, &server, std::make_unique<SetClock>(2026, 3, 1, 23, 59));
    ASSERT_TRUE(visit.untilAnswered());
    // Moves the clock at once, without playing the time between, then lets the game run for three
    // seconds. The result counts the requests since the start, not since the last call.
    const auto asked = [&](double later) {
        visit.game.clock().step(later);
        visit.pass(3);
        return server.asked(40);
    };
    // A minute after 23:59 the new day has begun, yet no second request may have gone out; five
    // minutes later it must have.
    EXPECT_EQ(asked(60), 1);
    EXPECT_EQ(asked(300), 2);
}

TEST(WeekTest, PhonesThatAreBehindDoNotAskInTheServersFirstSecondEither) {
    const LearntPlayer player;
    const GameServer server;
    auto clock = std::make_unique<SetClock>(2026, 3, 1, 23, 59);
    // The visit takes over the clock, so this reference is the way to keep moving it.
    SetClock& phone = *clock;
    // Puts the server half a minute ahead of the phone. It has to be called again after the
    // phone's clock jumps, to keep that distance.
    const auto tellServer = [&] { server.setDate(phone.unixMilliseconds() + 30'000); };
    tellServer();
    Visit visit(player, &server, std::move(clock));
    ASSERT_TRUE(visit.untilAnswered());
    phone.step(35);
    tellServer();
    visit.pass(12);  // the phone says 23:59:50, and any answer that the server has a new day
    EXPECT_EQ(server.asked(40), 1);
}

TEST(WeekTest, WhoTouchesTheGameJustAfterMidnightSeesTheNewDay) {
    const GameServer server;
    const auto eve = [] { return std::make_unique<SetClock>(2026, 3, 1, 23, 59); };
    server.setDate(eve()->unixMilliseconds());
    Guest guest(server, {{"gifts", {{"week", "new"}}}}, eve);
    guest.play(2);
    UIManager::goHome();  // the gifts of the first day have opened by themselves
    SetClock& clock = static_cast<SetClock&>(guest.visit().game.clock());
    clock.set(2026, 3, 2, 0, 0);
    server.setDate(clock.unixMilliseconds());
    guest.play(2);
    EXPECT_EQ(server.asked(40), 1) << "not everybody asks at once";
    // The player's tap is what sends the second request, without waiting for the moment the game
    // would have chosen by itself.
    guest.tap("row/gifts");
    guest.play(1);
    EXPECT_TRUE(isSaid("Day 2"));
    EXPECT_EQ(server.asked(40), 2);
}

/// The question is sent before midnight, and the answer comes after it.
TEST(WeekTest, AnAnswerOfYesterdayTakesNothingFromToday) {
    const GameServer server;
    const auto eve = [] { return std::make_unique<SetClock>(2026, 3, 1, 23, 59); };
    server.setDate(eve()->unixMilliseconds());
    Guest guest(server, {{"match_coins", 500}}, eve);
    SetClock& clock = static_cast<SetClock&>(guest.visit().game.clock());
    guest.visit().phone.readyAds = {AdUnit::rewardedVideo};
    guest.open(UI_FreeAd);
    guest.tap("frame/play");
    server.fault(61, "held");
    DayLimit::fetch();
    guest.wait(0.1);
    clock.set(2026, 3, 2, 0, 0);
    // Gives the game a little over a second to notice the new day while yesterday's answer is
    // still held.
    guest.wait(1.1);
    server.release(61);
    for (const AdEvent::Kind event : {AdEvent::rewarded, AdEvent::closed})
        guest.visit().phone.tell({AdUnit::rewardedVideo, event});
    ASSERT_TRUE(guest.visit().untilAnswered());
    // The video begun yesterday still pays its coins, but it must not count among today's five,
    // nor may the old answer set today's limit.
    EXPECT_EQ(profile().CoinNum(), 100);
    EXPECT_TRUE(isSaid("5 left today"));
    EXPECT_FALSE(DayLimit::Instance()->OverLimit);
}

TEST(WeekTest, TheLobbyOffersCoinsForAVideoUntilTheDayPaysNoMore) {
    const GameServer server;
    const auto eve = [] { return std::make_unique<SetClock>(2026, 3, 1, 23, 59); };
    server.setDate(eve()->unixMilliseconds());
    Guest guest(server, Json::object(), eve);
    guest.visit().phone.readyAds = {AdUnit::rewardedVideo};
    for (const int left : {1, 0}) {
        AdsManager::Instance()->setCurVideoNum(left);
        guest.wait(1.1);
        EXPECT_EQ(findWidget("home_gold/video") != nullptr, left > 0) << left;
    }
    // Nobody raises the count here: the change of date on the phone alone has to bring the offer
    // back.
    static_cast<SetClock&>(guest.visit().game.clock()).set(2026, 3, 2, 0, 0);
    guest.wait(2.1);
    EXPECT_TRUE(findWidget("home_gold/video")) << "the next day";
}

TEST(WeekTest, EachMorningBringsWhatIsDueWhereverThePlayerLives) {
    // 01:00 UTC on Sunday, 29 March 2026, which is the fourth of the seven days.
    constexpr std::int64_t summer = 20541 * day + hour;
    const Place places[]{{"Pago Pago", -11 * 60}, {"Kiritimati", 14 * 60}, {"Paris", 60, summer}};
    bool sleepsFirst = false;
    for (const Place& place : places) {
        // Alternates between places, so Kiritimati sleeps on the nights when the other two stay
        // awake.
        sleepsFirst = !sleepsFirst;
        const Json open = Week(place, false, sleepsFirst).live();
        // Both weeks share the place and the nights of sleep, so a difference could come just from
        // keeping the game open.
        if (place.name == "Paris")
            EXPECT_EQ(open, Week(place, true, sleepsFirst).live()) << "started anew each morning";
    }
}

}  // namespace

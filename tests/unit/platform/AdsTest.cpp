/*
 * Follows advertisements on a scripted phone: consent, reward videos, repeated loads, the interval
 * between full-screen ads and the daily counters. Advertisements talks to the phone's ads, while
 * AdsManager decides when one is due. A test sends ad events to the phone, lets game time pass and
 * compares the calls that phone.take() hands out and forgets. Creating AdsManager already starts
 * the ads, so settings and earlier refusals have to be in place before its first Instance(). The
 * last test needs no phone and asks a local server whether the consent rules apply.
 */
#include <fstream>

#include "game/arena/GuideManager.h"
#include "game/data/UserDataManager.h"
#include "game/platform/AdsManager.h"
#include "game/platform/consent/Advertisements.h"
#include "game/platform/consent/EEAChecker.h"
#include "tests/server/GameServer.h"
#include "tests/unit/platform/Phone.h"

struct AdsTest : Phone {
    const Lines shown{"ad show interstitial DefaultInterstitial"};
    Advertisements& ads() { return *Advertisements::Instance(); }
    void interstitial(AdEvent::Kind kind) { phone.tell({AdUnit::interstitial, kind}); }
    void video(AdEvent::Kind kind) { phone.tell({AdUnit::rewardedVideo, kind}); }
};

TEST_F(AdsTest, ConsentIsAssumedUntilThePlayerRefuses) {
    // The key must be written before Instance(), which passes it to all three kinds of ad in its
    // decoded form.
    settings("ad key = YWJjZDEyMzQ=\n");
    AdsManager::Instance();
    EXPECT_EQ(store.getInt("UserConsent"), Accept);
    EXPECT_EQ(phone.take(), (Lines{"native InsertScreenAdShowInformed true", "ad start banner abcd1234",
                                   "ad start interstitial abcd1234", "ad load", "ad start video abcd1234"}));
    ads().SetUserConsent(false);
    EXPECT_EQ(store.getInt("UserConsent"), Deny);
    EXPECT_EQ(phone.take(), Lines{"ad consent false"});
}

TEST_F(AdsTest, ARefusalIsPassedOnAtEachStart) {
    ads().SetUserConsent(false);
    ads().SetCCPAConsent(false);
    // Before the ads have started a choice is only stored, and the phone hears nothing of it.
    EXPECT_EQ(phone.take(), Lines{});
    AdsManager::Instance();
    EXPECT_EQ(store.getInt("UserConsent"), Deny);
    const Lines calls = phone.take();
    ASSERT_GE(calls.size(), 2u);
    // Both refusals come before any other call, so no ad is started ahead of them. The size check
    // above keeps the iterator inside the list.
    EXPECT_EQ(Lines(calls.begin(), calls.begin() + 2), (Lines{"ad consent false", "ad data do_not_sell false"}));
    EXPECT_TRUE(std::ranges::none_of(calls, [](const std::string& call) { return call.starts_with("native"); }));
    // Once the ads run, a choice is passed on at once, even if it repeats the stored one.
    ads().SetCCPAConsent(false);
    EXPECT_EQ(phone.take(), Lines{"ad data do_not_sell false"});
}

TEST_F(AdsTest, AVideoReportsOnceWhetherTheRewardWasEarned) {
    std::string told;
    const auto watch = [&] { ads().ShowRewardedVideo([&](bool earned) { told += earned ? "yes " : "no "; }); };
    ads().Initialize();
    ads().Initialize();  // both the boot scene and the ad policy call this
    phone.take();
    // No video is ready, so none is shown. This callback is not called later either: the first
    // word in told belongs to the next video.
    watch();
    EXPECT_EQ(phone.take(), Lines{});

    phone.readyAds = {AdUnit::rewardedVideo};
    watch();
    EXPECT_EQ(phone.take(), Lines{"ad show video DefaultRewardedVideo"});
    // The reward is only noted here, and the report comes with the closing. The second closing has
    // no video left to report.
    video(AdEvent::rewarded);
    video(AdEvent::closed);
    video(AdEvent::closed);
    watch();
    video(AdEvent::closed);
    EXPECT_EQ(told, "yes no ");
    watch();
    video(AdEvent::closed);
    video(AdEvent::rewarded);  // comes too late, and counts for the next video
    watch();
    video(AdEvent::closed);
    // The third video closed without a reward, hence the second "no". The late reward was kept and
    // turned the fourth into "yes".
    EXPECT_EQ(told, "yes no no yes ");
}

TEST_F(AdsTest, FailedLoadsAreTriedAgainTenTimes) {
    ads().Initialize();
    phone.take();
    // A failed load is repeated after 30 seconds: nothing at 29.9, one load by 30.1. Failures 0 to
    // 9 are each followed by a load, the eleventh is not.
    for (int i = 0; i < 11; ++i) {
        interstitial(AdEvent::loadFailed);
        wait(29.9);
        EXPECT_EQ(phone.take(), Lines{});
        wait(0.2);
        EXPECT_EQ(phone.take(), i < 10 ? Lines{"ad load"} : Lines{}) << i;
    }
    // An ad that was shown clears the count of failures, so the next failure is followed by a load
    // again.
    interstitial(AdEvent::shown);
    interstitial(AdEvent::loadFailed);
    wait(30.1);
    EXPECT_EQ(phone.take(), Lines{"ad load"});
}

TEST_F(AdsTest, FullScreenAdsKeepAMinimumInterval) {
    UserDataManager::Instance()->setIsFirstGame();
    AdsManager& policy = *AdsManager::Instance();
    phone.readyAds = {AdUnit::interstitial};
    const auto matchEnds = [&] {
        // Calls made while time passed are dropped first, so the result holds only what the end of
        // the match caused.
        phone.take();
        policy.endGameAndCheckInsert(1);
        return phone.take();
    };
    // The interval is 30 seconds and also runs from the creation of the policy: nothing at 29, an
    // ad at 31. After an ad it runs from the closing, not the showing. The next match ends 45
    // seconds after the showing but only 25 after the closing, so it stays quiet; 6 seconds later
    // an ad is due.
    wait(29);
    EXPECT_EQ(matchEnds(), Lines{});
    wait(2);
    EXPECT_EQ(matchEnds(), shown);
    wait(20);
    interstitial(AdEvent::closed);
    wait(25);
    EXPECT_EQ(matchEnds(), Lines{});
    wait(6);
    EXPECT_EQ(matchEnds(), shown);

    interstitial(AdEvent::closed);
    wait(31);
    // The interval has passed, yet the match end shows nothing at this step of the guide. The
    // direct ShowInterstitial() below succeeds, so neither the interval nor a missing ad was the
    // cause.
    GuideManager::Instance()->guideStep = StepThird;
    policy.gameStart();
    EXPECT_EQ(matchEnds(), Lines{});
    EXPECT_NE(policy.startGameTime, 0);
    policy.ShowInterstitial();
    EXPECT_EQ(phone.take(), shown);
}

TEST_F(AdsTest, ANewDayResetsTheCounters) {
    AdsManager& policy = *AdsManager::Instance();
    store.setInt("LoginVideoCount", 2);
    // Days are stored as year, month and day in one number. 20260301 is the phone's current day,
    // so the 2 is kept; on 20260302 the count returns to 5. 20260201 is smaller than the stored
    // day and leaves the 1 alone.
    store.setInt("FistActivateDate", 20260301);
    policy.initData();
    EXPECT_EQ(policy.curVideoNum(), 2);
    clock.set(2026, 3, 2);
    policy.initData();
    EXPECT_EQ(policy.curVideoNum(), 5);
    EXPECT_EQ(store.getInt("LoginVideoCount"), 5);
    EXPECT_EQ(store.getInt("insertScreenValidNum_AD"), 99999);
    policy.setCurVideoNum(1);
    clock.set(2026, 2, 1);  // a clock that was set back does not begin a new day
    policy.initData();
    EXPECT_EQ(policy.curVideoNum(), 1);
}

TEST(EEACheckerTest, TheRulesApplyUnlessTheAnswerIsAClearNo) {
    const GameServer server;
    const Folder folder;
    std::ofstream(folder / "settings.txt") << "consent query = " << server.http() << "/vendors.json\n";
    // The case without a file has to come first, because a file once set stays on the server for
    // the later cases.
    const std::pair<std::optional<std::string>, bool> answers[]{
        {std::nullopt, true},  // no such file
        {R"({"vendors":[]})", true},
        {R"({"is_request_in_eea_or_unknown":)", true},
        {R"({"is_request_in_eea_or_unknown":true})", true},
        {R"({"is_request_in_eea_or_unknown":  false,"vendors":[]})", false}};
    for (const auto& [text, isThere] : answers) {
        if (text) server.setFile("/vendors.json", *text);
        // A new game has no remembered answer, so every case asks the server again.
        Game game;
        game.provide(std::make_unique<Files>(folder.path()));
        EXPECT_EQ(EEAChecker::IsGDPRApplicable(), isThere) << text.value_or("no file");
        // The new text is no clear "no". In the last case a second request would therefore turn
        // false into true, which shows that the first answer is kept.
        server.setFile("/vendors.json", "asked twice");
        EXPECT_EQ(EEAChecker::IsGDPRApplicable(), isThere);
    }
}

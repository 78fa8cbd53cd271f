/*
 * Drives small helpers of a running game on a simulated phone: headings, teams, the log file,
 * remembered videos, sound effects and the daily level report. The tests call singletons and
 * static helpers, then look at what a getter returns, what a stored file holds or what the phone
 * heard. The fixture supplies the clock, so time stamps in the log can be compared exactly. Order
 * matters within a test, because the singletons keep their state from one call to the next.
 */
#include "engine/device/AudioSource.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/core/TimeHelper.h"
#include "game/core/Utils.h"
#include "game/core/sound/AudioManager.h"
#include "game/core/sound/SoundManager.h"
#include "game/hero/Friends.h"
#include "game/hero/PlayerEvent.h"
#include "game/net/TempNetData.h"
#include "game/net/battle/Sides.h"
#include "tests/unit/platform/Phone.h"

struct UtilsTest : Phone {};

// Degrees grow counterclockwise from the positive y axis: (-1, 1) gives 45, (0, -1) gives 180 and
// (1, 0) gives 270. Straight up is 360 instead of 0 and left is 450 instead of 90, so callers must
// not expect a value below 360.
TEST_F(UtilsTest, HeadingsFollowTheServersConvention) {
    struct Case {
        float x, y, heading;
    };
    for (const auto& [x, y, heading] :
         {Case{0, 1, 360}, Case{1, 0, 270}, Case{0, -1, 180}, Case{-1, 1, 45}, Case{-1, 0, 450}})
        EXPECT_NEAR(Utils::getAngle(x, y), heading, 0.001f);
}

TEST_F(UtilsTest, TellsFriendFromFoe) {
    TempNetData::Instance()->entityId = 3;
    play(e5V5Limited);
    // The answer is relative to the player's own entity: 4 is on the side of 3, and 6 on the side
    // of 8.
    EXPECT_TRUE(Utils::isBlue(4));
    EXPECT_FALSE(Utils::isBlue(7));
    TempNetData::Instance()->entityId = 8;
    EXPECT_TRUE(Utils::isBlue(6));
    EXPECT_FALSE(Utils::isBlue(11));

    Object &own = game.world().addObject("own"), &other = game.world().addObject("other");
    own.add<PlayerEvent>();
    other.add<PlayerEvent>().playerType = eEnemy;
    other.get<PlayerEvent>()->eid = 6;
    EXPECT_FALSE(Utils::isMyTeam(&own, &other)) << "offline everybody fights everybody";
    // A missing second object counts as the own team, even offline, while an object is not its own
    // team mate.
    EXPECT_TRUE(Utils::isMyTeam(&own, nullptr));
    // The own entity is still 8 from above, so 6 is a mate and 2 is not.
    MatchPlan::set({.mode = e5V5Limited, .isOnline = true});
    EXPECT_TRUE(Utils::isMyTeam(&own, &other));
    EXPECT_FALSE(Utils::isMyTeam(&own, &own));
    other.get<PlayerEvent>()->eid = 2;
    EXPECT_FALSE(Utils::isMyTeam(&own, &other));
}

TEST_F(UtilsTest, TheLogStartsOverWhenItGetsTooLong) {
    Files& files = game.part<Files>();
    // This is 5 * 1024 * 1024 bytes, exactly the limit. The first line is still appended; the next
    // call finds the file longer than that and begins a new one.
    files.replace("log.txt", std::string(5'242'880, '.'));
    Utils::saveLog("first");
    EXPECT_GT(files.length("log.txt"), 5'242'880u);
    Utils::saveLog("second");
    // The date and time take 16 characters and the separator 3, hence 19.
    EXPECT_EQ(files.read("log.txt")->substr(0, 19), "2026-03-01 12:00 : ");
    EXPECT_TRUE(files.read("log.txt")->ends_with(" second\n"));
}

/// Players send it to strangers who promise help, and the whole number would give those the account.
TEST_F(UtilsTest, TheLogHoldsHalfOfTheDevicesNumber) {
    phone.id = "0123456789abcdef";
    phone.model = "Galaxy_A 51";
    Utils::saveLog("gold: 5");
    EXPECT_EQ(game.part<Files>().read("log.txt"), "2026-03-01 12:00 : 01234567 01234567_Galaxy_A51 gold: 5\n");
}

TEST_F(UtilsTest, RemembersTheLastSixVideos) {
    NativeDataManager::Instance()->saveSixVedioUtctime("1#2#3#4#5#6");
    EXPECT_EQ(TimeHelper::getVedioTime("7"), "2#3#4#5#6#7");
    NativeDataManager::Instance()->saveSixVedioUtctime("1#2");
    EXPECT_EQ(TimeHelper::getVedioTime("3"), "1#2#3");
}

TEST_F(UtilsTest, EffectsAreHeardNearThePlayer) {
    Object &own = game.world().addObject("own"), &other = game.world().addObject("other");
    own.add<PlayerEvent>();
    other.add<PlayerEvent>().playerType = eAI;
    GameValues::Instance()->player = own;
    AudioManager& audio = *AudioManager::Instance();

    audio.playSound("exp"_sound, &own, 0.5f);
    // Volume falls with distance: 10 units away 0.5 becomes 0.25, and at 10.01 nothing is heard.
    // The unknown sound adds no entry either, so two are left.
    other.transform().setPosition({10, 0, 0});
    audio.playSound("exp"_sound, &other, 0.5f);
    audio.playSound("missing"_sound, &own, 0.5f);
    other.transform().setPosition({10.01f, 0, 0});
    audio.playSound("exp"_sound, &other, 0.5f);
    ASSERT_EQ(phone.heard.size(), 2u);
    EXPECT_FLOAT_EQ(phone.heard[0].volume, 0.5f);
    EXPECT_FLOAT_EQ(phone.heard[1].volume, 0.25f);

    other.transform().setPosition({20, 0, 0});
    audio.playSound("exp"_sound, &other.addChild("a shot that circles around it"), 0.5f);
    EXPECT_EQ(phone.heard.size(), 2u) << "it is as far away";

    SoundManager::Instance()->changeSound();
    audio.playSound("exp"_sound, &own, 0.5f);
    audio.playButton();
    EXPECT_EQ(phone.heard.size(), 2u);
    wait(0.6);
    EXPECT_FALSE(game.world().find("exp"));
}

TEST_F(UtilsTest, ReportsTheBestLevelOfATestDayOnce) {
    NativeDataManager& saved = *NativeDataManager::Instance();
    saved.setABTestDate();
    EXPECT_FALSE(saved.getCanUploadABTest());
    clock.set(2017, 4, 10);
    saved.setABTestDate();
    EXPECT_TRUE(saved.getCanUploadABTest());
    clock.set(2017, 4, 11);
    // The report names 5: the later 3 does not lower it, and 26 is not taken over. It also carries
    // 10 April, the date stored by setABTestDate, and can be fetched once.
    for (int level : {5, 3, 26}) saved.setABTestOneDayMaxLevel(level);
    EXPECT_EQ(saved.getABTestOneDayMaxLevel(), "") << "the day is not over";
    clock.set(2017, 4, 12);
    EXPECT_TRUE(saved.getABTestOneDayMaxLevel().ends_with("_20170410:2:5"));
    EXPECT_EQ(saved.getABTestOneDayMaxLevel(), "");
    const int group = saved.getABTest();
    EXPECT_TRUE(group == 1 || group == 2);
    EXPECT_EQ(saved.getABTest(), group);
}

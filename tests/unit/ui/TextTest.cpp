/*
 * Checks how values and time spans are put into text patterns, and that a countdown on a label
 * keeps up with a clock that jumps.
 */
#include "engine/widget/Label.h"
#include "game/core/text/Fill.h"
#include "game/ui/CountDown.h"
#include "tests/unit/platform/Phone.h"

TEST(FillTest, ValuesReplaceTheirPlaceholders) {
    EXPECT_EQ(filled("{1}{0}で{2}を購入しますか？", 120, std::string("コイン"), "狐"), "コイン120で狐を購入しますか？");
    const FaultCatcher faults;
    EXPECT_EQ(filled("{0} of {1}", 3), "{0} of {1}");
    EXPECT_NE(faults.all(), "");
}

TEST(FillTest, TimeSpansFollowTheirPattern) {
    // 86400 + 3600 + 60 + 1. {H} counts the hours of the whole span, 25, while {h} after {d} has
    // just the one left over.
    constexpr std::int64_t dayHourMinuteSecond = 90061;
    EXPECT_EQ(timeText(dayHourMinuteSecond, "{H:02}h:{m:02}m:{s:02}s"), "25h:01m:01s");
    EXPECT_EQ(timeText(dayHourMinuteSecond, "{d:02}d{h:02}h:{m:02}m:{s:02}s"), "01d01h:01m:01s");
    EXPECT_EQ(timeText(6000, "{M:02}:{s:02}"), "100:00");
    EXPECT_EQ(timeText(-3700, "{h}h:{m}m:{s}s"), "-1h:-1m:-40s");
}

struct CountDownTest : Phone {};

TEST_F(CountDownTest, FollowsTheClock) {
    Object& object = game.world().addObject("clock");
    Label& label = object.add<Label>();
    CountDown& countDown = object.add<CountDown>();
    int ended = 0;
    countDown.over.add(countDown, [&ended] { ++ended; });
    // Seconds are rounded up: 62.5 shows as 1:03, and the 61.98 left after the first wait as 1:02.
    countDown.start(62.5);
    EXPECT_EQ(label.text(), "1:03");
    wait(0.52);
    EXPECT_EQ(label.text(), "1:02");
    clock.set(2026, 3, 1, 12, 1);  // the phone was asleep
    wait(1.1);
    EXPECT_EQ(label.text(), "0:02");
    clock.set(2020, 1, 1);  // the player sets it back
    wait(3.1);
    EXPECT_EQ(label.text(), "0:00");
    EXPECT_EQ(ended, 1);
}

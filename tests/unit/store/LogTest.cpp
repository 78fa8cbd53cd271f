/*
 * Checks which lines reach the listeners of a Log before and after it is turned on, and that one
 * listener may remove another during delivery.
 */
#include "engine/base/Log.h"

#include <gtest/gtest.h>

TEST(Log, ListenersAlwaysGetErrorsAndOtherLinesOnlyWhenItIsOn) {
    Log log;
    std::string heard;
    const auto hear = [&heard](Log::Level, std::string_view line) { heard += line; };
    const int first = log.listen(hear);
    log.info("a");
    log.error("b");  // errors always pass
    log.turnOn(true);
    log.info("c");
    log.warning("d");
    EXPECT_EQ(heard, "bcd");

    int second = 0;
    log.forget(first);
    log.listen([&](Log::Level, std::string_view line) {
        heard += line;
        // Removes the next listener while e is being handed out, so e is heard once.
        log.forget(second);
    });
    second = log.listen(hear);
    log.info("e");
    EXPECT_EQ(heard, "bcde");
}

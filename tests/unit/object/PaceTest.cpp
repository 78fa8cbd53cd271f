/*
 * Feeds a Pace with picture durations and checks the game steps it returns: sixty a second at
 * every listed rate, one per picture at an uneven sixty, and even movement on faster displays.
 */
#include "engine/object/Pace.h"

#include <gtest/gtest.h>

TEST(PaceTest, SixtyStepsASecondOnEveryDisplay) {
    for (const double rate : {24.0, 30.0, 50.0, 59.94, 60.0, 70.0, 72.0, 75.0, 90.0, 144.0, 240.0}) {
        Pace pace;
        int steps = 0;
        // 60 * rate pictures of 1 / rate seconds last one minute, hence 3600 steps.
        for (int picture = 0; picture < 60 * rate; ++picture) steps += pace.stepsAfter(1 / rate);
        EXPECT_NEAR(steps, 3600, 2) << rate;
    }
}

TEST(PaceTest, OneStepPerFrameThoughFramesComeUnevenly) {
    Pace pace;
    for (int picture = 0; picture < 1000; ++picture) {
        const double late = picture % 2 ? 0.002 : -0.002;
        EXPECT_EQ(pace.stepsAfter(1.0 / 60 + late), 1);
    }
    EXPECT_LE(pace.stepsAfter(10), 15);
}

/// Which moment of the game the next picture shows, in steps.
static double shown(Pace& pace, int& steps, double seconds) {
    steps += pace.stepsAfter(seconds);
    return steps - static_cast<double>(pace.back());
}

TEST(PaceTest, FastDisplaysShowEvenMovementThoughTheGameWakesUnevenlyOrHalts) {
    for (const double rate : {75.0, 90.0, 120.0, 144.0}) {
        Pace pace;
        int steps = 0;
        double last = 0;
        for (int picture = 0; picture < 600; ++picture) {
            const double late = picture % 2 ? 0.0005 : -0.0005;
            const double now = shown(pace, steps, picture == 300 ? 0.1 : 1 / rate + late);
            // The first pictures may settle, and picture 300 is the halt itself. At 120 Hz each
            // picture should advance half a step, and 0.5 * 120 / 60 is 1.
            if (picture > 200 && picture != 300)
                EXPECT_NEAR((now - last) * rate / 60, 1, 0.05) << rate << " " << picture;
            last = now;
        }
    }
}

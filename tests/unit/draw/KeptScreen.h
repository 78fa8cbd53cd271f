#pragma once
#include <gtest/gtest.h>

#include "engine/device/Screen.h"

/// For tests that open a screen. Another one stays open until the program ends: on some machines the graphics driver
/// loses a little memory when it is unloaded, which would be reported as ours.
struct KeptScreen : testing::Test {
    static void SetUpTestSuite() {
        std::string why;
        static const Screen* const kept = Screen::open(Screen::Kind::offscreen, {16, 16}, "kept", why).release();
        ASSERT_TRUE(kept) << why;
    }
};

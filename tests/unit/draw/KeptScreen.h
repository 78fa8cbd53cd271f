#pragma once
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/device/Screen.h"

/// For tests that open a screen. Another one stays open until the program ends, and shaders are not kept on the disk:
/// on some machines the graphics driver loses a little memory when it is unloaded, or when it makes its folder for
/// shaders, which would be reported as ours.
struct KeptScreen : testing::Test {
    static void SetUpTestSuite() {
        setenv("MESA_SHADER_CACHE_DISABLE", "true", 1);
        std::string why;
        static const Screen* const kept = Screen::open(Screen::Kind::offscreen, {16, 16}, "kept", why).release();
        ASSERT_TRUE(kept) << why;
    }
};

/*
 * Checks the small helpers of the network code, each on plain values: cleaning typed names,
 * unwrapping JSON that came inside a text, the direction of a target and the heroes missing from a
 * later list.
 */
#include "game/net/NetUtil.h"

#include <gtest/gtest.h>

#include "engine/object/Game.h"
#include "game/core/text/Record.h"
#include "game/net/battle/HerosList.h"

TEST(NetUtil, CleansTypedNames) {
    // A backslash followed by n goes as a pair, while the one in a\b stays. Letters beyond ASCII
    // are kept, emoji and the wide space U+3000 are not.
    const std::pair<std::string_view, std::string_view> names[] = {
        {"  Bob\\n_7!", "Bob7"},
        {"{}()[] <>\"'", ""},
        {"a\\b", "a\\b"},
        {"\u3000 Jürgen 王 \t", "Jürgen王"},
        {"\U0001F600Zoë\U0001F600", "Zoë"},
        {"", ""},
    };
    for (const auto& [typed, clean] : names) EXPECT_EQ(NetUtil::replaceSpecialString(typed), clean) << typed;
}

TEST(NetUtil, UnwrapsObjectsThatCameAsTexts) {
    EXPECT_EQ(NetUtil::replaceString(R"({"message":"say \"{hi}\"","data":"{\"name\":\"Bo\",\"id\":7}"})"),
              R"({"message":"say \"{hi}\"","data":{"name":"Bo","id":7}})");
    // This message would parse as an object and still stays a text. What is no JSON comes back
    // unchanged.
    for (const char* plain : {R"({"message":"{\"a\":1}","data":"hello"})", "no JSON"})
        EXPECT_EQ(NetUtil::replaceString(plain), plain);
    EXPECT_EQ(NetUtil::replaceStringSingle("['{1}']"), "[{1}]");
}

TEST(NetUtil, FindsTheDirectionOfATarget) {
    const Game game;
    struct Case {
        vec3 target;
        float angle;
        int dir;
    };
    // The angles are not brought below 360: a target at -x gives 450, a full turn more than 90,
    // while the diagonal next to it gives 45.
    for (const auto& [target, angle, dir] : {Case{{0, 0, 1}, 360, 0},
                                             {{1, 0, 0}, 270, 2},
                                             {{0, 0, -1}, 180, 1},
                                             {{-1, 0, 0}, 450, 0},
                                             {{-1, 0, 1}, 45, 3}}) {
        EXPECT_NEAR(NetUtil::getTargetAngle({0, 0, 0}, target), angle, 1e-3f);
        EXPECT_EQ(NetUtil::getDir({0, 0, 0}, target), dir);
    }
}

TEST(NetUtil, FindsHeroesThatAreGone) {
    HerosList before, after;
    before.heros = {{1, {}}, {2, {}}, {3, {}}};
    after.heros = {{2, {}}, {4, {}}};
    // Hero 4 is new and does not count.
    EXPECT_EQ(NetUtil::getDeathHeros(before, after), (std::vector<std::int64_t>{1, 3}));
}

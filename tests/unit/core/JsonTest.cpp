/*
 * Pins down the JSON that the game writes and the JSON that it accepts. Writing goes through
 * `JsonObject`, which escapes everything beyond plain ASCII; checking goes through `JsonCheck`,
 * which is more lenient than the standard and can tell the place of a fault.
 */
#include <gtest/gtest.h>

#include "game/core/text/JsonCheck.h"
#include "game/core/text/JsonObject.h"

TEST(JsonObjectTest, WritesWhatServersExpect) {
    JsonObject request;
    request.encode("name", "Zoë \"&#\"\n狐\x7f")
        .encode("id", 7)
        .encode("big", std::int64_t{1} << 40)
        .encode("on", true);
    // A repeated key keeps its place and takes the new value, and a list is written as a string
    // that holds JSON.
    request.encode("id", 8).encode("list", std::vector<int>{1, 2});
    EXPECT_EQ(request.getJsonString(),
              R"({"name":"Zo\u00EB \"&#\"\n\u72D0\u007F","id":8,"big":1099511627776,"on":true,"list":"[1,2]"})");
    Json inner = {{"a", 1}};
    JsonObject(&inner).encode("b", 2);
    EXPECT_EQ(textOf(inner), R"({"a":1,"b":2})");
    // Without a Json to write to, `encode` does nothing but can still be chained.
    EXPECT_EQ(JsonObject(nullptr).encode("a", 1).getJsonString(), "");
    // The backslash is ordinary text and gets escaped itself, while the byte 0xFF, which is not
    // valid UTF-8, becomes U+FFFD.
    EXPECT_EQ(textOf("\\u00e4\xff"), R"("\\u00e4\uFFFD")");
}

TEST(JsonCheckTest, AcceptsWhatServersSend) {
    for (const char* text :
         {"{}", "[]", R"({"a":1,"b":"x"})", "{'a':'x'}", "{a:1}", R"({"a":1,})", R"({"a":tr ue})", R"({"a"})",
          R"({"a":})", R"([{"a":1},{"b":2}])", R"({"a":[1,2],"b":3})", R"({"a":"x\"y"})", R"({"a":1} )",
          R"({"code":0,"data":{"list":[{"id":1},{"id":2}]},"message":""})", R"({"a":[{"id":1},null]})", "[[1,2],[3]]"})
        EXPECT_TRUE(JsonCheck::IsJson(text)) << text;
}

TEST(JsonCheckTest, ReportsWhereTheFaultIs) {
    // Places count from 0, and a text that ends too early reports 0. A missing comma shows only at
    // the next colon: 10, not 7. This overload refuses "[[1,2],[3]]", which the one without a
    // place accepts.
    const std::pair<const char*, std::size_t> cases[] = {{"{a1:1}", 2},
                                                         {"[1,]", 3},
                                                         {"[[1,2],[3]]", 6},
                                                         {"[[]]", 3},
                                                         {R"({"a":1}x)", 7},
                                                         {R"({"a":1}})", 7},
                                                         {"{{}", 1},
                                                         {"{,}", 1},
                                                         {"[,1]", 1},
                                                         {R"({"a"::1})", 5},
                                                         {R"({"a":1 "b":2})", 10},
                                                         {"abc", 0},
                                                         {"", 0},
                                                         {"{", 0},
                                                         {R"({"a":1)", 0},
                                                         {R"({"a":{"b":1)", 0},
                                                         {R"({"a":[1,2)", 0}};
    for (const auto& [text, place] : cases) {
        // No case expects 99, so even a 0 must have been written by the check.
        std::size_t found = 99;
        EXPECT_FALSE(JsonCheck::IsJson(text, found)) << text;
        EXPECT_EQ(found, place) << text;
    }
}

TEST(JsonCheckTest, SurvivesAnyDepth) {
    // Deep enough to exhaust the stack of a checker that calls itself for each level. Both texts
    // are balanced and still have to be refused.
    constexpr int depth = 100'000;
    std::string deep;
    for (int i = 0; i < depth; ++i) deep += R"({"a":)";
    EXPECT_FALSE(JsonCheck::IsJson(deep + "1" + std::string(depth, '}')));
    EXPECT_FALSE(JsonCheck::IsJson(R"({"a":)" + std::string(depth, '[') + std::string(depth, ']') + "}"));
}

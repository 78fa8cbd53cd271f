/*
 * Checks how structs become JSON and how replies are read back into them. WIRE names the fields of
 * a struct; encode writes them, decode reads a whole value or gives nothing, and Answer reads the
 * envelope of code, message and data around a payload. Fields that a reply lacks keep their
 * defaults, a value of the wrong type makes the whole read fail, and readWhatFits is the lenient
 * way that reports such fields instead.
 */
#include <gtest/gtest.h>

#include "game/activities/AllActivityVarSystem.h"
#include "game/activities/SevenLogin.h"
#include "game/data/live/DiamondVideos.h"
#include "game/net/ReportServer.h"
#include "game/team/RecentMates.h"

using record::decode;
using record::encode;

TEST(Record, TravelsUnderTheNamesOfItsFields) {
    struct Device {
        int userId = -1;
        std::string deviceId;
        int idType = 0;
        // The order given here is the order in the text, and fields left at their defaults are
        // written too.
        WIRE(userId, deviceId, idType)
    };
    EXPECT_EQ(encode(Device{.userId = 5}), R"({"userId":5,"deviceId":"","idType":0})");

    const std::vector<NewActivityDataScoond> list{{1, -2}, {3, 4}};
    EXPECT_EQ(encode(list), R"([{"activityId":1,"score":-2},{"activityId":3,"score":4}])");
    EXPECT_EQ(encode(WebSocketDelayData{"a\"\\\n", 1'700'000'000'000, 0.123, 60, 200}),
              R"({"net":"a\"\\\n","time":1700000000000,"delay":0.123,"fps":60,"state":200})");
}

TEST(Record, ReadsWhatItDeclaresAndKeepsDefaults) {
    // Valid JSON is not enough for success: without a code the answer counts as failed and holds
    // no data.
    const Answer<VedioData> empty(std::string_view("{}"));
    EXPECT_FALSE(empty);
    EXPECT_FALSE(empty.data);

    // Unknown members are skipped, a null message is accepted and the absent adDiamondNum stays 0.
    // The time in milliseconds needs 64 bits.
    const Answer<VedioData> full(
        std::string_view(R"({"code":0,"other":[1],"message":null,"data":{"a_times":3,"utc":1700000000000}})"));
    ASSERT_TRUE(full);
    EXPECT_EQ(full->a_times, 3);
    EXPECT_EQ(full->adDiamondNum, 0);
    EXPECT_EQ(full->utc, 1'700'000'000'000);

    // An empty list is not the same as no list.
    EXPECT_FALSE(decode<NewyncActivityData>("{}")->activityList);
    EXPECT_TRUE(decode<NewyncActivityData>(R"({"activityList":[]})")->activityList);
}

TEST(Record, ReadsObjectsInsideTextsAndSkipsNulls) {
    struct Room {
        int id = 0;
        std::string address = "as before";
        std::vector<NewActivityDataScoond> scores;
        std::vector<std::optional<int>> places;
        WIRE(id, address, scores, places)
    };
    // The data is an object written as a text, with another such text inside its list. A null
    // leaves address at its default and is dropped from scores, but places can hold it as an empty
    // optional, so the 2 keeps its position.
    const Answer<Room> room(std::string_view(
        R"({"code":0,"message":"\"}","data":"{\"id\":7,\"address\":null,\"scores\":[null,\"{\\\"score\\\":3}\"],)"
        R"(\"places\":[null,2]}"})"));
    ASSERT_TRUE(room) << room.message;
    EXPECT_EQ(room->id, 7);
    EXPECT_EQ(room->address, "as before");
    ASSERT_EQ(room->scores.size(), 1u);
    EXPECT_EQ(room->scores[0].score, 3);
    EXPECT_EQ(room->places, (std::vector<std::optional<int>>{{}, 2}));
}

TEST(Record, RefusesAReplyWhoseMemberDoesNotFit) {
    // An int takes neither a text nor a fraction, nor 3000000000, which is above its maximum of
    // 2147483647.
    for (const auto* text : {R"({"code":"0"})", R"({"code":0.5})", R"({"code":3000000000})", R"({"message":1})",
                             R"({"data":[]})", R"({"data":{"a_times":true}})", "[]", "7", "{", ""})
        EXPECT_FALSE(Answer<VedioData>(std::string_view(text))) << text;

    VedioData data{1, 2, 3};
    const auto json = record::parse(R"({"a_times":"x","adDiamondNum":7})");
    // The field that does not fit keeps its 1 and is listed as unfit, the good one beside it is
    // still read, and the one not mentioned is listed as absent.
    const auto missed = record::readWhatFits(*json, data);
    EXPECT_EQ(missed.unfit, std::vector<std::string_view>{"a_times"});
    EXPECT_EQ(missed.absent, std::vector<std::string_view>{"utc"});
    EXPECT_EQ(data.a_times, 1);
    EXPECT_EQ(data.adDiamondNum, 7);
}

TEST(Record, ReadsTheListOfMatesInsideATextOfTheReply) {
    const auto mates = decode<RecentMateListData>(R"({"r_teams":"[{\"uid\":7,\"uname\":\"Bo\"},{\"uid\":8}]"})");
    ASSERT_TRUE(mates);
    ASSERT_EQ(mates->m_mapMembers.size(), 2u);
    EXPECT_EQ(mates->m_mapMembers[0].uname, "Bo");
    EXPECT_EQ(mates->m_mapMembers[1].state, -1);
    EXPECT_TRUE(decode<RecentMateListData>(R"({"r_teams":""})"));
    // The text must hold a list; an object in its place makes the whole reply fail.
    EXPECT_FALSE(decode<RecentMateListData>(R"({"r_teams":"{}"})"));
}

TEST(Record, CountsOneOfAnythingButMoney) {
    using Reward = SevenLoginReward;
    // Type 1 is a thing and counts once whatever its coin field says; type 2 is money and gives
    // the amount.
    EXPECT_EQ((Reward{.coin = 300, .type = 1}.getCount()), 1);
    EXPECT_EQ((Reward{.coin = 300, .type = 2}.getCount()), 300);
    // Here the type is compared as text, so 02 is not the coin type 2 and counts as one thing,
    // while 3 gives the number of diamonds.
    EXPECT_EQ((GetSevenActivityRewardReturn{.type = "02", .coinNum = "50"}.getCount()), "1");
    EXPECT_EQ((GetSevenActivityRewardReturn{.type = "3", .diamondNum = "9"}.getCount()), "9");
}

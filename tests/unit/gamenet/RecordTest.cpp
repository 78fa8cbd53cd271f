/*
 * Checks how records become JSON and how JSON becomes records. encode writes the fields under
 * their own names. decode gives a whole record or nothing, while readWhatFits fills in what it can
 * and names the rest. The last test feeds damaged replies to the readers.
 */
#include <gtest/gtest.h>

#include "engine/object/Random.h"
#include "game/core/JsonCheck.h"
#include "game/net/MessageRecords.h"
#include "game/net/ReportServer.h"

using record::decode;
using record::encode;

TEST(Record, TravelsUnderTheNamesOfItsFields) {
    SendUserDeviceData request;
    request.userId = 5;
    // Fields that were not set are written, too, with their defaults.
    EXPECT_EQ(request.encode(), R"({"userId":5,"deviceId":"","idType":0})");

    const std::vector<NewActivityDataScoond> list{{1, -2}, {3, 4}};
    EXPECT_EQ(encode(list), R"([{"activityId":1,"score":-2},{"activityId":3,"score":4}])");
    EXPECT_EQ(encode(WebSocketDelayData{"a\"\\\n", 1'700'000'000'000, 0.123, 60, 200}),
              R"({"net":"a\"\\\n","time":1700000000000,"delay":0.123,"fps":60,"state":200})");
}

TEST(Record, ReadsWhatItDeclaresAndKeepsDefaults) {
    const auto empty = decode<VedioAdCountDown>("{}");
    ASSERT_TRUE(empty);
    // The default differs from the 0 that a reply may carry, so a missing code is not taken for a
    // 0.
    EXPECT_EQ(empty->code, -1);
    EXPECT_FALSE(empty->data);

    // The unknown member is skipped, and a null counts as absent. The time needs 64 bits.
    const auto full =
        decode<VedioAdCountDown>(R"({"code":0,"other":[1],"message":null,"data":{"a_times":3,"utc":1700000000000}})");
    ASSERT_TRUE(full && full->data);
    EXPECT_EQ(full->data->a_times, 3);
    EXPECT_EQ(full->data->adDiamondNum, 0);
    EXPECT_EQ(full->data->utc, 1'700'000'000'000);

    // A list that is there and empty is not the same as none.
    EXPECT_FALSE(decode<NewyncActivityData>("{}")->activityList);
    EXPECT_TRUE(decode<NewyncActivityData>(R"({"activityList":[]})")->activityList);
}

TEST(Record, RefusesAReplyWhoseMemberDoesNotFit) {
    // Nothing is converted: a text is no number, 0.5 is not whole, and 3000000000 is more than the
    // 2147483647 of a 32-bit int. One misfit inside data refuses the whole reply.
    for (const auto* text : {R"({"code":"0"})", R"({"code":0.5})", R"({"code":3000000000})", R"({"message":1})",
                             R"({"data":[]})", R"({"data":{"a_times":true}})", "[]", "7", "{", ""})
        EXPECT_FALSE(decode<VedioAdCountDown>(text)) << text;

    VedioData data{1, 2, 3};
    const auto json = record::parse(R"({"a_times":"x","adDiamondNum":7})");
    // Works field by field: the text leaves a_times at 1 and is reported as unfit, adDiamondNum
    // becomes 7, and utc is reported as absent.
    const auto missed = record::readWhatFits(*json, data);
    EXPECT_EQ(missed.unfit, std::vector<std::string_view>{"a_times"});
    EXPECT_EQ(missed.absent, std::vector<std::string_view>{"utc"});
    EXPECT_EQ(data.a_times, 1);
    EXPECT_EQ(data.adDiamondNum, 7);
}

TEST(Record, ReadsTheListOfMatesInsideATextOfTheReply) {
    // The list is JSON inside a text, so it is parsed a second time. The second mate has no state
    // and keeps the default of -1.
    const auto mates = decode<RecentMateListData>(R"({"r_teams":"[{\"uid\":7,\"uname\":\"Bo\"},{\"uid\":8}]"})");
    ASSERT_TRUE(mates);
    ASSERT_EQ(mates->m_mapMembers.size(), 2u);
    EXPECT_EQ(mates->m_mapMembers[0].uname, "Bo");
    EXPECT_EQ(mates->m_mapMembers[1].state, -1);
    // An empty text passes as a list without mates, but an object in place of the list is refused.
    EXPECT_TRUE(decode<RecentMateListData>(R"({"r_teams":""})"));
    EXPECT_FALSE(decode<RecentMateListData>(R"({"r_teams":"{}"})"));
}

TEST(Record, CountsOneOfWhateverIsNoCurrency) {
    using Reward = ScenveDayAwardConfig::GetReward;
    // An amount counts only if the type asks for it: the same 300 coins are passed over with type
    // 1 and counted with type 2.
    EXPECT_EQ((Reward{.coin = 300, .type = 1}.getCount()), 1);
    EXPECT_EQ((Reward{.coin = 300, .type = 2}.getCount()), 300);
    // Here the type is a text, and "02" names no currency, so the 50 coins are passed over.
    EXPECT_EQ((GetSevenActivityRewardReturn{.type = "02", .coinNum = "50"}.getCount()), "1");
    EXPECT_EQ((GetSevenActivityRewardReturn{.type = "3", .diamondNum = "9"}.getCount()), "9");
}

/// Whatever a server sends, the readers answer or refuse; the sanitizers watch.
TEST(Record, SurvivesAnyText) {
    const std::string reply =
        R"({"code":0,"key":51,"message":"ü\u0041","data":{"type":2,"count":10,"r_teams":"[{\"uid\":7}]","day":"1",)"
        R"("everyDayLoginLog":[{"id":1,"receive":0},{"id":2}],"totalLoginLog":[],"utc":-1.5e300}})";
    // The fixed seed repeats the same damage in every run, so a failure can be found again.
    Random random(7);
    for (int round = 0; round < 5'000; ++round) {
        std::string text = reply;
        for (int change = random.whole(1, 6); change > 0; --change) {
            // whole leaves out its upper bound, so this is the place of an existing character.
            const auto at = static_cast<std::size_t>(random.whole(0, static_cast<int>(text.size())));
            switch (random.whole(0, 4)) {
                case 0:
                    // At least one character is left, so the next change still has a place to
                    // draw.
                    text.resize(at + 1);
                    break;
                case 1:
                    text[at] = static_cast<char>(random.whole(0, 256));
                    break;
                case 2:
                    // Repeats up to 40 characters from further ahead in the text, which doubles
                    // members or tears them apart.
                    text.insert(at, text.substr(at / 2, 40));
                    break;
                default:
                    // Inserts up to 400 copies of one character. Braces and brackets make deep
                    // nesting that way.
                    text.insert(at, static_cast<std::size_t>(random.whole(1, 401)), "{[\"0"[random.whole(0, 4)]);
            }
        }
        JsonCheck::IsJson(text);
        decode<GetChristmasRewardReturnData>(text);
        decode<RecentMateListData>(text);
        decode<std::vector<GetSevenActivityRewardReturn>>(text);
    }
    // The brackets are balanced, so only the depth of 200,000 is a reason to refuse. A reader that
    // calls itself for each level could run out of stack here.
    const std::string deep = std::string(200'000, '[') + std::string(200'000, ']');
    EXPECT_FALSE(JsonCheck::IsJson(R"({"data":)" + deep + "}"));
    EXPECT_FALSE(decode<VedioAdCountDown>(R"({"data":)" + deep + "}"));
}

/*
 * Feeds damaged and oversized server replies to the code that reads them, to show that it survives
 * them. The first test picks a sample, spoils it at random places and hands it to readEverything.
 * The second builds texts with extreme nesting or a huge number of members, and expects a refusal
 * as well. One Game lives through each test, so a text also meets the state that earlier ones left
 * behind.
 */
#include <gtest/gtest.h>

#include "engine/object/Game.h"
#include "game/activities/AllActivityVarSystem.h"
#include "game/activities/ChristmasLogin.h"
#include "game/core/text/JsonCheck.h"
#include "game/data/AtSync.h"
#include "game/data/GameConfig.h"
#include "game/data/live/QualifyingDataManager.h"
#include "game/data/sync/ProfileSync.h"
#include "game/data/sync/UserDataContent.h"
#include "game/net/Ask.h"
#include "game/net/NetUtil.h"
#include "game/team/RecentMates.h"

/// Passes a reply to all readers. They may accept or refuse it, but not misbehave: the sanitizers watch.
static void readEverything(const std::string& text) {
    JsonCheck::IsJson(text);
    const Answer<record::Unread> profile(text);
    // The steps below dereference the parsed profile, so a refused reply must not get there.
    if (profile) {
        ProfileSync::syncDataToLoacl(*profile, ProfileSync::createUserData());
        AtSync::handOn(*profile->object, SyncStep::giftBoxes, SyncStep::weekCards);
        AtSync::handOn(*profile->object, SyncStep::ranked, SyncStep::ranked);
        AtSync::handOn(*profile->object, SyncStep::heroSale, SyncStep::eggBoxes);
    }
    Answer<record::InParts<GameConfigRecvData>>{text};
    Answer<GetRewardReturnDataClass>(std::string_view(text));
    record::decode<RecentMateListData>(text);
    record::decode<NewyncActivityData>(text);
    QualifyingDataManager::Instance()->ParseQualifyingRankData(text);
    // The length of the text serves as an arbitrary score, looked up in whatever tiers are in
    // force after the line above.
    QualifyingDataManager::Instance()->GetSegment(static_cast<int>(text.size()));
    record::parse(NetUtil::replaceString(text));
    NetUtil::replaceSpecialString(text);
}

static const std::string replies[]{
    R"({"code":0,"key":40,"message":"ü\u0041","data":{"gamedata":{"coin":1,"diamond":2,"skinList":"1, 7,x"},"isNewUser":1,)"
    R"("arenaData":[{"arenaId":1,"unlock":1}],"qualifyingOpenTime":"12","sevenLoginConfigs":"[{\"day\":\"1\"}]",)"
    R"("activityList":[null,{"activityId":1,"exchangeContent":[{"exchangeId":1},null]}],"revivePow":-1.5e300}})",
    R"({"code":0,"data":{"version":34,"skillDatas":[{"type":9,"rate":0.5,"icon":"x"},{"type":-7}],"homeModeRun":2}})",
    R"({"code":0,"data":{"type":2,"everyDayLoginLog":[{"id":1}],"r_teams":"[{\"uid\":7}]","activityList":[{"score":1}]}})",
    R"([[0,100,200],[300,400],[500]])",
};

TEST(ReplyFuzzTest, ReadersSurviveAnyText) {
    Game game;
    // The fixed seed makes a failing round come back on the next run.
    Random random(7);
    for (int round = 0; round < 10'000; ++round) {
        std::string text = replies[random.whole(0, std::size(replies))];
        // Cutting at position 0 empties the text. Then there is no position left to pick, so the
        // changes end early.
        for (int change = random.whole(1, 6); change > 0 && !text.empty(); --change) {
            const auto at = static_cast<std::size_t>(random.whole(0, static_cast<int>(text.size())));
            switch (random.whole(0, 5)) {
                case 0: text.resize(at); break;
                case 1: text[at] = static_cast<char>(random.whole(0, 256)); break;
                // The copied piece starts at half of a valid position, so substr cannot throw, and
                // it cuts the 40 characters short at the end of the text.
                case 2: text.insert(at, text.substr(at / 2, 40)); break;
                case 3: text.replace(at, 1, std::to_string(random.whole(-2'000'000'000, 2'000'000'000))); break;
                // The upper bound of whole is excluded, so this adds 1 to 400 copies of one of
                // four characters. A run of brackets makes nesting, a run of zeros a long number.
                default: text.insert(at, static_cast<std::size_t>(random.whole(1, 401)), "{[\"0"[random.whole(0, 4)]);
            }
        }
        readEverything(text);
    }
}

TEST(ReplyFuzzTest, ReadersRefuseTextsThatAreTooDeepOrTooWide) {
    Game game;
    const auto times = [](int count, std::string_view text) {
        std::string all;
        for (int i = 0; i < count; ++i) all += text;
        return all;
    };
    // The first text breaks off after its opening brackets, the second closes each of them, so
    // depth is met both with and without a proper end.
    const std::string deep = times(200'000, "["), closed = deep + times(200'000, "]");
    std::string wide = R"({"code":0,"data":{"type":1)";
    for (int i = 0; i < 300'000; ++i) wide += ",\"" + std::to_string(i) + "\":0";
    for (const std::string& text : {deep, R"({"data":)" + closed + "}", times(100'000, R"({"data":)"), wide + "}}"}) {
        readEverything(text);
        EXPECT_FALSE(Answer<GetRewardReturnDataClass>(std::string_view(text))) << text.substr(0, 20);
    }
}

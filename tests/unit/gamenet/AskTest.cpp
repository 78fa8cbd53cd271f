/*
 * Sends requests to the test server of the Online fixture and checks what comes back to the game.
 * A panel's routine waits in ask; when the reply arrives, take books the gain in owned, and the
 * routine goes on and notes the outcome in heard. Comparing the two shows which of them still
 * happens after a failure, a closed panel or a repeated request. The last tests need no server:
 * they read replies from text and write request bodies.
 */
#include "game/net/Ask.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include "game/match/end/GameOverGiftManager.h"
#include "tests/unit/gamenet/Online.h"

namespace {

constexpr auto card = NetConfig::HttpTaskType_New_Player_Card;

struct Card {
    int cardStatus = 0;
    std::string endtime;
    WIRE(cardStatus, endtime)
};

// Being global it outlives a test, so the constructor of AskTest sets it back to 0.
int owned = 0;  // what the player has received from replies
void take(const Card& given) { owned += given.cardStatus; }

struct CardPanel : Component {
    std::string heard;

    // The name is taken by value because the routine outlives the call that starts it: a reference
    // would point to a string that is gone when the reply arrives.
    Routine look(int user, std::string as) {
        const auto found = co_await ask<Card>(card, OfPlayer{user}, take);
        // A failed answer has no endtime to read, so its code decides: lost means that no usable
        // reply came, anything else counts as a refusal.
        heard += as + (found ? " " + found->endtime : found.code == ReplyHead::lost ? " lost" : " refused") + ";";
    }
};

struct AskTest : Online {
    CardPanel& panel = game.world().add<CardPanel>("panel");

    AskTest() {
        owned = 0;
        server.setAccount(DeviceHelper::getDeviceId(), {{"card", {{"cardStatus", 3}, {"endtime", "700"}}}});
    }
    void look(const std::string& as) { panel.run(panel.look(user(), as)); }
};

TEST_F(AskTest, TheRoutineContinuesWithTheTypedReply) {
    frames(1);
    look("a");
    ASSERT_TRUE(until([&] { return !panel.heard.empty(); }));
    EXPECT_EQ(panel.heard, "a 700;");
    EXPECT_EQ(owned, 3);

    server.fault(card, "500");
    look("b");
    ASSERT_TRUE(until([&] { return panel.heard == "a 700;b lost;"; }));
    UserDataManager::Instance()->setUserId(999);  // unknown to the server
    look("c");
    ASSERT_TRUE(until([&] { return panel.heard == "a 700;b lost;c refused;"; }));
    EXPECT_EQ(owned, 3);
}

TEST_F(AskTest, GainsReachThePlayerThoughThePanelHasClosed) {
    frames(1);
    // The delay keeps the request waiting while the panel is destroyed, so that only the callback
    // is left to receive the reply.
    server.fault(card, "late", 1, 50);
    look("a");
    panel.object().destroy();
    ASSERT_TRUE(until([&] { return owned != 0; }));
    // More frames give a second booking time to show itself; owned would then be 6.
    frames(20);
    EXPECT_EQ(owned, 3);
}

TEST_F(AskTest, ADroppedDuplicateEndsSilently) {
    look("first");
    look("second");  // the same request, while the first still waits
    ASSERT_TRUE(until([&] { return !panel.heard.empty(); }));
    frames(20);
    EXPECT_EQ(panel.heard, "first 700;");
    EXPECT_EQ(owned, 3);
}

TEST_F(AskTest, WhatIsSaidAboutOneThingArrivesInThatOrder) {
    constexpr auto joins = NetConfig::HttpTaskType_BattleRoyale, leaves = NetConfig::HttpTaskType_CancelBattleRoyale;
    frames(1);
    // The first answer is held back, so the later calls pile up behind it until release.
    server.fault(joins, "held");
    std::vector<int> said;
    // The third call equals the first, but it must not be dropped as a duplicate: a leave lies
    // between them, and without it the player would end up in another state.
    for (const auto what : {joins, leaves, joins, leaves}) {  // the player cannot decide
        net.call(what, record::encode(OfPlayer()), keep);
        said.push_back(what);
    }
    net.call(leaves, record::encode(OfPlayer()), keep);  // taps twice: one request, and both hear its answer
    look("meanwhile");
    ASSERT_TRUE(until([&] { return server.asked(card) == 1; })) << "nothing else waits for the first answer";
    server.release(joins);
    // Four requests bring five replies, as the last one answers both taps.
    ASSERT_TRUE(untilReplies(said.size() + 1));
    std::vector<int> heard;
    for (const auto& note : server.seen("what=request")) heard.push_back(note["key"].get<int>());
    // The server has also seen other requests, such as the card's, which have no place in this
    // order.
    std::erase_if(heard, [](int key) { return key != joins && key != leaves; });
    EXPECT_EQ(heard, said);
}

TEST_F(AskTest, OnlyAnswersThatNameTheirPlayerMayBeForAnother) {
    // Doubled braces come out as single ones; the one real placeholder receives the id of somebody
    // other than the current player.
    const std::string text = fmt::format(R"({{"code":0,"data":{{"cardStatus":1,"userId":{}}}}})", user() + 1);
    EXPECT_TRUE(Answer<Card>(std::string_view(text))) << "a friend, or whoever the server may mean";
    EXPECT_FALSE(Answer<GiftBoxData>(std::string_view(text)));
}

TEST(AnswerTest, TellsARefusalFromAnUnusableReply) {
    struct Case {
        const char* reply;
        int code;
        bool hasData;
    };
    constexpr int unreadable = ReplyHead::unreadable;
    // A refusal keeps its own code, with or without data. A code of 0 promises data, so missing or
    // mistyped data makes the reply unreadable. Without a numeric code the reply is unreadable
    // too, though data that could be read is kept.
    for (const auto& [reply, code, hasData] : {
             Case{R"({"code":0,"data":{"cardStatus":1}})", 0, true},
             Case{R"({"code":-5,"data":{"cardStatus":1}})", -5, true},
             Case{R"({"code":-5,"message":"no"})", -5, false},
             Case{R"({"code":0})", unreadable, false},
             Case{R"({"code":0,"data":{"cardStatus":"x"}})", unreadable, false},
             Case{R"({"data":{"cardStatus":1}})", unreadable, true},
             Case{R"({"code":"0"})", unreadable, false},
             Case{"[1]", unreadable, false},
             Case{"", unreadable, false},
         }) {
        const Answer<Card> answer{std::string_view(reply)};
        EXPECT_EQ(answer.code, code) << reply;
        EXPECT_EQ(answer.data.has_value(), hasData) << reply;
    }
    EXPECT_EQ(Answer<Card>(std::string_view(R"({"code":0,"data":{"cardStatus":"x"}})")).message,
              "no usable data, see cardStatus");
    // These two types can do without data, so the bare code of 0 that fails for Card is a success
    // here.
    EXPECT_TRUE(Answer<Nothing>(std::string_view(R"({"code":0})")));
    EXPECT_TRUE(Answer<std::optional<Card>>(std::string_view(R"({"code":0})")));
}

TEST(RequestTest, WritesListsPlainlyOrInsideATextAndOmitsAbsentMembers) {
    struct Body {
        std::vector<int> plain;
        record::InText<std::vector<int>> inText;
        std::optional<int> none;
        std::string_view name;
        WIRE(plain, inText, none, name)
    };
    // The second list becomes a string that itself holds JSON, the absent number leaves no key
    // behind, and ü is written as an escape.
    EXPECT_EQ(record::encode(Body{{1, 2}, {{3, 4}}, {}, "ü\""}),
              R"({"plain":[1,2],"inText":"[3,4]","name":"\u00FC\""})");
}

}  // namespace

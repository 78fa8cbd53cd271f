/*
 * Checks the match data that the client keeps: which user id it reports, which values it accepts,
 * how a countdown runs with the frames and what clear() wipes. The fixture's listener lives in the
 * world of its Game, so the Game has to be declared first.
 */
#include "game/net/TempNetData.h"

#include <gtest/gtest.h>

#include "engine/object/World.h"
#include "game/core/EventDispatcher.h"
#include "game/data/UserDataManager.h"
#include "game/net/battle/KqNetLogic.h"

namespace {

struct Listener : Component {
    int calls = 0;
    void hear() { ++calls; }
};

struct TempNetDataTest : testing::Test {
    Game game{std::make_unique<SetClock>(2026, 1, 1)};
    TempNetData& data = *TempNetData::Instance();
    Listener& listener = game.world().add<Listener>("listener");
};

TEST_F(TempNetDataTest, TakesTheProfilesIdUntilAMatchBringsOne) {
    UserDataManager::Instance()->setUserId(12);
    EXPECT_EQ(data.userId(), 12);
    data.setUserId(34);
    EXPECT_EQ(data.userId(), 34);
}

TEST_F(TempNetDataTest, KeepsTheModeWithinItsRange) {
    EventDispatcher::shared().AddEventListener(eEventUpdateOneUnlimitedMode, listener, &Listener::hear);
    // 0, 4 and -1 all turn into 1, while 1 and 3 stay as they are.
    for (const auto& [set, kept] : {std::pair{0, 1}, {1, 1}, {3, 3}, {4, 1}, {-1, 1}}) {
        data.setOneUnlimitedMode(set);
        EXPECT_EQ(data.OneUnlimitedMode(), kept);
    }
    // Five calls for five sets: the event also goes out when the kept value does not change, as
    // when 1 follows 1.
    EXPECT_EQ(listener.calls, 5);
}

TEST_F(TempNetDataTest, CountsDownToBattleRoyaleAndNotifiesOnce) {
    EventDispatcher::shared().AddEventListener(eEventUpdateBattleRoyaleState, listener, &Listener::hear);
    game.step();
    data.BattleRoyaleCDTime = 0.02f;
    for (int i = 0; i < 5; ++i) game.step();
    // The countdown stops at exactly 0, and the frames after that do not notify again.
    EXPECT_EQ(data.BattleRoyaleCDTime, 0);
    EXPECT_EQ(listener.calls, 1);
}

TEST_F(TempNetDataTest, ForgetsTheMatchButNotThePlayer) {
    data.setUserId(5);
    data.nickName = "Bo";
    data.setOut();
    data.roomId = 7;
    data.pairJsonData = record::parse("{}");
    data.setBattleRoyaleStartTime(1'000'000);
    // The end follows from the start alone: 1'000'000 + 310'000.
    EXPECT_EQ(data.circleEndTime, 1'310'000);

    data.clear();
    EXPECT_EQ(data.roomId, -1);
    EXPECT_EQ(data.circleEndTime, 0);
    EXPECT_FALSE(data.pairJsonData);
    EXPECT_EQ(data.userId(), 5);
    EXPECT_EQ(data.nickName, "Bo");
    EXPECT_EQ(data.gameState, E_Game_Paring);
}

TEST_F(TempNetDataTest, ThePeriodOfTheUpstreamPanelNeverDropsBelowZero) {
    auto& logic = KqNetLogic::Instance();
    logic.subNum();
    EXPECT_EQ(logic.MAX_BREAK_NUM, 0);
    logic.addNum();
    logic.subNum();
    EXPECT_EQ(logic.MAX_BREAK_NUM, 0);
}

}  // namespace

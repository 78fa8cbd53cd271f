#include "tests/unit/money/Fortune.h"

namespace {

TEST(MoneyTest, WhateverHappensThePurseTheLedgerAndTheServerAgree) {
    constexpr int players = 20, steps = 500;
    for (int seed = 1; seed <= players; ++seed) {
        SCOPED_TRACE("player " + std::to_string(seed));
        Fortune player(seed);
        ASSERT_TRUE(player.live(steps));
        ASSERT_TRUE(player.settle());
        for (const int match : player.owed) {
            const auto paid = player.bank.paidMatches.find(match);
            ASSERT_NE(paid, player.bank.paidMatches.end()) << "the server never heard of match " << match;
            ASSERT_LE(paid->second, 1) << "match " << match << " was paid twice";
        }
        for (const auto& [gift, times] : player.bank.askedGifts)
            ASSERT_EQ(times, 1) << "an impatient thumb asked again for gift " << gift;
    }
}

TEST(MoneyTest, EveryCoinInThePurseCanBeSpentAtTheServer) {
    Fortune player(1);
    ASSERT_TRUE(player.settle());
    player.earn(70, 0);
    player.take("buys for all coins");
    for (int frames = 0; frames < 100; ++frames) player.frame();
    EXPECT_EQ(profile().CoinNum(), 0);
    EXPECT_EQ(profile().DiamondNum(), 5);
}

}  // namespace

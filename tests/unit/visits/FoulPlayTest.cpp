/*
 * Feeds the game false frames, crowds of heroes and false replies while its clock jumps about, and
 * records the slowest step. The overridden step() does the measuring, so it also covers steps
 * taken inside inherited helpers. Setting isFair switches to the ordinary step for the honest
 * stretches in between.
 */
#include <gtest/gtest.h>

#include <ctime>
#include <random>

#include "game/match/end/MatchEnd.h"
#include "game/match/panels/GiftBoxPanelManager.h"
#include "tests/unit/visits/Asker.h"

namespace {

/// Whatever a server or somebody in between sends, and however the phone's clock is set, the game goes on. To try more
/// than a sample, and to see the slowest step in the build that players get:
///     VANTRA_LIES=10000 VANTRA_SEED=2 build/play/tests/test-visits --gtest_filter=FoulPlay*
struct FoulPlayTest : Asker {
    std::mt19937 dice{7};
    double slowest = 0;   // milliseconds of processor time
    bool isFair = false;  // while replies are honest, steps are not measured

    static int wanted(int usual) {
        const char* lies = std::getenv("VANTRA_LIES");
        return lies ? std::atoi(lies) : usual;
    }
    // Processor time of this thread alone, so sleeping and the work of other threads do not count.
    // 2 s and 500,000,000 ns give 2500 ms.
    static double spent() {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) * 1000 + static_cast<double>(time.tv_nsec) / 1e6;
    }
    void step() override {
        if (isFair) return Asker::step();
        const double before = spent();
        visit.game.step();
        slowest = std::max(slowest, spent() - before);
        // The pause and the server's turn come after the measurement, so they do not add to the
        // slowest step.
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        server.takeTurn();
    }
    void turnClock() {
        auto& clock = static_cast<SetClock&>(visit.game.clock());
        const int year = std::uniform_int_distribution(1969, 2040)(dice);
        // One time in three the year is random, from 1969, before the Unix epoch, to 2040;
        // otherwise it is 2026. Days stop at 28.
        clock.set(dice() % 3 == 0 ? year : 2026, 3, 1 + static_cast<int>(dice() % 28));
    }
    void tell(int count, const char* what) const {
        std::printf("%d %s, the slowest step took %.1f ms\n", count, what, slowest);
    }
};

TEST_F(FoulPlayTest, LyingFramesBreakNothing) {
    const int lies = wanted(150);
    int sent = 0;
    while (sent < lies) {
        isFair = true;
        ASSERT_TRUE(visit.until([] {
            if (auto* box = UIManager::find<GiftBoxPanelManager>(UI_GIFT_BOX)) box->OnCloseClick();
            return !MatchEnd::Instance()->isSettling();
        })) << "the last match has no end";
        isFair = false;
        UIManager::PopAll();
        Match::Instance()->resetAndPause();
        constexpr std::array modes{eOneUnlimitedRoomNew, eOneLimited, eBattleRoyale, e5V5Limited, eOneUnlimited};
        play(modes[dice() % modes.size()]);
        server.setRoom({{"room", OneMatch::now().roomId}, {"pause", 0.004}});
        add({{"name", "Al"}, {"skin", 7}, {"does", "spar"}, {"skills", {33, 34, 41, 47}}});
        constexpr int some = 50;
        server.fault("frame", "lying", some);
        for (int i = 0; i < 100; ++i) {
            if (i % 25 == 0) turnClock();
            step();
        }
        // Setting the count to 0 returns the faults left over: if 8 of 50 remain, 42 frames were
        // sent. Rounds go on until enough lies have really gone out.
        sent += some - server.fault("frame", "lying", 0);
    }
    tell(sent, "frames");
}

TEST_F(FoulPlayTest, TenThousandHeroesAtOnce) {
    play();
    const int al = add({{"name", "Al"}, {"skin", 7}});
    ASSERT_TRUE(visit.until([&] { return copyOf(al); }));
    server.fault("frame", "crowd", 1000);
    const auto seen = [] { return EnemyManager::Instance()->getAllEnemys().size(); };
    for (std::size_t before = seen(), now = 0; before < 200; before = now) {
        step();
        now = seen();
        // At most 20 heroes may appear in one step, so a crowd of 200 has to be spread over
        // several steps.
        ASSERT_LE(now, before + 20) << "the picture stands still while they are made";
    }
    for (int i = 0; i < 60; ++i) step();
    EXPECT_LE(seen(), 255u);
    tell(10'000, "heroes");
}

TEST_F(FoulPlayTest, LyingRepliesBreakNothing) {
    // The questions are gathered with honest replies, which keeps that work out of the
    // measurement.
    isFair = true;
    const auto questions = find();
    isFair = false;
    const int lies = wanted(60);
    for (int sent = 0; sent < lies;)
        for (const auto& [way, types] : questions)
            for (const int type : types) {
                SCOPED_TRACE(type);
                if (dice() % 10 == 0) turnClock();
                server.fault(type, "lying");
                way();
                // Adds 1 if the false reply was used and 0 if the question never fetched it.
                sent += 1 - server.fault(type, "lying", 0);
            }
    tell(lies, "replies");
}

}  // namespace

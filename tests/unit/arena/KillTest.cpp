/*
 * Checks that coins, diamonds, best score and unlocked arenas survive a kill of the game. The
 * fixture plays real matches through a Visit, and its step() copies the files whenever the log of
 * the store has changed its size. The tests then open a new Visit on such a copy, or on the
 * player's own folder, and read the profile there. The running Visit is closed before the next one
 * starts.
 */
#include "engine/store/Store.h"
#include "game/hero/LevelManager.h"
#include "game/hero/PlayerEvent.h"
#include "game/match/Match.h"
#include "game/ui/UIManager.h"
#include "tests/Finger.h"
#include "tests/copyStore.h"
#include "tests/unit/visits/Visit.h"

namespace {

/// A player whose phone kills the game. For each frame in which something was saved, the test keeps a copy of the files
/// as a kill in that frame would leave them.
struct KillTest : testing::Test {
    static constexpr int forScore = 200, forLevel = 18;  // coins

    struct Moment {
        std::unique_ptr<Folder> left = std::make_unique<Folder>();
        // Until the game over panel is up, the winnings are not in the profile yet and are added
        // here: with 1000 coins, a restart must give 1218.
        int coins = profile().CoinNum() + (UIManager::GetUI(UI_GameOver) ? 0 : forScore + forLevel);
        int diamonds = profile().DiamondNum();
        UIType panel = UIManager::GetStackTopUIType();
    };
    const Folder player;
    std::optional<Visit> visit{player};
    std::vector<Moment> moments;
    std::uintmax_t saved = 0;

    void step() {
        visit->game.step();
        const auto size = std::filesystem::file_size(player / "store.db-wal");
        // The exchange remembers the new size and returns the old one; equal sizes count as a
        // frame without a save.
        if (std::exchange(saved, size) == size) return;
        copyStore(player, *moments.emplace_back().left);
    }
    void wait(double seconds) {
        // At 60 frames a second, 0.3 seconds are 18 steps, each of which may add a moment.
        for (long left = std::lround(seconds * 60); left > 0; --left) step();
    }
    void tap(std::string_view what) {
        EXPECT_EQ(finger::tap(visit->game, what), "") << what;
        wait(0.3);
    }
    void fall() {
        PlayerEvent::own()->playFellGround();
        while (UIManager::GetStackTopUIType() == UI_Null) step();
        wait(0.3);
    }
};

TEST_F(KillTest, TheWinningsOfAMatchSurviveAKillOnceTheHeroHasFallen) {
    profile().setIsFirstGame();
    profile().setCoinNum(1000);
    profile().setDiamondNum(500);
    Match::Instance()->playOffline(eLow, "Fox");
    step();
    // Drops what was saved before the gain, since those files cannot contain the winnings yet.
    moments.clear();
    // Each point of experience is worth ten of score, hence the 2600 below.
    LevelManager::Instance()->addExp(260);
    fall();
    tap("bg/coins");
    fall();
    tap("bg/diamonds");
    fall();
    wait(5);
    tap("bg/Return");
    wait(1);
    tap("home");
    visit.reset();
    EXPECT_GE(moments.size(), 4u);
    for (const Moment& moment : moments)
        for (int start = 0; start < 2; ++start) {
            visit.emplace(*moment.left);
            EXPECT_EQ(profile().CoinNum(), moment.coins) << "killed in front of panel " << moment.panel;
            EXPECT_EQ(profile().DiamondNum(), moment.diamonds) << moment.panel;
            EXPECT_GE(profile().getBestScore(), 2600) << moment.panel;  // it may eat on its way back
            EXPECT_TRUE(profile().getArenaUnlock(eHeigh)) << moment.panel;
            visit.reset();
        }
}

TEST_F(KillTest, ANewcomerWhoHasWonIsPaidWhereverTheGameIsClosed) {
    constexpr int forLesson = 20;
    profile().setIsFirstGame();
    Match::Instance()->playAtHome({.lesson = Lesson::guided});
    step();
    for (LevelManager& own = *LevelManager::Instance(); own.getLevel() < 10;) own.addExp(10);
    ASSERT_EQ(UIManager::GetStackTopUIType(), UI_GuideEnd);
    step();
    const Folder left;
    copyStore(player, left);
    visit.reset();
    visit.emplace(left);
    EXPECT_EQ(profile().CoinNum(), forLesson + forScore);
}

TEST_F(KillTest, APlayerCalledAwayFromAMatchKeepsWhatItHasBrought) {
    constexpr int forLevels = 18;
    profile().setIsFirstGame();
    Match::Instance()->playOffline(eLow, "Fox");
    visit->game.step();
    LevelManager::Instance()->addExp(260);
    visit->game.world().pause(true);  // the phone never brings the game back
    const Folder left;
    // The copy is read while the game is still open, so the score has to be in the files by the
    // time of the pause.
    copyStore(player, left);
    EXPECT_EQ(Store(left / "store.db").getInt("bestScore"), 2600) << "even if it is killed there";
    visit.reset();
    visit.emplace(player);
    EXPECT_EQ(profile().getBestScore(), 2600);
    // Here the start itself pays the winnings, 200 + 18 coins, as no game over panel was ever
    // reached.
    EXPECT_EQ(profile().CoinNum(), forScore + forLevels);
    EXPECT_TRUE(profile().getArenaUnlock(eHeigh));
}

}  // namespace

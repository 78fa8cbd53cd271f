/*
 * Starts the whole app as a player would and checks what he finds after the first second: days and
 * videos counted across runs, a hero lent for a time, the back key, the log, banners and the
 * developers' overlay. Each `Visit` is one run with its own date. Runs that share a player's
 * folder see what earlier ones saved, so the order of visits matters, and one run has to end
 * before the next begins.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/base/Files.h"
#include "engine/device/Keys.h"
#include "engine/object/World.h"
#include "engine/widget/Panels.h"
#include "engine/widget/Sight.h"
#include "game/boot/Start.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/core/debug/Debugger.h"
#include "game/data/UserDataManager.h"
#include "game/data/heroes/HeroSkinManager.h"
#include "game/net/TempNetData.h"
#include "game/platform/AdsManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/tips/TipsManager.h"
#include "tests/LearntPlayer.h"
#include "tests/doubles/ScriptedPhone.h"

namespace {

/// One run of the app on the given day, up to the first second of the scene "Main".
struct Visit {
    // The clock and the scripted phone have to be in place before `startGame`, which already
    // depends on the date. 60 steps make one second.
    explicit Visit(const Folder& player, int month, int day, bool isDeveloper = false)
        : game(std::make_unique<SetClock>(2026, month, day)) {
        Debugger::shared().ifShowGUI = isDeveloper;
        ScriptedPhone::in(game);
        startGame(game, player.path());
        for (int i = 0; i < 60; ++i) game.step();
    }
    Game game;
};

}  // namespace

TEST(StartTest, CountsTheDaysOfPlayAndTheVideosOfADay) {
    const LearntPlayer player;
    struct Case {
        int month, day, days, videos;
        bool isNew;
    };
    // Before the fourth run the clock was set back, which makes no new day: it had been ahead, so the videos that it
    // had brought are gone again.
    for (const auto& [month, day, days, videos, isNew] :
         {Case{3, 1, 1, 5, true}, Case{3, 1, 1, 4, false}, Case{3, 2, 2, 5, false}, Case{3, 1, 2, 3, false},
          Case{4, 9, 3, 5, false}}) {
        // The folder carries over from case to case: run two leaves 3 videos, run three gets 5 for
        // its new day, and run four, back on the first date, finds the 3 again. Days count only
        // when played, so 4/9 is the third.
        SCOPED_TRACE(std::to_string(month) + "/" + std::to_string(day));
        const Visit run(player, month, day);
        EXPECT_EQ(AdsManager::Instance()->isNewPlayer, isNew);
        EXPECT_EQ(NativeDataManager::Instance()->getTotalStartUpGame(), days);
        constexpr int heroOfSecondDay = 15;
        EXPECT_EQ(profile().getIsUnlockSkinId(heroOfSecondDay), days > 1);
        // The fourth run also has two days of play, but by then the news has been told.
        EXPECT_EQ(HeroSkinManager::Instance()->getSkinSystem(heroOfSecondDay)->_new, day == 2) << "told once";
        EXPECT_EQ(AdsManager::Instance()->curVideoNum(), videos);
        // Uses up one video, which the next run on the same day must notice.
        AdsManager::Instance()->setCurVideoNum(videos - 1);
    }
}

TEST(StartTest, ALentHeroIsGoneAfterTheEndOfItsCardEvenWithoutTheServer) {
    const LearntPlayer player;
    constexpr int lent = 3, hour = 3600;
    {
        Visit first(player, 3, 1);
        const int now = static_cast<int>(first.game.clock().unixSeconds());
        NativeDataManager::Instance()->save("newPlayerCardSeen", now);
        NativeDataManager::Instance()->save("newPlayerCardEnd", now + hour);
        profile().setSkinId(lent);
    }
    // A day later the card, which lasted an hour, is long over. The block above ended the first
    // game before this one starts.
    Visit later(player, 3, 2);
    // The end of the card is not noticed at once: the hero is still there after the first second
    // and gone after the next.
    EXPECT_EQ(profile().getSkinId(), lent);
    for (int i = 0; i < 60; ++i) later.game.step();
    EXPECT_EQ(profile().getSkinId(), 1);
}

TEST(StartTest, ReachesMainAndQuitsOnTheSecondPressOfTheBackKey) {
    const Folder player;
    Visit run(player, 3, 1);
    EXPECT_EQ(run.game.world().sceneName(), "Main");
    // One step with the key down and one after its release, so that each call counts as a separate
    // press.
    const auto press = [&] {
        run.game.part<Keys>().press(Key::escape);
        run.game.step();
        run.game.part<Keys>().release(Key::escape);
        run.game.step();
    };
    Panels& panels = run.game.part<Panels>();
    const auto isAsked = [&] {
        return std::ranges::any_of(seenWidgets(), [&](const Seen& seen) {
            // The text alone is not enough: its centre must also lie within the height of the
            // screen, 180 either way after the change to 640 by 360.
            return seen.text == "Press again to close the game" &&
                   std::abs(seen.area.centre().y) < panels.screen().y / 2;
        });
    };
    panels.setScreen({640, 360});  // the player made the window smaller
    press();
    EXPECT_TRUE(isAsked());
    // 220 frames are about 3.7 s, long enough for the warning to vanish and the first press to
    // lapse.
    for (int i = 0; i < 220; ++i) run.game.step();
    EXPECT_FALSE(isAsked());
    press();  // too late to count as the second press
    EXPECT_FALSE(run.game.isQuitting());
    const auto wait = [&] {
        for (int i = 0; i < 30; ++i) run.game.step();
    };
    UIManager::CreateUI(UI_SettingPanel);
    wait();
    // An open panel takes the press for itself, so the next one is again a first press.
    press();  // closes the settings
    wait();
    press();  // warns again
    EXPECT_FALSE(run.game.isQuitting());
    press();
    EXPECT_TRUE(run.game.isQuitting());
}

TEST(StartTest, ErrorsAreAlwaysToldAndTheRestOnlyToDevelopers) {
    const Folder player;
    for (const bool isOn : {false, true}) {
        // Begins before the start, so the comparison below also fails if starting the app writes
        // anything to stderr.
        testing::internal::CaptureStderr();
        Visit run(player, 3, 1);
        run.game.log().turnOn(isOn);
        Debugger::shared().ifLog = isOn;
        Debugger::Log("a developer's line");
        run.game.log().error("no reply");
        // Reads the file anew at each call, since the log grows between the checks.
        const auto log = [&] { return run.game.part<Files>().read("log.txt").value_or(""); };
        EXPECT_TRUE(log().ends_with(" no reply\n"));
        fault("no ground");
        EXPECT_TRUE(log().ends_with(" : no ground\n"));
        EXPECT_EQ(testing::internal::GetCapturedStderr(),
                  std::string(isOn ? "a developer's line\n" : "") + "no reply\nvantra: no ground\n");
    }
}

TEST(StartTest, BannersStandBelowTheLevelBar) {
    const Folder player;
    Visit run(player, 3, 1);
    const float bar = GameValues::Instance()->ExpArticle->transform().worldPosition().y;
    EXPECT_GT(bar, 250);
    // 720 * 50 / 640 = 56.25 below the bar.
    EXPECT_FLOAT_EQ(TipsManager::Instance()->tipPosition.y, bar - 720 * 50.0f / 640);
    EXPECT_EQ(TipsManager::Instance()->tipPosition.x, 0) << "wherever the bar is";
    TipsManager::Instance()->showTips(9);
    for (int i = 0; i < 30; ++i) run.game.step();
    run.game.part<Panels>().setScreen({1280, 400});
    const Object* banner = findWidget("board/text");
    ASSERT_TRUE(banner);
    // Half of the new height of 400; anything higher would lie outside the window.
    EXPECT_LT(banner->transform().worldPosition().y, 200) << "in a lower window, too";
}

TEST(StartTest, DevelopersSeeTheStateOfTheNetwork) {
    const Folder player;
    Visit visit(player, 3, 1, true);
    // 1536 bytes are 1.5 * 1024, shown as "1.5KB".
    TempNetData::Instance()->flow = 1536;
    visit.game.step();
    const auto seen = seenWidgets(visit.game.world().find("NetworkOverlay(Clone)"));
    ASSERT_EQ(seen.size(), 1u);
    EXPECT_TRUE(seen[0].text.starts_with("fps : ")) << seen[0].text;
    EXPECT_NE(seen[0].text.find("流量：1.5KB\n"), std::string::npos) << seen[0].text;
}

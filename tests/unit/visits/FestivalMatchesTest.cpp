/*
 * Checks where the button on a festival's page leads, depending on the kind of matches the
 * festival names and whether it is active. confirm() writes both into the game's own festival data
 * and then presses on, so no server has to offer such a festival.
 */
#include <gtest/gtest.h>

#include "game/activities/AllActivityVarSystem.h"
#include "game/data/ActivityConstant.h"
#include "game/liveops/festival/FestivalMatches.h"
#include "game/match/Match.h"
#include "game/ui/UIManager.h"
#include "tests/unit/visits/InRoom.h"

namespace {

/// A player who confirms the button on a festival's page that leads to its matches.
struct FestivalMatchesTest : InRoom {
    void confirm(int matches, bool isOn = true) {
        constexpr int festival = 1;
        AllActivityVarItem& weekend = AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(festival);
        weekend.activityGame = matches;
        weekend.activityIsActive = isOn;
        ActivityConstant::shared().CurChooseActivityId = festival;
        // The settings panel stands in for the festival's page, which is why a test can wait for
        // it to close.
        UIManager::CreateUI(UI_SettingPanel)->obj->add<FestivalMatches>().jumpToFight();
    }
};

TEST_F(FestivalMatchesTest, LeadIntoTheMatchesThatEarnItsPoints) {
    profile().setNickName("Bo");
    confirm(ActivityConstant::MATCH_TIME_ID, false);
    EXPECT_EQ(Visit::toasts(), Lines{"No points to earn right now"});
    // The toast alone would not prove that no search for a match had begun.
    EXPECT_FALSE(BattleStartNet::Instance()->isSeeking());
    UIManager::goHome();

    confirm(ActivityConstant::MATCH_TIME_ID);
    ASSERT_TRUE(visit.until([] { return PlayerEvent::own() != nullptr; }));
    EXPECT_EQ(ModeManager::current()->getModeType(), eOneLimited);
    EXPECT_EQ(match.nickName, "Bo") << "which was not changed";
    // The running match has to end before the next confirm(), or that would start from inside it.
    Match::Instance()->resetAndPause();
    UIManager::goHome();

    confirm(ActivityConstant::MATCH_BIG_RUN);
    ASSERT_TRUE(visit.untilTop(UI_BattleRoyalePanel));
    EXPECT_TRUE(visit.until([] { return !UIManager::GetUI(UI_SettingPanel); })) << "the page closes";
    UIManager::goHome();
}

TEST_F(FestivalMatchesTest, APlayerWithoutANameGetsOneAndTheServerIsTold) {
    profile().setNickName("");
    confirm(ActivityConstant::MATCH_BIG_RUN);
    EXPECT_NE(profile().NickName(), "");
    ASSERT_TRUE(visit.untilTop(UI_BattleRoyalePanel));
    // Compares the name in the latest such request with the profile, since the invented name is
    // not known beforehand.
    EXPECT_EQ(server.seen("what=request&key=10").back()["content"]["nickName"], profile().NickName());
}

}  // namespace

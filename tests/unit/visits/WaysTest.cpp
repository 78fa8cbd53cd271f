/*
 * Enters matches through the lobby's entrances, the lessons for newcomers and invitation links,
 * and checks which match or panel the player ends up in. The first group holds back the server's
 * answers and starts entrances while an earlier one is still pending, so that a stale answer would
 * show as a wrong mode or an extra request. The newcomer tests begin in the garden, because the
 * fixture waits there for the tutorial and the player's own figure. From there the helpers lead
 * on: leaving by the door ends the lessons, an entrance tapped in the lobby starts them again, and
 * an offline match shows that no guidance is left over.
 */
#include <gtest/gtest.h>

#include "game/arena/GuideManager.h"
#include "game/combat/AIManager.h"
#include "game/combat/SkillManager.h"
#include "game/core/GameValues.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/LevelManager.h"
#include "game/hero/legs/Legs.h"
#include "game/match/GameLogic.h"
#include "game/match/Match.h"
#include "game/match/Tutorial.h"
#include "game/match/boards/UIRootController.h"
#include "game/team/Invited.h"
#include "game/ui/text/LanguageManager.h"
#include "tests/unit/visits/InSides.h"

namespace {

/// The ways into a match.
using WaysTest = InSides;

TEST_F(WaysTest, TappingAgainAndAgainChangesNothing) {
    for (const char* name : {"publicPorted", "TimeLimited"}) {
        SCOPED_TRACE(name);
        const std::size_t before = server.asked(12);
        server.fault(12, "late", 1, 1500);
        // The condition itself does the tapping: at each check without an own player the entrance
        // is started once more. Exactly one request beyond the earlier count then proves that the
        // repeated taps sent nothing.
        ASSERT_TRUE(visit.until([&, entrance = name] {
            if (PlayerEvent::own()) return true;
            Entrance::find(entrance)->start();
            return false;
        }));
        EXPECT_EQ(server.asked(12), before + 1);
        EXPECT_FALSE(BattleStartNet::Instance()->isSeeking());
        // The second round needs a lobby without an own player, or its first check would succeed
        // before any tap.
        Match::Instance()->resetAndPause();
        UIManager::goHome();
    }
}

TEST_F(WaysTest, AnotherWayInReplacesTheFirst) {
    server.fault(12, "late", 1, 1000);
    Entrance::find("publicPorted")->start();
    // The second entrance must start while the first request is under way, so the test first makes
    // sure that it has reached the server.
    ASSERT_TRUE(visit.until([&] { return server.asked(12) == 1; }));
    Entrance::find("TimeLimited")->start();
    ASSERT_TRUE(untilFighting());
    EXPECT_EQ(MatchPlan::now().mode, eOneLimited);
    EXPECT_EQ(MatchPlan::now().arena, eHeigh) << "servers expect that of timed rooms";
    // Leaves time for the delayed first answer to arrive during the match; it must not switch the
    // mode back.
    visit.pass(1.5);
    EXPECT_EQ(MatchPlan::now().mode, eOneLimited) << "the first answer came too late";
}

TEST_F(WaysTest, ThePlayerMayReturnToTheFirstWay) {
    server.fault(10, "late", 3, 500);
    for (const char* name : {"publicPorted", "TimeLimited", "publicPorted"}) {
        const std::size_t before = server.asked(40);
        Entrance::find(name)->start();
        // Moves on as soon as this entrance has sent its own request, without waiting for a match,
        // so that the three entrances overlap.
        ASSERT_TRUE(visit.until([&] { return server.asked(40) > before; }));
        visit.pass(0.3);
    }
    ASSERT_TRUE(untilFighting());
    // This is the mode of the third entrance. An answer meant for the second would have left
    // eOneLimited.
    EXPECT_EQ(MatchPlan::now().mode, eOneUnlimitedRoomNew);
}

TEST(FirstStartTest, TheLessonsBeginThoughTheServerIsSlow) {
    const Folder player;
    const GameServer server;
    // Requests of this kind stay unanswered until the release below, so the notice is still up
    // after four seconds.
    server.fault(40, "held");
    Visit visit(player, &server);
    visit.pass(4);
    EXPECT_TRUE(findText("Connecting…"));
    server.release(40);
    EXPECT_TRUE(visit.until([] { return Tutorial::now() && PlayerEvent::own(); }));
    EXPECT_FALSE(findText("Connecting…"));
}

TEST(FirstStartTest, AHeroForPlayingOnTwoDaysWaitsForTheEndOfTheLessons) {
    const Folder player;
    // The count is written before the visit is built, because the visit's constructor already
    // starts the game in this folder. The temporary store is gone by the end of the statement.
    Store(player / "store.db").setInt("totalStartUpgame", 2);
    Visit visit(player);
    ASSERT_TRUE(visit.until([] { return Tutorial::now() && PlayerEvent::own(); }));
    visit.pass(1);
    EXPECT_FALSE(findText("New hero!"));
}

/// A new player, who is led into the garden at once.
struct NewcomerTest : testing::Test {
    // The folder and the server stand before the visit, which is built from them and is destroyed
    // before them.
    const Folder player;
    GameServer server;
    Visit visit{player, &server};

    // A constructor can't hold gtest's ASSERT macros, which return from the function, so the
    // waiting has its own void method. If it fails here, gtest skips the test's body.
    NewcomerTest() { awaitGarden(); }
    void awaitGarden() {
        ASSERT_TRUE(visit.until([] { return Tutorial::now() && PlayerEvent::own(); }));
        EXPECT_EQ(GuideManager::Instance()->guideStep, StepFirst);
    }
    void leaveByTheDoor() {
        // Needs a running tutorial and an own player, as both are dereferenced; awaitGarden() has
        // waited for them.
        Tutorial::now()->shootOver(*PlayerEvent::own());
        ASSERT_TRUE(visit.until([] { return !Tutorial::now() && TempNetData::Instance()->isInGame; }));
    }
    /// Taps this in the lobby, which newcomers see when the server was slow.
    void wish(std::string_view entrance) {
        // The flag is off just while the game goes home and takes one step, so that the lobby
        // opens without lessons. It is on again before the entrance starts, which must then lead
        // back into the garden.
        Player::shared().isFirstGame = false;
        UIManager::goHome();
        visit.game.step();
        Player::shared().isFirstGame = true;
        EXPECT_FALSE(Tutorial::now());
        profile().setNickName("Bo");
        Entrance::find(entrance)->start();
        awaitGarden();
    }
    /// An ordinary match against bots.
    void expectOrdinary() {
        Match::Instance()->playOffline(eLow, "Bo");
        visit.pass(0.5);
        EXPECT_FALSE(Tutorial::now() || Player::shared().isLearning() || GuideManager::Instance()->wudi);
        EXPECT_TRUE(GameValues::Instance()->moveJoy->isShown());
        // One moving bot is enough to tell this match from the guided one, in which none of them
        // moves.
        EXPECT_TRUE(std::ranges::any_of(AIManager::Instance()->m_AIList,
                                        [](const Ref<Object>& bot) { return bot->get<Legs>()->isMoving(); }));
    }
};

TEST_F(NewcomerTest, ALinkToATeamThatIsGoneDoesNotEndTheLessons) {
    followInvitation("1001", "501");
    // The refusal has to be on screen before the next check means anything; until then the lessons
    // would be running anyway.
    ASSERT_TRUE(visit.until([] { return findText(text("join_team_error"_tid)); }));
    EXPECT_TRUE(Tutorial::now() && PlayerEvent::own() && profile().getIsFirstGame());
}

TEST_F(NewcomerTest, HowToShootIsToldOnlyInItsLesson) {
    const Object& hint = Tutorial::now()->object().at("page/aim");
    PlayerEvent::own()->arrows().onNetAttack();  // a click in the first lesson
    visit.pass(1.5);
    EXPECT_FALSE(hint.isShown());
    Tutorial::now()->eatExp();
    visit.pass(1);
    EXPECT_TRUE(hint.isShown());
}

TEST_F(NewcomerTest, TheFirstMatchIsGuidedAndOnlyThatOne) {
    leaveByTheDoor();
    EXPECT_FALSE(GameValues::Instance()->OnNet);
    visit.pass(1);
    // Standing bots are the mark of the guided match, and expectOrdinary() later looks for the
    // opposite.
    for (const Ref<Object>& bot : AIManager::Instance()->m_AIList) EXPECT_FALSE(bot->get<Legs>()->isMoving());
    ASSERT_TRUE(visit.untilAnswered());  // a sync tells how many gift boxes are left, but this match has none
    GameLogic::shared().UIRootController()->OnQuitGameBtnClick();  // before the first skill is chosen
    ASSERT_TRUE(visit.untilTop(UI_GameOver));
    visit.pass(0.5);
    // An empty text is what finger::tap returns for a tap that worked; anything else appears in
    // the failure message.
    EXPECT_EQ(finger::tap(visit.game, "buttons/home"), "");
    expectOrdinary();
}

TEST_F(NewcomerTest, WhoFallsWhileTheLastArrowWinsGetsHome) {
    leaveByTheDoor();
    PlayerEvent::own()->playFellGround();
    // The player is already down when the level climbs to 10, where a match at home ends, so the
    // fall and the victory overlap.
    for (LevelManager& own = *LevelManager::Instance(); own.getLevel() < 10;) own.addExp(50);
    ASSERT_TRUE(visit.until([] { return UIManager::GetUI(UI_GameOver); }));
    EXPECT_EQ(finger::tap(visit.game, "frame/end"), "");
    // Taps again at each check until one tap gets through, since the button need not be ready at
    // once.
    EXPECT_TRUE(visit.until([&] { return finger::tap(visit.game, "buttons/home").empty(); }));
}

TEST_F(NewcomerTest, WhoWantsToMeetOthersIsGuidedThereAndOnlyOnce) {
    for (const char* entrance : {"publicPorted", "TimeLimited"}) {
        SCOPED_TRACE(entrance);
        wish(entrance);
        leaveByTheDoor();
        EXPECT_TRUE(GameValues::Instance()->OnNet);
        EXPECT_EQ(GuideManager::Instance()->guideStep, StepThird);
        ASSERT_TRUE(visit.until([] { return SkillManager::Instance()->canChooseSkill; }));
        SkillManager::Instance()->choose(0);
        EXPECT_EQ(GuideManager::Instance()->guideStep, StepFourth);
        EXPECT_TRUE(GameValues::Instance()->moveJoy->isShown());
        // Goes past level 10 on purpose: an online match has to continue there, with no panel on
        // the stack.
        for (LevelManager& own = *LevelManager::Instance(); own.getLevel() < 12;) own.addExp(50);
        EXPECT_EQ(UIManager::GetStackTopUIType(), UI_Null) << "only a match at home ends at level 10";
        Match::Instance()->again();
        ASSERT_TRUE(visit.until([] { return GuideManager::Instance()->guideStep == None; }));
    }
    // Both entrances have had their guided match by now, so a further match must come without
    // guidance.
    expectOrdinary();
}

TEST_F(NewcomerTest, AFriendsLinkLeadsOutOfTheLessons) {
    // The link arrives in the middle of the lessons and has to replace them with the team panel,
    // leaving neither the tutorial nor the joystick behind.
    visit.phone.tell("openInvite", server.callFriend("share"));
    ASSERT_TRUE(visit.untilTop(UI_Team5V5Panel));
    EXPECT_FALSE(Tutorial::now());
    EXPECT_FALSE(GameValues::Instance()->moveJoy->isShown());
    UIManager::goHome();
    expectOrdinary();
}

}  // namespace

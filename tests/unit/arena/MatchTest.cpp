/*
 * Plays whole matches through a Visit and checks what surrounds the fighting: leaving, cleaning
 * up, kill messages, ranking boards, camera, health bars and the clock of a room. Most tests start
 * with playBeside(), which leaves a quiet arena with a chosen number of rivals, then set scores,
 * places or times directly and let some frames pass before they look at the screen. The online
 * cases need no server, since they write the plan and the room's times themselves. The last test
 * compares two complete matches step by step to show that the seed alone decides them.
 */
#include "engine/app/App.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/widget/Panels.h"
#include "engine/widget/controls/BackKey.h"
#include "game/arena/CameraManager.h"
#include "game/arena/FoodsManager.h"
#include "game/combat/AIManager.h"
#include "game/core/GameValues.h"
#include "game/core/debug/Debugger.h"
#include "game/hero/Attack.h"
#include "game/hero/Fall.h"
#include "game/hero/HPController.h"
#include "game/hero/PlayerEvent.h"
#include "game/hero/Referee.h"
#include "game/hero/Shot.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/look/HpSlider.h"
#include "game/hero/makeHero.h"
#include "game/hero/skills/SkillController.h"
#include "game/match/GameLogic.h"
#include "game/match/Match.h"
#include "game/match/boards/Ranking.h"
#include "game/match/boards/UIRootController.h"
#include "game/match/boards/UITimeController.h"
#include "game/match/end/MatchEnd.h"
#include "game/net/TempNetData.h"
#include "tests/Finger.h"
#include "tests/unit/visits/Visit.h"

namespace {

struct MatchTest : testing::Test {
    MatchTest() { profile().setIsFirstGame(); }
    void wait(double seconds) { visit.wait(seconds); }
    /// Starts a match with that many rivals, who stand idle, and without food.
    static void playBeside(std::size_t rivals) {
        Match::Instance()->playOffline(eLow, "Fox");
        AIManager& bots = *AIManager::Instance();
        // Rivals are stopped and the food is removed, so that scores and places change only when a
        // test changes them.
        bots.StopAI();
        FoodsManager::Instance()->reset();
        // The body destroys the last rival before the loop drops it from the list, so the front
        // ones stay. A number above that of the present rivals removes none.
        for (; bots.m_AIList.size() > rivals; bots.m_AIList.pop_back()) bots.m_AIList.back()->destroy();
    }
    // Declared before the visit, which is built on this folder and has to end before it.
    const Folder player;
    Visit visit{player};
};

TEST_F(MatchTest, LeavingAsksFirstAndTheQuestionGoesAwayByItself) {
    const auto ask = [this] { EXPECT_EQ(finger::tap(visit.game, "wayOut/quit"), ""); };
    const auto isAsked = [] { return findWidget("question/leave") != nullptr; };
    playBeside(0);
    wait(1);
    // Kept to tell later whether the same hero is still playing.
    const Ref<PlayerEvent> hero = PlayerEvent::own();
    ask();
    EXPECT_TRUE(isAsked());
    wait(6);
    EXPECT_FALSE(isAsked());
    // The back key works as a switch: the first press brings up the question, the next one
    // withdraws it.
    EXPECT_TRUE(BackKey::leave());
    wait(0.2);
    EXPECT_TRUE(isAsked());
    EXPECT_TRUE(BackKey::leave());
    EXPECT_FALSE(isAsked());
    EXPECT_EQ(PlayerEvent::own(), hero.get()) << "the match goes on";
    ask();
    ask();
    EXPECT_TRUE(isAsked()) << "a double tap is no answer";
    EXPECT_EQ(finger::tap(visit.game, "question/leave"), "");
    EXPECT_FALSE(isAsked());
    // Leaving may destroy the hero at once or let it fall first; either way it no longer plays.
    EXPECT_TRUE(!hero || hero->object().get<Fall>()->isDead());
}

TEST_F(MatchTest, AMatchLeavesNothingBehind) {
    std::vector<std::size_t> objects;
    for (int round = 0; round < 4; ++round) {
        Match::Instance()->playOffline(eLow, "Fox");
        ASSERT_TRUE(PlayerEvent::own());
        EXPECT_EQ(AIManager::Instance()->m_AIList.size(), 8u);
        wait(2);
        GameConfigs::GameOver(GameConfigs::GameOverType::GameOver);
        EXPECT_FALSE(PlayerEvent::own());
        EXPECT_FALSE(TempNetData::Instance()->isInGame);
        EXPECT_EQ(UIManager::GetStackTopUIType(), UI_GameOver);
        GameValues::Instance()->ObstacleObjects->destroyChildren();  // the map stays until the next match
        wait(2);
        objects.push_back(visit.game.world().objectCount());
    }
    // The first round is left out of the comparison, as it may create things that stay for good.
    // From the second on, the number of objects must not grow.
    EXPECT_EQ(objects[1], objects[2]);
    EXPECT_EQ(objects[1], objects[3]);
}

TEST_F(MatchTest, DevelopersSeeWhoBeatWhomOneMessageAtATime) {
    // Both switches are set before the match starts.
    KqDebug::shared().KILL_AI_LOGIC = KqDebug::shared().KILL_BROADCAST_LOGIC = true;
    playBeside(2);
    wait(4);  // until their protection has ended
    const std::vector<Ref<Object>> bots = AIManager::Instance()->m_AIList;
    for (const auto& [bot, name] : {std::pair{bots[0], "Bo"}, {bots[1], "Mia"}}) {
        PlayerEvent& target = *bot->get<PlayerEvent>();
        target.setName(name);
        // Fixes the number shown in brackets behind the victim's name.
        target.killCount = 0;
        // Both hits land in the same frame, with enough damage to kill at once, so the two
        // messages have to queue.
        Referee::now().hit({.target = target, .by = PlayerEvent::own(), .damage = 10'000});
    }
    wait(0.1);
    EXPECT_TRUE(findText("Fox[中士3]击杀了Bo[0]"));
    // The first message is gone after 2.9 seconds in all, and the second is up by 3.2.
    wait(2.8);
    EXPECT_FALSE(findText("Fox[中士3]击杀了Bo[0]"));
    wait(0.3);
    EXPECT_TRUE(findText("Fox[中士4]击杀了Mia[0]"));
    // Clearing the match also takes away a message that is still on show.
    Match::Instance()->clear();
    EXPECT_FALSE(findText("Fox[中士4]击杀了Mia[0]"));
}

/// What a line of a board shows: place, name and number.
std::string lineOf(const Object& board, std::size_t row) {
    const Object& line = *board.at("board/rows").children()[row];
    // A hidden line may still hold old text, so it is reported as a word of its own.
    if (!line.isShown()) return "nothing";
    return line.get<Label>()->text() + " " + line.at<Label>("Label1").text() + " " + line.at<Label>("Label2").text();
}

TEST_F(MatchTest, TheBoardRanksByScoreAndShowsThePlayersPlace) {
    playBeside(1);
    const Object& board = visit.game.world().find("UI")->at("rank(Clone)");
    const auto shown = [&board](std::size_t row) { return lineOf(board, row); };
    PlayerEvent& bot = *AIManager::Instance()->m_AIList.front()->get<PlayerEvent>();
    bot.setName("Bo");
    // The score is written directly, and the short wait gives the board time to pick it up.
    PlayerEvent::own()->skills().totalCount = 50;
    bot.skills().totalCount = 70;
    wait(0.2);
    EXPECT_EQ(shown(0), "#1 Bo 70");
    EXPECT_EQ(shown(1), "#2 Fox 50");
    EXPECT_EQ(shown(2), "nothing");
    PlayerEvent::own()->skills().totalCount = 90;
    wait(0.2);
    EXPECT_EQ(shown(0), "#1 Fox 90");
    // Rows 0 to 4 hold the best; row 5 always belongs to the player.
    EXPECT_EQ(shown(5), "#1 Fox 90") << "the player's own line";
    PlayerEvent::own()->fall().playFellGround();
    bot.skills().totalCount = 100;
    // The bot's new score must appear although the player has fallen, which shows that the board
    // is still being updated.
    wait(0.2);
    EXPECT_EQ(shown(0), "#1 Bo 100") << "the others play on";
    // Even without its object, the player keeps its line and its last score.
    PlayerEvent::own()->object().destroy();
    wait(0.2);
    EXPECT_EQ(shown(1), "#2 Fox 90") << "while the player is asked for one more try";
}

/// Where kills decide, a player who has caught up with the first is shown in their place.
TEST_F(MatchTest, TheBoardOfARoomShowsThePlayerAmongTheBestAndBelowThem) {
    playBeside(0);
    constexpr int own = 3;
    // Tells the boards which of the entries below is the player's.
    OneMatch::now().entityId = own;
    // All three have the same number of kills, so only the order sent by the server separates
    // them.
    const std::vector<ScoreData> ranks{{.eid = 1, .rank = 1, .name = "Al", .score = 4, .killed = 4},
                                       {.eid = 2, .rank = 2, .name = "Bo", .score = 4, .killed = 4},
                                       {.eid = own, .rank = 3, .name = "Fox", .score = 4, .killed = 4}};
    Templates& templates = visit.game.part<Templates>();
    Object* ui = visit.game.world().find("UI");
    const auto shown = [&](TemplateName board) {
        // Each board is a fresh copy that gets the ranks by hand, so no running match interferes.
        const Object& copy = *templates.copy(board, ui);
        copy.getInChildren<Ranking>()->onRankingUpdate(ranks);
        std::vector<std::string> lines;
        for (std::size_t row = 0; row < 6; ++row) lines.push_back(lineOf(copy, row));
        return lines;
    };
    EXPECT_EQ(shown("UIPanels/BattleRankingList/rank"_template),
              (std::vector<std::string>{"#1 Al 4", "#2 Bo 4", "#3 Fox 4", "nothing", "nothing", "#3 Fox 4"}));
    // On this board Fox, level with Al, trades lines with him, while the line at the bottom still
    // shows the place 3 that was sent.
    EXPECT_EQ(shown("UIPanels/BattleRankingList/rankTimer"_template),
              (std::vector<std::string>{"1 Fox 4", "2 Bo 4", "3 Al 4", "nothing", "nothing", "3 Fox 4"}));
}

TEST_F(MatchTest, TheCameraFollowsTheHeroAndWidensInTwoSteps) {
    playBeside(0);
    const Ref<Object>& eye = GameValues::Instance()->camera;
    // The camera hangs below the rig: the rig moves after the hero, and the camera itself changes
    // its angle.
    CameraManager& rig = *eye->parent()->get<CameraManager>();
    const Camera& camera = *eye->get<Camera>();
    const float first = camera.fieldOfView();
    PlayerEvent::own()->transform().setPosition({5, 1, 5});
    wait(2);
    EXPECT_NEAR(rig.transform().position().x, 5, 0.1f);
    const auto& [view, aimsFrom] = visit.game.part<AimFrom>();
    EXPECT_EQ(view.eye, camera.transform().worldPosition()) << "or the mouse points elsewhere";
    EXPECT_FLOAT_EQ(aimsFrom.x, 5);

    rig.setSniper();
    wait(1);
    // The view widens by 3 a second and is still on its way here; it stops at a quarter more than
    // at the start.
    EXPECT_NEAR(camera.fieldOfView(), first + 3, 0.1f);
    wait(9);
    EXPECT_FLOAT_EQ(camera.fieldOfView(), first * 1.25f);
    EXPECT_EQ(TempNetData::Instance()->width, 1600);
    rig.setSniper();
    wait(9);
    EXPECT_FLOAT_EQ(camera.fieldOfView(), first * 1.5f);
    // After two steps the widest view is reached, so further calls change nothing.
    rig.setSniper();
    rig.setSniper();
    wait(1);
    EXPECT_FLOAT_EQ(camera.fieldOfView(), first * 1.5f) << "it never narrows by itself";
    rig.resetCamera();
    // No frame passes in between: the reset takes effect at once, without gliding back.
    EXPECT_EQ(camera.fieldOfView(), first);
}

/// A display may show several pictures before the game's next step.
TEST_F(MatchTest, BarsAreOverTheirHeroesAsSoonAsTheWindowChanges) {
    playBeside(1);
    wait(3);
    const vec3 rival = AIManager::Instance()->m_AIList.front()->transform().position();
    // Brings the hero close to the rival; the wait then lets the camera and the bar settle before
    // the window changes.
    PlayerEvent::own()->transform().setPosition(rival + vec3(4, 0, 2));
    wait(3);
    const Transform& bar =
        HpSliderManager::shared().find(*AIManager::Instance()->m_AIList.front())->object().transform();
    visit.game.part<Panels>().setScreen({900, 700});
    // Read before any step has run. If the bar were only moved in the next step, the two places
    // would lie far apart.
    const vec3 atOnce = bar.worldPosition();
    wait(0.02);
    EXPECT_LT(glm::distance(atOnce, bar.worldPosition()), 2);
}

TEST_F(MatchTest, ATimedRoomEndsByItsClockNotByADeath) {
    // The plan has to be set first, because playAgain() starts whatever it says.
    MatchPlan::set({.mode = eOneLimited, .isOnline = true});
    Match::Instance()->playAgain();
    GameConfigs::GameOver(GameConfigs::GameOverType::GameOver);
    // A game over of the ordinary kind must not end a timed room.
    EXPECT_TRUE(TempNetData::Instance()->isInGame);
    TempNetData::Instance()->arrive();
    GameLogic::shared().UITimeController()->startDeadTime();  // no time is left, though no frame has said so
    wait(0.1);
    EXPECT_FALSE(TempNetData::Instance()->isInGame);
}

TEST_F(MatchTest, TheClockFollowsTheTimeOfTheRoom) {
    UITimeController& clock = *GameLogic::shared().UITimeController();
    EXPECT_EQ(clock.getTimeString(65), "01:05");
    // Minutes run on past 59 instead of turning into hours.
    EXPECT_EQ(clock.getTimeString(6000), "100:00");
    const Label& shown = visit.game.world().find("UI")->at<Label>("clocks/time/text");
    const Object& warning = visit.game.world().find("UI")->at("clocks/warning");

    TempNetData& room = *TempNetData::Instance();
    MatchPlan::set({.isOnline = true});
    clock.TIME = 90;
    room.roomCreateTime = 1000;
    room.roomEnterTime = 1000 + 25400;  // 64.6 seconds are left
    clock.startTime();
    // 90 seconds less the 25.4 since the room was created leave 64.6, and fractions are cut off.
    EXPECT_EQ(shown.text(), "01:04");
    EXPECT_EQ(shown.tint(), Colour());
    wait(0.7);
    // 64.6 - 0.7 = 63.9, shown as 63 seconds.
    EXPECT_EQ(shown.text(), "01:03");
    wait(4);
    EXPECT_EQ(shown.text(), "00:59");
    EXPECT_NE(shown.tint(), Colour()) << "the last minute is red";
    EXPECT_FALSE(warning.isShown());
    // Leaves about 10.9 seconds, by which time the warning must be up.
    wait(49);
    EXPECT_TRUE(warning.isShown());
    // The time has now run out, so both the warning and the clock disappear.
    wait(11);
    EXPECT_FALSE(warning.isShown());
    EXPECT_FALSE(shown.object().isShown());

    clock.startTime();
    wait(0.7);
    room.clockLead = 600'000;  // the frames come from another machine
    // Without the lead, this is the moment of entry, with 64.6 seconds left. The clock has already
    // run on from there and must not be set back: after 1.7 seconds it shows 62.9 as 01:02.
    room.serverTime = room.roomEnterTime + *room.clockLead;
    wait(1);
    EXPECT_EQ(shown.text(), "01:02");
    room.serverTime += 25'000;  // the device has slept meanwhile
    wait(1);
    // By the room's time 25 seconds have passed since the entry: 64.6 - 25 = 39.6.
    EXPECT_EQ(shown.text(), "00:39");
    room.serverTime += 1'900;  // the player has only read a message
    wait(1);
    // 26.9 seconds since the entry leave 37.7. Counting on from 39.6 by itself, the clock would be
    // at 38.6 and show 00:38.
    EXPECT_EQ(shown.text(), "00:37") << "or it would tick apart from those of friends";

    // One millisecond more than the 90 seconds that the room lasts.
    room.roomEnterTime = 1000 + 90001;
    clock.startTime();
    EXPECT_FALSE(shown.object().isShown()) << "the room has closed already";
}

/// Plays for a while with that seed: the player's hero runs about, shoots and eats. Returns the place and the health of
/// every hero in every step.
std::string story(Game& game, std::uint64_t seed) {
    // Seeded before the match starts, so that whatever the start draws at random is repeated too.
    game.random().reseed(seed);
    Match::Instance()->playOffline(eLow, "Fox");
    PlayerEvent& own = *PlayerEvent::own();
    own.health().addMaxHP(1e4f);  // outlives the story, whatever the balance
    // Three units along x, the direction in which the hero shoots below, so that shots have
    // somebody to hit.
    AIManager::Instance()->m_AIList.front()->transform().setPosition(own.transform().position() + vec3(3, 0, 0));
    std::string told;
    for (int step = 0; step < 600; ++step) {
        // The values in braces are evaluated from left to right, so both draws keep their order
        // with every compiler.
        if (step % 50 == 0) own.legs().run({game.random().real(-1, 1), game.random().real(-1, 1)});
        // The attack is held for ten steps and released, once every thirty steps.
        if (step % 30 == 0) own.attack().press({1, 0});
        if (step % 30 == 10) own.attack().release();
        game.step();
        for (const PlayerEvent* hero : game.world().findAll<PlayerEvent>()) {
            const vec3 place = hero->transform().position();
            std::array<char, 64> line{};
            // %a writes a float exactly, in hexadecimal, so even a difference in the last bit
            // shows up; rounded decimals could hide it.
            std::snprintf(line.data(), line.size(), "%d %a %a %a\n", step, place.x, place.z, hero->health().getHP());
            told += line.data();
        }
    }
    return told;
}

TEST_F(MatchTest, TheSameSeedPlaysTheSameMatchWhateverWasPlayedBefore) {
    const std::string alone = story(visit.game, 5);

    // The second visit has a folder of its own and runs while the first still exists, so nothing
    // the two share may influence the match.
    const Folder elsewhere;
    Visit later{elsewhere};
    profile().setIsFirstGame();
    Shot::make(makeHero({}), Weapon::of(Change_Boomerang))->leave(vec3(0), 0);  // uses types in another order
    story(later.game, 6);
    GameConfigs::GameOver(GameConfigs::GameOverType::GameOver);
    // An odd number of idle steps, so that the second story begins at a different moment in the
    // life of its game.
    for (int i = 0; i < 77; ++i) later.game.step();
    const std::string again = story(later.game, 5);
    // Guards against two empty or broken stories, which would be equal as well.
    EXPECT_GT(std::set(alone.begin(), alone.end()).size(), 10u);
    // Both ends have to be reached; otherwise a story that merely begins like the other would
    // pass.
    const auto [one, other] = std::ranges::mismatch(alone, again);
    // Prints from the start of the line with the first difference. In the very first line rfind()
    // finds nothing, and npos + 1 wraps round to 0, which is the right start.
    EXPECT_TRUE(one == alone.end() && other == again.end())
        << "from: " << alone.substr(alone.rfind('\n', static_cast<std::size_t>(one - alone.begin())) + 1, 60)
        << "\nto: " << again.substr(again.rfind('\n', static_cast<std::size_t>(other - again.begin())) + 1, 60);
}

}  // namespace

/*
 * Plays matches in rooms of a scripted server and checks what the game shows, what it reports and
 * what it pays. A test enters with play(), changes heroes on the server with add() and set(), and
 * waits until the game has followed. Other tests spoil frames or hold back requests, to see that a
 * lost link, a late reply or a kill costs the player nothing. Ranks are also told directly with
 * tell(), without frames of the server. Tests that play several matches have to clear the last one
 * and its panels before the next begins.
 */
#include <gtest/gtest.h>

#include "engine/space/Collider.h"
#include "engine/widget/Sight.h"
#include "game/activities/AllActivityVarSystem.h"
#include "game/activities/NianShouDataManager.h"
#include "game/arena/AgeManager.h"
#include "game/arena/CameraManager.h"
#include "game/arena/FoodsManager.h"
#include "game/combat/SkillManager.h"
#include "game/core/GameConfigs.h"
#include "game/core/GameValues.h"
#include "game/core/NativeDataManager.h"
#include "game/core/mode/ModeRules.h"
#include "game/data/ConditionManager.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/HPController.h"
#include "game/hero/LevelManager.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/look/HpSlider.h"
#include "game/hero/look/Look.h"
#include "game/hero/skills/SkillController.h"
#include "game/match/GameLogic.h"
#include "game/match/Match.h"
#include "game/match/boards/UIRootController.h"
#include "game/match/end/MatchEnd.h"
#include "game/match/panels/GiftBoxPanelManager.h"
#include "game/match/panels/UIRelivePanel.h"
#include "game/net/NetManager.h"
#include "game/net/NetUtil.h"
#include "game/net/battle/NetDataCache.h"
#include "game/ui/UIManager.h"
#include "tests/Finger.h"
#include "tests/copyStore.h"
#include "tests/unit/visits/InRoom.h"

namespace {

using RoomTest = InRoom;

TEST_F(RoomTest, OtherHeroesAreSeenRunningGrowingAndFalling) {
    play();
    EXPECT_TRUE(visit.until([] { return !FoodsManager::Instance()->chests().empty(); }));
    const int al = add({{"name", "Al"}, {"skin", 7}, {"does", "circle"}});
    // A monster with skin 2 is the big dragon, as the line after the wait confirms.
    const int dragon = add({{"name", ""}, {"skin", 2}, {"monster", 1}});
    ASSERT_TRUE(visit.until([&] { return copyOf(al) && copyOf(dragon); }));
    EXPECT_TRUE(copyOf(dragon)->isMonster && copyOf(dragon)->isBigDragon);
    // The player leaves and enters again, so this time both heroes are there before the player.
    // They have to be built from what the room already holds.
    Match::Instance()->resetAndPause();
    UIManager::PopAll();
    play();
    ASSERT_TRUE(visit.until([&] { return copyOf(al) && copyOf(dragon); }));
    EXPECT_EQ(copyOf(dragon)->look().body().transform().scale().x, 2) << "whoever was there first";
    EXPECT_EQ(copyOf(al)->skinId, 7);
    EXPECT_TRUE(visit.until([&] { return copyOf(al)->legs().isMoving(); }));

    set(al, {{"level", 5}, {"entered", 0}});
    // The level of another hero has to reach its copy as well, not just the player's own hero.
    ASSERT_TRUE(visit.until([&] { return copyOf(al)->skills().level == 5; }));
    set(al, {{"health", 0}});
    ASSERT_TRUE(visit.until([&] { return !copyOf(al); }));
    // Only the fallen hero disappears. The dragon shows that the others are not cleared with it.
    EXPECT_TRUE(copyOf(dragon));
}

TEST_F(RoomTest, TheNameOfWhoeverBeatsThePlayerGrows) {
    play();
    // Both stand where the player is, but only Al hunts. Bo is there for comparison and must not
    // be taken for the victor.
    const Json here{me()["x"], me()["y"]};
    const int al = add({{"name", "Al"}, {"skin", 7}, {"place", here}, {"does", "hunt"}});
    const int bo = add({{"name", "Bo"}, {"skin", 7}, {"place", here}});
    const auto barOf = [this](int hero) {
        const PlayerEvent* copy = copyOf(hero);
        // Empty as long as the copy or its bar is missing, so it can be waited for. After that
        // wait, size() may use the bar without asking.
        return copy ? HpSliderManager::shared().find(copy->object()) : nullptr;
    };
    ASSERT_TRUE(visit.until([&] { return barOf(al) && barOf(bo); }));
    const auto size = [&](int hero) { return barOf(hero)->object().at("Label_Name").transform().scale().x; };
    set(match.entityId, {{"health", 1}, {"entered", 0}});
    // With a health of 1, the next hit of Al is enough to beat the player.
    EXPECT_TRUE(visit.until([&] { return size(al) > 1; }));
    EXPECT_EQ(size(bo), 1);
}

TEST_F(RoomTest, TheServerLearnsWhatTheHeroDoesAndSetsItsLevelAndHealth) {
    play();
    PlayerEvent& own = *PlayerEvent::own();
    own.transform().setPosition({3, 1, -4});
    for (const int skill : {33, 27}) own.skills().switchSkillType(skill, ELearnSkillType::eLevel);
    // The server keeps the chosen skills under "1", in the order in which they were learned.
    ASSERT_TRUE(visit.until([&] { return me()["skills"]["1"] == Json::array({33, 27}); }));
    EXPECT_NEAR(me()["x"].get<float>(), 3, 0.2);
    // The server notes under "wrong" what it could not accept, so every message sent so far has to
    // be without such a note.
    for (const auto& message : server.seen("what=message")) ASSERT_TRUE(message["wrong"].is_null()) << message;

    set(match.entityId, {{"level", 3}, {"health", 50}, {"entered", 0}});
    // Level and health were set together, so once the health has arrived the level can be checked
    // without another wait.
    ASSERT_TRUE(visit.until([&] { return own.health().getHP() == 50; }));
    EXPECT_EQ(own.skills().level, 3);
}

/// Or heroes and food would pop up inside the picture.
TEST_F(RoomTest, TheServerLearnsHowMuchThePlayerSeesWhenTheWindowChanges) {
    play();
    CameraManager::now()->setSniper();
    visit.game.part<Panels>().setScreen({1000, 800});
    // The new size is told with a later message, so some time has to pass before the last one is
    // read.
    visit.pass(0.5);
    const Json told = server.seen("what=message").back()["content"];
    // 1250 to 1000 is the same ratio as 1000 to 800, so the reported view has the shape of the
    // window.
    EXPECT_EQ(told["w"], 1250);
    EXPECT_EQ(told["h"], 1000);
}

TEST_F(RoomTest, TheSmallMapShowsWhereTheHeroIs) {
    play();
    PlayerEvent::own()->transform().setPosition({30, 1, -40});
    ASSERT_TRUE(visit.until([] { return findWidget("me/spot"); }));
    visit.pass(0.1);
    // The parent carries the position. The map is flat, so x stays x, while z of the arena becomes
    // y: 30 and -40 must lie to the right and below.
    const vec3 shown = findWidget("me/spot")->parent()->transform().position();
    EXPECT_GT(shown.x, 0);
    EXPECT_LT(shown.y, 0);
}

TEST_F(RoomTest, EachLevelBringsOneSkill) {
    play();
    const auto learned = [] { return PlayerEvent::own()->skills().m_learnSkillList.size(); };
    for (const std::size_t level : {1, 2}) {
        set(match.entityId, {{"level", level}});
        ASSERT_TRUE(visit.until([&] {
            // The choice takes a moment to appear, so the tap is repeated until a skill has been
            // learned.
            finger::tap(visit.game, "skill2");
            return learned() == level;
        }));
        visit.pass(1);
        // A second choice for the same level would be open by now.
        EXPECT_FALSE(SkillManager::Instance()->SkillObject->isShown());
    }
}

TEST_F(RoomTest, EnoughMaximumHealthInARoomUnlocksAHero) {
    play();
    const auto isWon = [] { return ConditionManager::Instance()->checkUnlockTheSkin({"7:1:150"}); };
    // The same condition is asked before and after, so it is the added health that fulfils it.
    EXPECT_FALSE(isWon());
    PlayerEvent::own()->skills().switchSkillType(Ability_AddMaxHp1, ELearnSkillType::eLevel);
    EXPECT_TRUE(visit.until(isWon));
}

TEST_F(RoomTest, AClockSetBackDoesNotSilenceTheHero) {
    play();
    // The time of the device jumps back in the middle of the match. If sending depended on it, the
    // move below would not reach the server until the clock had caught up.
    static_cast<SetClock&>(visit.game.clock()).set(2020, 1, 1);
    PlayerEvent::own()->transform().setPosition({-3, 1, 4});
    ASSERT_TRUE(visit.until([&] { return std::abs(me()["x"].get<float>() + 3) < 0.2f; }));
}

/// Until the hero is revived, a room with monsters is sent the place where it fell, and any other room the origin.
TEST_F(RoomTest, AFallenHeroReportsThePlaceThatItsRoomExpects) {
    // Both rooms get the same place and the same fall, so the difference in the reports comes from
    // the mode.
    for (const EModeType mode : {eOneUnlimitedRoomNew, eOneLimited}) {
        play(mode);
        match.ReliveLevel = 1;
        PlayerEvent::own()->transform().setPosition({-3, 1, 4});
        // The place has to be known to the server before the fall, or the last report might still
        // show where the hero entered.
        ASSERT_TRUE(visit.until([&] { return std::abs(me()["x"].get<float>() + 3) < 0.2f; }));
        lose();
        ASSERT_TRUE(visit.until([] { return !PlayerEvent::own(); }));
        const auto last = [this] { return server.seen("what=message").back()["content"]; };
        // Waits for a message that was stamped after the fall, as older ones still tell the place
        // of the living hero.
        ASSERT_TRUE(visit.until([&, now = NetUtil::GetTimeStamp()] { return last()["timestamp"] > now; }));
        // The fraction is cut off. A hero near -3 gives -2 or -3, never 0, so comparing with 0
        // tells the two cases apart.
        const int x = last()["x"];
        EXPECT_EQ(x == 0, mode == eOneLimited) << x;
        Match::Instance()->resetAndPause();
        UIManager::PopAll();
    }
}

TEST_F(RoomTest, VictoriesOfTheLastMatchCountForUnlocking) {
    play();
    set(match.entityId, {{"kills", 7}, {"kills_above", 3}});
    // The victories must have arrived before the match ends, since the end takes over what is
    // known by then.
    ASSERT_TRUE(visit.until([&] { return match.topFightNum == 3; }));
    NativeDataManager::Instance()->SetGiftBoxCountsDay(0);
    GameConfigs::GameOver(GameConfigs::GameOverType::GameOver);
    ASSERT_TRUE(visit.until([] { return UIManager::GetUI(UI_GameOver) != nullptr; }));
    // The first part of a condition chooses what is counted. Its last part is the number that was
    // set above, 7 and 3.
    constexpr int beaten = 11, beatenAbove = 13;
    EXPECT_TRUE(ConditionManager::Instance()->checkUnlockTheSkin({std::to_string(beaten) + ":5:7"}));
    EXPECT_TRUE(ConditionManager::Instance()->checkUnlockTheSkin({std::to_string(beatenAbove) + ":5:3"}));
}

TEST_F(RoomTest, ARevivalIsPaidOnlyOnceTheHeroIsBack) {
    play();
    // The reference turns empty when this hero is destroyed, which later tells the revived hero
    // from the fallen one.
    const Ref<PlayerEvent> first = *PlayerEvent::own();
    match.ReliveLevel = 1;
    lose();
    ASSERT_TRUE(visit.untilTop(UI_RelivePanel));
    profile().setCoinNum(1000);
    UIManager::find<UIRelivePanel>(UI_RelivePanel)->onClickReliveByCoin();
    EXPECT_EQ(profile().CoinNum(), 1000) << "it is not back yet";
    // The old hero must be gone and a living one there. Looking for a hero alone could find the
    // old one and check the coins too early.
    ASSERT_TRUE(visit.until([&] { return !first && PlayerEvent::own() && !PlayerEvent::own()->getIsDead(); }));
    EXPECT_LT(profile().CoinNum(), 1000);
    // The server must agree, otherwise the player would have paid for a hero that exists in this
    // game alone.
    EXPECT_TRUE(me()["revived"]);
}

/// The server keeps chosen skills and found ones apart, so it cannot tell which weapon came last.
TEST_F(RoomTest, AHeroComesBackWithTheWeaponInItsHand) {
    for (const bool hasFallen : {true, false}) {
        SCOPED_TRACE(hasFallen ? "after a fall" : "after a lost link");
        play(hasFallen ? eOneLimited : eOneUnlimitedRoomNew);
        const Ref<PlayerEvent> first = *PlayerEvent::own();
        first->skills().switchSkillType(Change_Sickle, ELearnSkillType::eLevel);
        // The cannon is found after the sickle was chosen, so it is the weapon in hand. From the
        // server's lists alone this order cannot be seen.
        first->skills().switchSkillType(Change_LaserCannon, ELearnSkillType::eMonster);
        // Found skills are listed under "2". The plus turns the enumerator into a plain number, as
        // it stands in the list.
        const auto found = [&] { return std::ranges::count(me()["skills"]["2"], Json(+Change_LaserCannon)); };
        ASSERT_TRUE(visit.until([&] { return found() == 1; }));
        if (hasFallen) {
            lose();
        } else {
            // Here the hero does not fall: the link ends, and the player enters the same kind of
            // room again.
            server.fault("frame", "status");
            ASSERT_TRUE(visit.untilTop(UI_Start));
            play();
        }
        ASSERT_TRUE(visit.until([&] { return !first && PlayerEvent::own(); }));
        EXPECT_EQ(PlayerEvent::own()->arrows().weapon().type, Change_LaserCannon);
        // The game tells the server of the weapon once more after coming back. The list therefore
        // holds it twice, and the others learn which one is in use.
        EXPECT_TRUE(visit.until([&] { return found() == 2; })) << "everybody sees it";
        // Clears the match and its panels, so that the second case does not begin with those of
        // the first.
        Match::Instance()->resetAndPause();
        UIManager::PopAll();
    }
}

TEST_F(RoomTest, WhoEntersAgainToAFallenHeroComesBackWithIt) {
    server.setRooms({{"manners", {"holds"}}});
    play(eOneLimited);
    lose();
    ASSERT_TRUE(visit.until([] { return !PlayerEvent::own(); }));
    // No revival is bought here. The player leaves the match while the hero is down and enters the
    // same mode again.
    Match::Instance()->resetAndPause();
    play(eOneLimited);
    EXPECT_TRUE(me()["revived"]);
}

TEST_F(RoomTest, ALostLinkLeadsHomeAndTheNextMatchStartsClean) {
    play();
    server.fault("frame", "status");
    ASSERT_TRUE(visit.untilTop(UI_Start));
    // The player is told once of the lost link, not again for every frame that fails.
    EXPECT_EQ(Visit::toasts().size(), 1u);
    EXPECT_FALSE(match.isInGame);

    play();
    // Three damaged frames are not a lost link. The match has to read on, which the server's time
    // shows by advancing.
    server.fault("frame", "cut", 3);
    const auto time = match.serverTime.load();
    ASSERT_TRUE(visit.until([&] { return match.serverTime > time + 200; }));
    EXPECT_TRUE(match.isInGame);

    // A player who starts a match against bots is not taken into a room that is found later.
    server.fault(12, "held");
    Match::Instance()->resetAndPause();
    enter(eOneUnlimitedRoomNew);
    // The two matches before have asked for a room too, so the third request is the one that is
    // being held.
    ASSERT_TRUE(visit.until([&] { return server.asked(12) == 3; }));
    Match::Instance()->playOffline(eLow, "Bo");
    // The room arrives while the match against bots is running. It must neither bring the game
    // onto the net nor take away its hero.
    server.release(12);
    visit.pass(1);
    EXPECT_FALSE(GameValues::Instance()->OnNet);
    EXPECT_TRUE(PlayerEvent::own());
}

TEST_F(RoomTest, AWeakLinkShowsOnThePlayersOwnBar) {
    const auto isMarked = [](const PlayerEvent& hero) {
        const HpSlider* bar = HpSliderManager::shared().find(hero.object());
        // Without a bar the answer is no, so a hero that was just created can be asked as well.
        return bar && bar->object().child("Sprite_Wifi")->isShown();
    };
    server.setRooms({{"link_settings", {{"diagnoseOpen", 1}, {"delayTolerate", -1}}}});  // no link is that fast
    play();
    const int al = add({{"name", "Al"}, {"skin", 7}});
    // Both conditions are awaited together, so that the other hero is already there when its
    // missing mark is checked.
    ASSERT_TRUE(visit.until([&] { return copyOf(al) && isMarked(*PlayerEvent::own()); }));
    // The delay is that of this player's link, so another hero must not be marked with it.
    EXPECT_FALSE(isMarked(*copyOf(al)));
}

/// In the old rooms a fallen hero sends nothing, which must not count against the link.
TEST_F(RoomTest, TheSilenceOfAFallenHeroIsNoBadLink) {
    server.setRooms({{"link_settings", {{"diagnoseOpen", 1}}}});
    NativeDataManager::Instance()->SetGiftBoxCountsDay(0);
    int slow = 0;
    // Steps the game a given number of times and adds up in how many of these steps the link was
    // called slow. The condition is asked once per step, so a short moment is noticed too.
    const auto playOn = [&](int steps) {
        return visit.until([&] {
            slow += NetManager::Instance()->isNetSlow();
            return --steps < 0;
        });
    };
    // Played twice, because the time of silence from the first fall must not be carried over into
    // the next match.
    for (int life = 0; life < 2; ++life) {
        play(eOneUnlimited);
        playOn(60);
        lose();
        // Far more steps than the fallen hero would need to be noticed as silent, if its silence
        // counted.
        playOn(180);
        EXPECT_TRUE(UIManager::GetUI(UI_GameOver));
        UIManager::PopAll();
    }
    EXPECT_EQ(slow, 0);
}

/// A hero that has fallen far from where the server sees it says nothing about the link.
TEST_F(RoomTest, TheLastPlaceOfAFallenHeroIsNoBadLink) {
    server.setRooms({{"link_settings", {{"diagnoseOpen", 1}}}});
    play(eOneLimited);
    const auto isBad = [] { return NetManager::Instance()->isDisplacementOverLarge(); };
    lose();
    // While the hero is still there, it is put 9 away from its last place on the server in each
    // step. So the distance is large at the moment in which it falls.
    ASSERT_TRUE(visit.until([&] {
        if (PlayerEvent* own = PlayerEvent::own())
            own->transform().setPosition({match.lastPlayerServerPos.x + 9, 1, 0});
        return !PlayerEvent::own();
    }));
    // The link is judged again after the hero has gone, when no new place will come to correct the
    // distance.
    visit.game.step();
    EXPECT_FALSE(isBad());
}

TEST_F(RoomTest, AHeroRevivedAfterTheEndDoesNotCloseTheGiftBox) {
    // Long enough for the room to revive the hero while the gift box is open.
    constexpr double untilBack = 6;
    server.setRooms({{"manners", {"goes on"}}});
    play(eOneLimited);
    lose();
    // The hero has to be down before the room closes, so that its revival falls into the time
    // after the end.
    ASSERT_TRUE(visit.until([] { return !PlayerEvent::own(); }));
    closeRoom();
    ASSERT_TRUE(visit.untilTop(UI_GIFT_BOX));
    visit.pass(untilBack);
    EXPECT_EQ(UIManager::GetStackTopUIType(), UI_GIFT_BOX);
}

/// It may stay open for long, and the server would go on telling the player of the room.
TEST_F(RoomTest, WhoeverGetsAGiftBoxHasLeftTheRoom) {
    // One kind of room stands twice in the list, so it is also entered directly after itself.
    for (const EModeType mode : {eOneLimited, eTeamLimited, eOneUnlimited, eOneUnlimited}) {
        SCOPED_TRACE(mode);
        play(mode);
        // Kept for the calls below, which need the number of the hero in this match.
        const std::int64_t entity = match.entityId;
        set(entity, {{"entered", 0}, {"level", 5}});  // it may be what the match pays for
        ASSERT_TRUE(visit.until([] { return LevelManager::Instance()->getLevel() == 5; }));
        // A timed match ends with its room, any other with the fall of the hero.
        ModeRules::now().isTimed ? closeRoom() : set(entity, {{"health", 0}});
        ASSERT_TRUE(visit.untilTop(UI_GIFT_BOX));
        // Checked while the box is still open, because the link has to be given up before the
        // player closes it.
        EXPECT_TRUE(visit.until([] { return !NetManager::Instance()->GetSocketState(); }));
        UIManager::find<GiftBoxPanelManager>(UI_GIFT_BOX)->OnCloseClick();
        ASSERT_TRUE(visit.until([] { return UIManager::GetStackTopUIType() != UI_GIFT_BOX; }));
        // Ends the visit to this room completely, since the next mode is entered from the lobby.
        MatchEnd::goHome();
    }
}

TEST_F(RoomTest, ATimedMatchEndsOnItsResultWhateverHappensToItsServer) {
    // The result on top is not enough, the match itself must have ended too.
    const auto hasEnded = [&] {
        return !match.isInGame && UIManager::GetStackTopUIType() == UI_SingleLimitedResultView;
    };
    NativeDataManager::Instance()->SetGiftBoxCountsDay(0);  // so the result comes at once
    UserArenaOne& arena = profile().arenaData().arenaList.at(eLow);
    // The score would already do for the next arena, yet that one is still locked. It is the end
    // of a match that has to unlock it.
    arena.maxonlineScore = GameConfigs::shared().ArenaHeighScore;
    ASSERT_FALSE(profile().getArenaUnlock(eHeigh));
    play(eOneLimited);
    closeRoom();
    ASSERT_TRUE(visit.until(hasEnded)) << "it said so";
    // The sound of victory must be heard once, although the end may be noticed in more than one
    // way.
    EXPECT_EQ(std::ranges::count(visit.phone.heard, "victory", &ScriptedPhone::Heard::clip), 1);
    EXPECT_EQ(arena.gameNumber, 1);
    EXPECT_TRUE(profile().getArenaUnlock(eHeigh));

    // From now on the server does not announce the end, so the game has to find out by its own
    // clock that the ten seconds are over.
    server.setRooms({{"open_time", 10}, {"forgets_time", true}});
    for (const bool hangsUp : {false, true}) {
        Match::Instance()->resetAndPause();
        UIManager::PopAll();
        play(eOneLimited);
        // In the second case the link is gone as well. A lost link leads home elsewhere, but a
        // timed match whose time is up must still show its result.
        if (hangsUp) server.fault("frame", "last");
        ASSERT_TRUE(visit.until(hasEnded)) << (hangsUp ? "it hung up" : "it forgot");
    }

    Match::Instance()->resetAndPause();
    UIManager::PopAll();
    // The room closes before the fallen hero can be revived, so the match has to end without a
    // living hero.
    server.setRooms({{"open_time", 9}});
    play(eOneLimited);
    lose();
    ASSERT_TRUE(visit.until(hasEnded)) << "there was no time to come back";

    // The request for the next room is lost. The player must land in the lobby, and the result of
    // the last match must be closed.
    server.fault(12, "dropped");
    Match::Instance()->again();
    ASSERT_TRUE(visit.untilTop(UI_Start));
    EXPECT_FALSE(UIManager::GetUI(UI_SingleLimitedResultView)) << "it would lie over the lobby";
}

TEST_F(RoomTest, AGiftBoxRespectsTheDailyLimitAndALateReplyReachesTheResult) {
    // Of 500 coins a day 495 are already earned, so 5 are left whatever the match is worth.
    server.setAccount(DeviceHelper::getDeviceId(), {{"match_coins", 495}, {"match_coin_limit", 500}});
    play(eOneLimited);
    closeRoom();
    ASSERT_TRUE(visit.untilTop(UI_GIFT_BOX));
    auto& box = *UIManager::find<GiftBoxPanelManager>(UI_GIFT_BOX);
    ASSERT_TRUE(visit.until([&] { return box.finalReward > 0; }));
    EXPECT_EQ(box.finalReward, 5);
    // Holds back the reply that says what was really paid. Closing the box must not wait for it.
    server.fault(37, "held");
    box.OnCloseClick();
    ASSERT_TRUE(visit.untilTop(UI_SingleLimitedResultView));
    // As long as the answer is missing, the result claims neither a gain nor that there was none.
    EXPECT_FALSE(findText("+ 5") || findText("Nothing earned this time"));
    server.release(37);
    // The panel is already open when the reply comes, so it has to fill in the amount afterwards.
    EXPECT_TRUE(visit.until([] { return findText("+ 5"); }));
    EXPECT_TRUE(findWidget("card/earned/limit")) << "more will not come today";
}

/// The clocks of players differ a little, so others may have left when this player's match ends.
TEST_F(RoomTest, APlayerIsPaidForTheirOwnPlaceWhoeverLeavesFirst) {
    play(eOneLimited);
    // The ranks must have been opened by the real match before the lists of this test replace
    // those of the server.
    ASSERT_TRUE(visit.until([] { return !NetDataCache::Instance()->getRankList().empty(); }));
    // No more frames get through, or their ranks would overwrite the ones told below.
    server.fault("frame", "missing", 100'000);
    visit.pass(0.2);  // lets frames already on their way arrive
    const ScoreData best{.eid = 77, .rank = 1, .name = "Ada", .killed = 5};
    ScoreData own{.eid = match.entityId, .rank = 2, .name = "Bo", .killed = 3};
    ScoreData equal{.eid = 79, .rank = 3, .name = "Cy", .killed = 3};
    // Bo under number 78 is the player before coming back. That old entry must not count as
    // another player who has left, or the place would be the third.
    tell({best, {.eid = 78, .rank = 2, .name = "Bo", .killed = 3}});  // came back with another number
    tell({best, own, equal});
    // Ada has left, so the list now calls the player the first. She had 5 victories against 3, so
    // the place that counts is still the second.
    own.rank = 1, equal.rank = 2;
    tell({own, equal});
    // This list is marked as the last one. What is told after it must not change the result, even
    // with 9 victories.
    tell({own}, true);
    own.killed = 9;
    tell({own});  // too late to count
    NetDataCache::Instance()->setTimeTriaEnd(NetDataCache::isOver);
    ASSERT_TRUE(visit.untilTop(UI_GIFT_BOX));
    auto& box = *UIManager::find<GiftBoxPanelManager>(UI_GIFT_BOX);
    ASSERT_TRUE(visit.until([&] { return box.finalReward > 0; }));
    EXPECT_EQ(box.finalReward, 60) << "the second place";
    box.OnCloseClick();
    ASSERT_TRUE(visit.untilTop(UI_SingleLimitedResultView));
    // The server has to be told the same amount that the box has shown.
    EXPECT_EQ(server.seen("what=request&key=37").at(0)["content"]["coinNum"], 60);
    EXPECT_TRUE(findText("Ada")) << "she did best";
}

TEST_F(RoomTest, WhoeverLeavesKeepsTheirPlaceEvenBesideANamesake) {
    // Sets up the plan and the book of scores by hand, as the counting of places needs no room on
    // the server.
    MatchPlan::set({.mode = eOneLimited, .isOnline = true});
    Scorebook::shared().open();
    match.entityId = 1;
    const ScoreData best{.eid = 77, .rank = 1, .name = "Max", .killed = 5};
    // Two players are called Max. The one with 4 victories is missing from the next list, while
    // the other stays.
    tell({best, {.eid = 78, .rank = 2, .name = "Max", .killed = 4}, {.eid = 1, .rank = 3, .name = "Bo", .killed = 3}});
    tell({best, {.eid = 1, .rank = 2, .name = "Bo", .killed = 3}});
    Scorebook::shared().close(GameConfigs::GameOverType::GameOver);
    // The list ends with the player in second place, but the Max who left was better too. Telling
    // players apart by name alone would lose him and give 2.
    EXPECT_EQ(Outcome::last().own.rank, 3);
}

TEST_F(RoomTest, WithoutAKillTheLastOfTheListIsTheBest) {
    MatchPlan::set({.mode = eOneLimited, .isOnline = true});
    Scorebook::shared().open();
    match.entityId = 1;
    // Nobody has a victory, so the best is the last proper entry. The one with a negative number
    // and no name stands behind Ada and has to be passed over.
    tell({{.eid = 1, .rank = 1, .name = "Bo"}, {.eid = 2, .rank = 2, .name = "Ada"}, {.eid = -3, .rank = 3}});
    Scorebook::shared().close(GameConfigs::GameOverType::GameOver);
    UIManager::CreateUI(UI_SingleLimitedResultView);
    visit.pass(0.5);
    EXPECT_EQ(findWidget("card/mvp/name")->get<Label>()->text(), "Ada");
}

TEST_F(RoomTest, TheTimeToEnterARoomIsReported) {
    play();
    ASSERT_TRUE(visit.until([&] { return server.asked(14) > 0; }));
    EXPECT_TRUE(server.seen("what=request&key=14").at(0)["wrong"].is_null());
    // The phone gets the event once, while the server gets the request that is checked above.
    EXPECT_EQ(visit.phone.take("event TK_TIME_CONSUME_UNLIMITED").size(), 1u);
}

TEST_F(RoomTest, ARoomWithoutAMapStillShowsTheRanks) {
    // A room whose map is 0 has no picture for the small map. The board with the ranks lies on the
    // same panel and must be built all the same.
    const Json room = Json::parse(R"({"roomId": 1, "state": 0, "createTime": 0, "beginTime": 0, "aliveNumber": 0,
                                      "level": 0, "number": 0, "roomMap": 0})");
    server.setRooms({{"link_settings", {{"room", room}}}});
    play();
    EXPECT_TRUE(visit.until([] { return findWidget("rankExpandMap(Clone)/board"); }));
}

/// Rooms whose server revives nobody sell no revival.
TEST_F(RoomTest, AFallEndsTheMatchWhereNoRevivalIsSold) {
    struct Case {
        EModeType mode;
        int sold;
    };
    // The two kinds of room use this value differently, so 1 is given to the old room and 0 to the
    // new one. Both must skip the offer, although the level for a revival is reached.
    for (const auto& [mode, sold] : {Case{eOneUnlimited, 1}, Case{eOneUnlimitedRoomNew, 0}}) {
        play(mode);
        NativeDataManager::Instance()->SetGiftBoxCountsDay(0);
        match.battleReviveType = sold;
        match.ReliveLevel = 1;
        set(match.entityId, {{"entered", 0}, {"score", 70}});
        ASSERT_TRUE(visit.until([&] { return match.score >= 70; }));
        set(match.entityId, {{"health", 0}});
        // Takes the first panel that opens, whichever it is. Waiting for the expected one could
        // overlook an offer shown before it.
        ASSERT_TRUE(visit.until([] { return UIManager::GetStackTopUIType() != UI_Null; }));
        EXPECT_EQ(UIManager::GetStackTopUIType(), UI_GameOver) << mode;
        // The final score is the score of the match times a fixed factor, so 70 points give at
        // least 70 times that factor.
        EXPECT_GE(profile().getFinalScore(), 70 * AgeManager::onNetTimes);
        // Otherwise the second case could pass with the score left by the first.
        profile().setFinalScore(0);
        UIManager::PopAll();
    }
}

/// A player who leaves a good match, and whose game is then killed.
struct LeavingTest : RoomTest {
    // What a match with level 5 and a score of 1111 pays, in the two parts in which it arrives.
    static constexpr int forScore = 200, forLevel = 16;  // coins

    void grow() {
        play();
        set(match.entityId, {{"level", 5}, {"score", 1111}});
        // Both values have to arrive before the player leaves, since the pay is worked out from
        // what the game knows then.
        ASSERT_TRUE(visit.until([&] { return LevelManager::Instance()->getLevel() == 5 && match.score >= 1111; }));
    }
    void leave() {
        grow();
        GameLogic::shared().UIRootController()->OnQuitGameBtnClick();
    }
    // Copies the store as it lies on the disk at this moment and starts a second game from it.
    // What the first game holds in memory alone is therefore lost, as with a kill.
    void expectPaidAfterKill() {
        // Nothing may be paid yet, or the coins found after the new start could be the old ones.
        EXPECT_EQ(profile().CoinNum(), 0);
        const Folder left;
        copyStore(player, left);
        Visit again(left, &server);
        // The coins for the score are there as soon as the game has started. Those for the level
        // come later, so they are waited for.
        EXPECT_EQ(profile().CoinNum(), forScore);
        EXPECT_TRUE(again.until([] { return profile().CoinNum() == forScore + forLevel; }));
    }
};

TEST_F(LeavingTest, IsPaidIfKilledOnTheGiftBox) {
    leave();
    ASSERT_TRUE(visit.untilTop(UI_GIFT_BOX));
    expectPaidAfterKill();
}

TEST_F(LeavingTest, IsPaidIfKilledBeforeTheServerHasAnswered) {
    constexpr int quit = 19;
    // Holds back the reply to the leaving of the room, so the kill comes while the game is still
    // waiting for it.
    server.fault(quit, "held");
    leave();
    ASSERT_TRUE(visit.until([&] { return server.asked(quit) > 0; }));
    visit.game.step();  // a kill loses the last frame
    expectPaidAfterKill();
}

TEST_F(LeavingTest, IsPaidIfKilledBeforeTheChoiceToComeBack) {
    grow();
    match.ReliveLevel = 1;
    // The hero is down and the player has not decided yet. The match could go on, but its pay must
    // already be saved.
    lose();
    ASSERT_TRUE(visit.untilTop(UI_RelivePanel));
    expectPaidAfterKill();
}

TEST_F(LeavingTest, IsPaidIfTheGameIsClosedWhileTheHeroLives) {
    grow();
    // The pause is the last thing that the game hears before it is closed, so the match has to be
    // saved right there.
    Match::Instance()->onPause();
    expectPaidAfterKill();
}

TEST_F(LeavingTest, IsPaidAtHomeIfTheServerHasRemovedTheHero) {
    grow();
    server.fault("frame", "status");
    ASSERT_TRUE(visit.untilTop(UI_Start));
    // There is no kill here: the same game has to pay after it was sent home, without a gift box.
    EXPECT_TRUE(visit.until([] { return profile().CoinNum() == forScore + forLevel; }));
}

TEST_F(LeavingTest, IsPaidAtHomeForAFallIfTheLinkIsLostAfterComingBack) {
    grow();
    match.ReliveLevel = 1;
    profile().setCoinNum(1000);
    lose();
    ASSERT_TRUE(visit.untilTop(UI_RelivePanel));
    UIManager::find<UIRelivePanel>(UI_RelivePanel)->onClickReliveByCoin();
    ASSERT_TRUE(visit.until([] { return PlayerEvent::own() && !PlayerEvent::own()->getIsDead(); }));
    // The revival costs 100 of the 1000 coins.
    EXPECT_EQ(profile().CoinNum(), 900);
    server.fault("frame", "status");
    ASSERT_TRUE(visit.untilTop(UI_Start));
    // 900 + 200 + 16 makes 1116. The fall had already saved a match to be paid, and coming back
    // must neither lose it nor pay it twice.
    EXPECT_TRUE(visit.until([] { return profile().CoinNum() == 900 + forScore + forLevel; }));
}

/// The server keeps the hero for a while, so its player may come back to it, even after a new start.
TEST_F(LeavingTest, IsPaidOnceWhoeverComesBackToTheSameHero) {
    constexpr int forAnotherLevel = 4;
    grow();
    const std::int64_t hero = match.entityId;
    // Shortens the time for which the game bears the silence of the server, so that the test does
    // not wait long for the lost link.
    NetManager::Instance()->patience = std::chrono::seconds(1);
    server.fault("frame", "missing", 100'000);
    ASSERT_TRUE(visit.untilTop(UI_Start));
    // The match is paid for the first time here, before the store is copied. The second game
    // therefore starts with these coins.
    ASSERT_TRUE(visit.until([] { return profile().CoinNum() == forScore + forLevel; }));
    server.fault("frame", "missing", 0);
    const Folder left;
    copyStore(player, left);

    Visit again(left, &server);
    enter(eOneUnlimitedRoomNew);
    const TempNetData& room = *TempNetData::Instance();
    // Level 5 right after entering proves that this is the old hero and not a new one.
    ASSERT_TRUE(again.until([&] { return room.playerLevel == 5; }));
    // The second game is another visit, so the hero is named by the room and by the number that
    // was kept from the first.
    server.setRoom({{"room", room.roomId}, {"hero", hero}, {"set", {{"level", 6}, {"score", 1200}}}});
    ASSERT_TRUE(again.until([&] { return room.playerLevel == 6 && room.score >= 1200; }));
    server.fault("frame", "status");
    ASSERT_TRUE(again.untilTop(UI_Start));
    // 200 + 16 + 4 makes 220. Only what was added since the first pay may come, here one level, as
    // the higher score brings no further coins.
    EXPECT_TRUE(again.until([] { return profile().CoinNum() == forScore + forLevel + forAnotherLevel; }));
}

TEST_F(RoomTest, APartyAsksTheServerWhetherItsTimeIsOver) {
    server.setRooms({{"open_time", 10}});  // seconds of the game, long enough to enter
    play(eTeamLimited);
    set(match.entityId, {{"score", 7000}});
    ASSERT_TRUE(visit.until([&] { return match.score >= 7000; }));
    ASSERT_TRUE(visit.until([&] { return !match.isInGame; })) << "though no frame has said so";
    // The game has asked by itself once its own clock had run out. One question must be enough,
    // without repeating it in each frame.
    EXPECT_EQ(server.asked(19), 1u);
    EXPECT_EQ(profile().getFinalScore(), match.score);
    // The score counts as the best of the arena as soon as the match is over, before any panel is
    // closed.
    EXPECT_EQ(profile().arenaData().arenaList.at(eLow).maxonlineScore, match.score);
    NativeDataManager::Instance()->SetGiftBoxCountsDay(0);
    EXPECT_TRUE(visit.untilTop(UI_RoomOver));
}

TEST_F(RoomTest, EachPieceOfFoodIsEatenOnceAndTheServerPaysForIt) {
    play();
    // Finds a piece that can still be eaten, or nothing, so that it can be used as a condition to
    // wait for.
    const auto lying = [] {  // without eaten pieces, which still fly to the hero
        const auto& pieces = GameValues::Instance()->ExpObjects->children();
        const auto piece = std::ranges::find_if(pieces, [](Object* one) { return one->get<Collider>()->isEnabled(); });
        return piece == pieces.end() ? nullptr : *piece;
    };
    PlayerEvent& own = *PlayerEvent::own();
    for (int meals = 1; meals <= 5; ++meals) {
        ASSERT_TRUE(visit.until(lying));
        const vec3 food = lying()->transform().position();
        // Places the hero on the piece but at its own height, since the height of the food is not
        // that of a hero.
        own.transform().setPosition({food.x, PlayerEvent::playerY, food.z});
        const int before = match.score;
        // The score comes from the server, so its rise shows that the meal was reported and
        // accepted.
        ASSERT_TRUE(visit.until([&] { return match.score > before; }));
    }
    std::map<int, int> eaten;
    for (const auto& message : server.seen("what=message"))
        if (const int id = message["content"]["args"]["eatObjId"]; id != -1) ++eaten[id];
    // There may be more than five, as the hero can touch other pieces on its way.
    EXPECT_GE(eaten.size(), 5u);
    for (const auto& [id, times] : eaten) EXPECT_EQ(times, 1) << id;
}

TEST_F(RoomTest, APlayerLeftAloneInAnOldRoomGoesHome) {
    play(eOneUnlimited);
    NativeDataManager::Instance()->SetGiftBoxCountsDay(0);
    const double entered = GameValues::Instance()->enterGameTime;
    ASSERT_TRUE(visit.untilTop(UI_GameOver));
    // The player is not sent home at once: more than 32 seconds have to pass after entering.
    EXPECT_GT(visit.game.time() - entered, 32);
    const Json leaver = server.seen("what=request&key=19").at(0)["content"];
    // The room is left properly, with the number of the hero, so that the server need not wait for
    // it.
    EXPECT_EQ(leaver["eid"], match.entityId);
}

/// Every result leads to the team that invited the player.
TEST_F(RoomTest, LeavingForAnInvitationLeadsToItsTeam) {
    using End = GameConfigs::GameOverType;
    int taken = 0;
    // Counts how often the invitation is passed on. The counter stays up for both matches, so a
    // call too many shows at the end.
    MatchEnd::Instance()->invitationTaken.add(*MatchEnd::Instance(), [&] { ++taken; });
    for (const auto& [mode, result] :
         {std::pair{eOneLimited, UI_SingleLimitedResultView}, {eOneUnlimitedRoomNew, UI_GameOver}}) {
        play(mode);
        // The two modes end by different calls, but with the same reason. Their results must
        // behave alike.
        mode == eOneLimited ? MatchEnd::Instance()->over(End::GameOver_5v5Match)
                            : GameConfigs::GameOver(End::GameOver_5v5Match);
        EXPECT_EQ(UIManager::GetStackTopUIType(), result);
        ASSERT_TRUE(visit.until([] { return findWidget("invited/button_match"); }));
        // Another match must not be offered to a player who is about to join a team.
        EXPECT_FALSE(findWidget("buttons/again") && findWidget("buttons/again")->isShown());
        const double began = visit.game.time();
        ASSERT_TRUE(visit.untilTop(UI_Start));
        // Nobody taps anything. The result closes by itself after about 4 seconds, with some
        // tolerance for the steps between.
        EXPECT_NEAR(visit.game.time() - began, 4, 0.6);
    }
    EXPECT_EQ(taken, 2);
}

/// A player during a festival.
struct FestivalTest : RoomTest {
    void celebrate(const Json& profileFields) {
        // Entries of an earlier sync are removed, so that what the test finds comes from the
        // profile given here.
        AllActivityVarSystem::Instance()->GetAllActivityVarItem().clear();
        server.setAccount(DeviceHelper::getDeviceId(), {{"profile", profileFields}});
        // A failed ASSERT leaves just this helper, and the test itself goes on.
        ASSERT_EQ(visit.sync(), AccountSync::synced);
    }
    /// Takes the gift box at the end of a match, and returns what the server is told of the match.
    Json result() {
        EXPECT_TRUE(visit.untilTop(UI_GIFT_BOX));
        // The server is told of the match when the box is closed, so the request is waited for
        // after it.
        UIManager::find<GiftBoxPanelManager>(UI_GIFT_BOX)->OnCloseClick();
        EXPECT_TRUE(visit.until([&] { return server.asked(37) > 0; }));
        return server.seen("what=request&key=37").at(0)["content"];
    }
};

TEST_F(FestivalTest, ThePlaceInATimedRoomEarnsPoints) {
    // The score starts at 190, just below the limit that the match is going to reach.
    celebrate({{"activityList", {{"0", {{"activityIsActive", 1}, {"activityGame", 3}, {"score", 190}}}}}});
    server.setRooms({{"manners", {"apart"}}});
    play(eOneLimited);
    const auto points = [] { return findWidget("row/points/scoreLabel"); };
    ASSERT_TRUE(visit.until([&] { return points() && points()->isShown(); }));
    closeRoom();
    // The server is told of the full 20 points for the first place, not of the 10 that still fit.
    EXPECT_EQ(result()["score"], 20) << "the first of all";
    ASSERT_TRUE(visit.until([] { return findText("Event points are full"); })) << "10 were left";
    // 190 + 20 would be 210, but the points stop at 200.
    EXPECT_EQ(AllActivityVarSystem::Instance()->GetAllActivityVarItemOfKey(1).score, 200);
    EXPECT_EQ(visit.phone.take("event TKE_1220_SCORE_WEKKEND_LIMTED_NEW").size(), 1u);
}

TEST_F(FestivalTest, ABeatenBeastAlsoCountsIfTheLinkIsLost) {
    celebrate({{"dragonActivity", {{"activityIsActive", 1}}}});
    play();
    match.ReliveLevel = 1;
    profile().setCoinNum(1000);
    lose();
    ASSERT_TRUE(visit.untilTop(UI_RelivePanel));
    // The beast is counted while the player is still choosing. The link breaks before any result,
    // so the victory has to be sent from the lobby.
    NianShouDataManager::Instance()->nianShouKill = 1;
    server.fault("frame", "status");
    ASSERT_TRUE(visit.untilTop(UI_Start));
    ASSERT_TRUE(visit.until([&] { return server.asked(37) > 0; }));
    EXPECT_EQ(server.seen("what=request&key=37").at(0)["content"]["addProcess"], 1);
}

TEST_F(FestivalTest, ABeatenBeastCountsForThePlayerWhoBeatIt) {
    celebrate({{"dragonActivity", {{"activityIsActive", 1}}}});
    play();
    const NianShouDataManager& hunt = *NianShouDataManager::Instance();
    // Lets a monster appear and fall, then credits it to the player as the server does. The second
    // number is the total of the match, so it grows by one with every call.
    const auto beatAnother = [&](int skin, int all) {
        const int monster = add({{"name", ""}, {"skin", skin}, {"monster", 1}});
        ASSERT_TRUE(visit.until([&] { return copyOf(monster); }));
        set(monster, {{"health", 0}});
        ASSERT_TRUE(visit.until([&] { return !copyOf(monster); }));
        set(match.entityId, {{"monsters", all}});
        // A fall alone says nothing about who has beaten the monster. The player's own total has
        // to rise too, and that arrives separately.
        ASSERT_TRUE(visit.until([&] { return NetDataCache::Instance()->getOwnRank().killMonsterNum == all; }));
        visit.game.step();
    };
    beatAnother(1, 1);
    EXPECT_EQ(hunt.nianShouKill, 0) << "just a monster";
    // Skin 2 is the beast of the festival, so this victory is the first to count, although the
    // total is already 2.
    beatAnother(2, 2);
    EXPECT_EQ(hunt.nianShouKill, 1);
    EXPECT_TRUE(findText("x1"));

    match.ReliveLevel = 1;
    profile().setCoinNum(1000);
    lose();
    ASSERT_TRUE(visit.untilTop(UI_RelivePanel));
    // The match is saved as owed as soon as the hero falls, with the one beast beaten so far.
    const Json owed = Json::parse(NativeDataManager::Instance()->getOwedMatches());
    EXPECT_EQ(owed.at(0)["addProcess"], 1) << "the game may be killed here";
    UIManager::find<UIRelivePanel>(UI_RelivePanel)->onClickReliveByCoin();
    ASSERT_TRUE(visit.until([&] { return PlayerEvent::own() && !PlayerEvent::own()->getIsDead(); }));
    // After the revival the count goes on from 1 and does not start again.
    beatAnother(2, 3);
    EXPECT_TRUE(findText("x2")) << "the match goes on";
    // The level is raised after the fall, so the pay at the end must differ from the one that was
    // saved then.
    match.playerLevel = 10;
    server.fault(37, "held");
    GameConfigs::GameOver(GameConfigs::GameOverType::GameOver);
    const Json told = result();
    // Both beasts arrive in one report. The owed match from the fall is replaced by it, not added
    // to it.
    EXPECT_EQ(told["addProcess"], 2);
    EXPECT_EQ(told["coinNum"], 36) << "for the level at the end, not at the fall";
    // The count is cleared once it is reported, so that the next match starts without these
    // beasts.
    EXPECT_EQ(hunt.nianShouKill, 0);
    EXPECT_EQ(visit.phone.take("event TKE_KILL_NIAN_SHOU").size(), 1u);
    ASSERT_TRUE(visit.untilTop(UI_GameOver));
    const Label& shown = *findWidget("beasts/nianShouNum")->get<Label>();
    // The reply is still held, so the panel shows 0 and not a number that the server has not
    // confirmed.
    EXPECT_EQ(shown.text(), "0");
    server.release(37);
    EXPECT_TRUE(visit.until([&] { return shown.text() == "2"; })) << "the answer has come late";
}

}  // namespace

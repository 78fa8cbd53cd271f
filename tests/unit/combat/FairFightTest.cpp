/*
 * Lets two teams meet in an online match and checks who may hurt whom, what is reported to the
 * server and what each hero shows. begin() sets up an empty arena with the player's hero; other()
 * adds heroes whose entity id decides their side, and frame() plays the server's message about the
 * player. Damage done by the player is not read from the victims but from the waiting messages,
 * through reported(). A test may call begin() again for a second round, after which references to
 * earlier heroes are no longer valid.
 */
#include <set>

#include "engine/widget/Panel.h"
#include "game/arena/map/GrassMapController.h"
#include "game/combat/EnemyMove.h"
#include "game/combat/PlayerMove.h"
#include "game/combat/gear/Circling.h"
#include "game/combat/gear/Stealth.h"
#include "game/core/mode/MatchPlan.h"
#include "game/hero/LevelManager.h"
#include "game/hero/Referee.h"
#include "game/hero/look/HpSlider.h"
#include "game/net/TempNetData.h"
#include "tests/unit/combat/Fights.h"

namespace {

/// A room in which two sides of five fight. The player's hero is number 1; its friends are 2 to 5, its rivals 6 to 10.
struct FairFightTest : Fights {
    enum { friendly = 2, rivalling = 6 };
    TempNetData& told = *TempNetData::Instance();
    PlayerEvent* own = nullptr;

    FairFightTest() {
        MatchPlan::set({.mode = e5V5Limited, .isOnline = true});
        told.herosList = std::make_shared<HerosList>();
        begin();
    }
    void begin() {
        arena.destroyChildren();
        game.step();
        // The list and the id are set after clear(), so that clearing cannot take them away again.
        // The id of 1 puts the player on the side of numbers 2 to 5.
        told.clear();
        told.herosList = std::make_shared<HerosList>();
        told.entityId = 1;
        own = &fighter({}, vec2(0), ePlayer);
        own->object().add<PlayerMove>();
    }
    // The controller is a singleton and would otherwise keep referring to the grass of a map that
    // goes away with this test.
    ~FairFightTest() override { GrassMapController::Instance()->Clear(); }
    void learn(std::initializer_list<int> skills) {
        for (const int skill : skills) own->skills().switchSkillType(skill, ELearnSkillType::eLevel);
    }
    /// Another player's hero, as this device shows it.
    PlayerEvent& other(std::int64_t entity, vec2 place, const std::vector<int>& skills = {}) {
        PlayerEvent& made = fighter(skills, place, eEnemy);
        made.eid = entity;
        return made;
    }
    // The angle of the body is 90 less than the heading: heading 90, along x, is angle 0.
    void aim(const PlayerEvent& one, float heading) { one.look().body().transform().setAngles({0, heading - 90, 0}); }
    // The time of the last hit is below zero as long as there was none.
    static bool wasHit(const PlayerEvent& one) { return one.fall().lastHitAt() >= 0; }
    /// What the player's hero does is in the messages; returns the damage in all that are waiting, by enemy.
    std::map<std::int64_t, float> reported() {
        std::map<std::int64_t, float> hurt;
        // clearTold() moves on to the next waiting message, and an enemyId of 0 ends the row.
        // Damage is stored as a negative number, so subtracting makes it positive: two messages of
        // -20 about number 6 give 40. Reading empties the queue, so a second call finds only what
        // came later.
        for (; told.enemyId != 0; told.clearTold()) hurt[told.enemyId] -= told.enemyHurt;
        return hurt;
    }
    /// What a burning laser of the player's hero does to a rival, while another one may burn it, too.
    float burnt(bool hasCompany) {
        begin();
        PlayerEvent& rival = other(rivalling, {3, 0});
        // A push would move the rival out of the beam and change the result.
        rival.fall().canHitBack = false;
        learn({Change_LaserCannon});
        if (hasCompany) {
            PlayerEvent& ally = other(friendly, {3, -3}, {Change_LaserCannon});
            // The friend stands at {3, -3} and shoots along z, so its beam crosses the rival at
            // {3, 0} from the side. It starts a step earlier, so the rival is already burning when
            // the player's beam arrives.
            aim(ally, 0);
            ally.arrows().fire();
            game.step();
        }
        own->arrows().fire();
        wait(0.6f);
        return reported()[rivalling];
    }
    /// The next frame of the server about the player's hero.
    void frame(float health, int level = 1) {
        // The maximum stays as it is, so a frame changes only health and level; without a level it
        // tells of level 1.
        SocketHeroData hero{.entityId = 1, .hp = health, .hpMax = own->health().getMaxHP(), .level = level};
        own->object().get<PlayerMove>()->onPlayerUpdate(hero);
    }
    void growGrass(vec2 from, vec2 to) {
        Object& map = arena.addChild("map");
        Object& grass = map.addChild("grass");
        // Init() gets all four groups, though only the first is filled.
        for (const char* name : {"grass1", "grass2", "halfgrass1", "halfgrass2"}) grass.addChild(name);
        // Both ends are included: from {3, 1} to {7, 3} makes 5 * 3 tiles.
        for (float x = from.x; x <= to.x; ++x)
            for (float z = from.y; z <= to.y; ++z)
                grass.at("grass1").addChild("tile").transform().setPosition({x, 0.5f, z});
        GrassMapController::Instance()->Init(map);
    }
};

// Friends

TEST_F(FairFightTest, OnlyRivalsHurtAndShoveThePlayer) {
    other(friendly, {-3, 0}).arrows().fire();
    wait(0.4f);
    EXPECT_FALSE(wasHit(*own));
    EXPECT_EQ(own->transform().position().x, 0);
    // A fresh start, as a hit on the hero from the first half would otherwise count for the
    // second.
    begin();
    other(rivalling, {-3, 0}).arrows().fire();
    wait(0.4f);
    EXPECT_TRUE(wasHit(*own));
}

TEST_F(FairFightTest, AFriendIsSeenToBeHitByARival) {
    const PlayerEvent& ally = other(friendly, {0, 4});
    other(rivalling, {-3, 4}).arrows().fire();
    wait(0.4f);
    EXPECT_TRUE(wasHit(ally));
}

TEST_F(FairFightTest, AnArrowPassesTheShieldOfAFriendButNotOfARival) {
    // The plus turns the enumerator into an int, the type of rivalling + 1, so that the list has a
    // single type.
    for (const int bearer : {+friendly, rivalling + 1}) {
        begin();
        other(rivalling, {4, 0});
        PlayerEvent& shielded = other(bearer, {2, 2}, {Get_Shield});
        shielded.gear<Shields>().getShield();
        // Moved by hand into the line from the player to the rival at x 4. Only the bearer's side
        // differs between the two turns: the arrow must go through a friend's shield and stop at a
        // rival's.
        shielded.object().at("rotateDun").children()[0]->transform().setWorldPosition({2, PlayerEvent::playerY, 0});
        shielded.gear<Shields>().setEnabled(false);  // it stays there
        own->arrows().fire();
        wait(0.4f);
        EXPECT_EQ(reported().count(rivalling), bearer == friendly ? 1u : 0u) << bearer;
    }
}

TEST_F(FairFightTest, BladesThatCircleAHeroSpareItsFriends) {
    const PlayerEvent &ally = other(friendly, {9, 0}), &rival = other(rivalling, {-9, 0});
    learn({Get_Bodyguard33});
    own->gear<Blades>().getShuriken();
    const auto& blades = own->object().at("rotateSh").children();
    // Both start 9 away, out of reach, and are then placed right on one blade each, so only their
    // side can make the difference.
    ally.transform().setPosition(blades[0]->transform().worldPosition());
    rival.transform().setPosition(blades[1]->transform().worldPosition());
    wait(0.1f);
    EXPECT_TRUE(wasHit(rival));
    EXPECT_FALSE(wasHit(ally));
}

TEST_F(FairFightTest, TheCaltropsOfAFallenFriendSpareThePlayer) {
    PlayerEvent& ally = other(friendly, {3, 0}, {Special_Nail});
    ally.transform().setPosition({5, PlayerEvent::playerY, 0});
    game.step();
    // The bearer is gone before the player steps on the spot, so the side of what it left cannot
    // be asked of it any more.
    ally.object().destroy();
    own->transform().setPosition({5, PlayerEvent::playerY, 0});
    wait(0.3f);
    EXPECT_EQ(told.myHurt, 0);
}

// Several at once

TEST_F(FairFightTest, ALaserHurtsEachRivalInItsWay) {
    for (int i = 0; i < 3; ++i) other(rivalling + i, {2 + static_cast<float>(i), 0});
    learn({Change_LaserCannon});
    own->arrows().fire();
    wait(0.1f);
    // reported() has one entry for each victim, so three entries mean that the first rival did not
    // stop the beam and that no message overwrote another.
    EXPECT_EQ(reported().size(), 3u);
}

TEST_F(FairFightTest, AFriendsLaserTakesNothingFromThePlayers) {
    const float alone = burnt(false);
    // Without this, two lasers that do nothing would pass as equal.
    EXPECT_GT(alone, 0);
    EXPECT_FLOAT_EQ(burnt(true), alone);
}

TEST_F(FairFightTest, TwoGemsEatenInAStepAreBothTold) {
    told.eat(3, 1);
    told.eat(4, 1);
    std::vector<int> eaten;
    // Both were eaten before any message went out, so the second must wait its turn instead of
    // replacing the first; -1 means that nothing is left.
    for (; told.eatObjId != -1; told.clearTold()) eaten.push_back(told.eatObjId);
    EXPECT_EQ(eaten, (std::vector{3, 4}));
}

// The way back

TEST_F(FairFightTest, TheChosenWeaponReplacesThatOfTheSkin) {
    own->skills().checkNewSkill({{1, {Change_Sickle}}, {2, {Change_Dumbbell}}});
    EXPECT_EQ(own->arrows().weapon().type, Change_Sickle);
    // A single Change_Dumbbell in the second list leaves Change_Sickle in hand. When it is listed
    // twice, that counts as a new choice and it takes over.
    own->skills().checkNewSkill({{1, {Change_Sickle}}, {2, {Change_Dumbbell, Change_Dumbbell}}});
    EXPECT_EQ(own->arrows().weapon().type, Change_Dumbbell) << "its player has taken it again";
}

TEST_F(FairFightTest, AHeroThatComesBackAtALowerLevelIsSmallerAndFaster) {
    frame(100, 9);
    const float slow = own->now.moveSpeed;
    frame(100, 1);
    EXPECT_EQ(own->look().playerCurrentScale(), 1);
    EXPECT_GT(own->now.moveSpeed, slow);
}

// What everybody sees

TEST_F(FairFightTest, AnArcherWhoHidesIsSeenAsItShoots) {
    PlayerEvent& archer = other(rivalling, {4, 4}, {Special_StaticStealth});
    wait(0.6f);
    EXPECT_TRUE(Stealth::isHidden(archer));
    // Hiding needed only the wait. The shot comes in the way a message from the network triggers
    // it, and must end the hiding on this device too.
    archer.arrows().onNetAttack();
    wait(0.1f);
    EXPECT_FALSE(Stealth::isHidden(archer));
}

TEST_F(FairFightTest, ATrapAlsoCatchesWhoCameLater) {
    learn({Change_Trap});
    own->arrows().createArrows(true);
    const vec3 trap = shots().at(0)->transform().worldPosition();
    // The rival is created elsewhere and put on the trap only once it lies there, so it cannot
    // have been noted as a target when the trap was made.
    other(rivalling, {8, 4}).transform().setPosition(trap);
    wait(0.1f);
    EXPECT_EQ(reported().count(rivalling), 1u);
}

TEST_F(FairFightTest, ALossWithoutAHitIsShown) {
    // The first frame gives the health with which the next one is compared.
    frame(own->health().getHP());
    frame(own->health().getHP() - 30);
    wait(0.2f);
    EXPECT_TRUE(wasHit(*own));

    begin();
    frame(own->health().getHP());
    // Each frame tells of 0.4 less than the hero has at that moment. Twenty of them make about 8,
    // so small losses have to show as well as one large one.
    for (int i = 0; i < 20; ++i) frame(own->health().getHP() - 0.4f);
    wait(0.2f);
    EXPECT_TRUE(wasHit(*own)) << "it is in the gas";
}

TEST_F(FairFightTest, AHitIsFeltOnceThoughItsLossIsToldLater) {
    frame(own->health().getHP());
    other(rivalling, {-3, 0}).arrows().fire();
    wait(0.4f);
    const double felt = own->fall().lastHitAt();
    frame(own->health().getHP() - 30);
    wait(0.2f);
    // The loss told by the frame belongs to the hit already felt, so the time of the last hit must
    // be the very same value.
    EXPECT_EQ(own->fall().lastHitAt(), felt);
}

TEST_F(FairFightTest, AFallWithoutAHitIsShown) {
    frame(0);
    EXPECT_TRUE(wasHit(*own));
}

TEST_F(FairFightTest, WhoeverFallsFallsAwayFromTheWinnerOnTheOtherSide) {
    PlayerEvent& rival = other(rivalling, {0, 4});
    EnemyMove& copy = rival.object().add<EnemyMove>();
    // The player at the origin has lost to the rival at x -3 and must fly towards positive x. The
    // rival at {0, 4} has lost to the friend at x 3 and must fly the other way. Taking the winner
    // from the wrong side would turn both directions round.
    told.winners = {{friendly, {.x = 3, .y = 2}}, {rivalling + 1, {.x = -3, .y = 2}}};
    frame(0);
    copy.onNetUpdate({.entityId = rivalling, .point = {.x = 0, .y = 4}});
    wait(0.9f);
    EXPECT_GT(own->transform().position().x, 0.7f);
    EXPECT_LT(rival.transform().position().x, -0.7f);
}

TEST_F(FairFightTest, AtHomeTheNameOfWhoeverBeatsThePlayerGrows) {
    MatchPlan::set({.mode = eOneUnlimited});
    Object& screen = game.world().addObject("UI");
    screen.addChild("HpSliderPanel").add<Panel>();
    GameValues::Instance()->UIRoot = screen;
    for (const bool isBeaten : {true, false}) {
        begin();
        PlayerEvent& rival = other(rivalling, {-3, 0});
        // With 1 health left the shot beats the player. In the second turn the hero falls after a
        // shot that it survived, and the name must keep its size.
        if (isBeaten) own->health().setHP(1);
        rival.arrows().fire();
        wait(0.3f);
        own->playFellGround();
        wait(0.3f);
        const Object& name = HpSliderManager::shared().find(rival.object())->object().at("Label_Name");
        EXPECT_EQ(name.transform().scale().x > 1, isBeaten);
    }
}

TEST_F(FairFightTest, AHomingArrowFindsARivalInTheGrass) {
    growGrass({3, 1}, {7, 3});
    // The rival stands amid the tiles and 1.6 beside the x axis, so a shot straight along that
    // axis would pass it and only one that turns can hit.
    const PlayerEvent& inGrass = other(rivalling, {5, 1.6f});
    learn({Change_Track});
    own->arrows().fire();
    wait(0.4f);
    EXPECT_TRUE(wasHit(inGrass));
}

// What the cards promise

TEST_F(FairFightTest, ABouncingBombStillLandsAtAWall) {
    wall({3, 0}, {1, 8});
    learn({Special_ReboundWall, Change_BombCross});
    own->arrows().fire();
    float farthest = 0;
    // Runs until no shot is left, so it also shows that the bomb comes down. The wall is 1 wide
    // around x 3, which puts its far side at 3.5.
    for (; !shots().empty(); game.step()) farthest = std::max(farthest, shots()[0]->transform().worldPosition().x);
    EXPECT_LE(farthest, 3.5f);
}

TEST_F(FairFightTest, ABoomerangComesBackOnEveryPath) {
    for (const int path : {+Trajectory_CurveSmall, +Trajectory_CurveBig, +Trajectory_Fold, +Trajectory_Around,
                           +Trajectory_RightAngle, +Trajectory_Random}) {
        begin();
        learn({Change_Boomerang, path});
        own->arrows().fire();
        vec3 last{0};
        for (; !shots().empty(); game.step()) last = shots()[0]->transform().worldPosition();
        // The loop leaves the place of the shot just before it vanished. Its height is dropped, as
        // only the distance on the ground to the hero at the origin matters.
        EXPECT_LE(glm::length(vec2(last.x, last.z)), 2.5f) << path;
    }
}

TEST_F(FairFightTest, ChargedVolleyTakesNoShotsAway) {
    learn({Arrow_Continue, Arrow_Continue1, Arrow_Continue2, Special_Continue3});
    EXPECT_EQ(own->arrows().continueCount, 4);
}

TEST_F(FairFightTest, NoOfferHasTwoCardsThatReadTheSame) {
    constexpr int offers = 300;
    for (const EArenaType place : {eLow, eHeigh, eHot, eDark}) {
        MatchPlan::set({.arena = place, .isOnline = true});
        // The weights depend on the arena, so they are updated after the plan is set and before
        // the pool is filled.
        SkillManager::Instance()->updateWeightCSV();
        SkillPool pool;
        pool.initCurrentList();
        for (int i = 0; i < offers; ++i) {
            pool.random9();
            // Cards are compared by ContentID and not by skill, since different skills may share a
            // text. The set drops repeats, so a size below 3 means that two of the offered cards
            // read the same.
            std::set<int> cards;
            for (const int slot : {2, 5, 8})
                cards.insert(SkillManager::Instance()->m_SkillList.at(pool.random(slot)).ContentID);
            EXPECT_EQ(cards.size(), 3u) << pool.random(2) << ", " << pool.random(5) << ", " << pool.random(8);
        }
    }
}

}  // namespace

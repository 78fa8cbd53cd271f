/*
 * Simulates two devices in one world: the player's own hero, and the copy of it that another
 * player would see, which EnemyManager builds from messages. told() writes both messages from the
 * state of the own hero, so whatever differs between the two is the fault of the way through the
 * network code. meet() has to come first, as it creates own and, through frame(), copy; each later
 * frame() delivers one more message, and wait() or game.step() lets the world react. The managers,
 * TempNetData and UpMove outlive a meeting, so tests that loop clear what they read.
 */
#include <fmt/format.h>

#include <nlohmann/json.hpp>

#include "game/arena/FoodsManager.h"
#include "game/combat/EnemyManager.h"
#include "game/combat/PlayerMove.h"
#include "game/combat/gear/Pets.h"
#include "game/combat/pets/BabyManager.h"
#include "game/core/mode/MatchPlan.h"
#include "game/hero/Invincibility.h"
#include "game/hero/Referee.h"
#include "game/net/TempNetData.h"
#include "game/net/online/UpMove.h"
#include "tests/unit/combat/Fights.h"

namespace {

/// A room in which the player's hero meets a copy of itself, as other players see it.
struct CopyTest : Fights {
    static constexpr std::int64_t ownEntity = 1, itsEntity = 5;
    vec2 itsPlace{0, 14};
    PlayerEvent *own = nullptr, *copy = nullptr;
    // Serves as the server's clock and as the timestamp in the messages. It grows by 50 with each
    // frame and is not set back by meet(), so later messages are always newer than earlier ones.
    std::int64_t time = 10'000;

    CopyTest() {
        MatchPlan::set({.isOnline = true});
        TempNetData::Instance()->herosList = std::make_shared<HerosList>();
    }
    // Can be called again for the next skill: it clears the copies and pets of the last meeting
    // and lets a step pass before building new heroes. Afterwards own and copy point to other
    // objects, so references taken from them earlier must not be used. frame() needs the
    // PlayerMove, which is why it comes after it.
    void meet(int skill) {
        EnemyManager::Instance()->Clear();
        BabyManager::Instance()->clear();
        game.step();
        own = &fighter({skill}, vec2(0), ePlayer);
        own->object().add<PlayerMove>();
        frame();
        game.step();
    }

    /// The next frame of the server, with what the player's device has reported.
    void frame(std::int64_t attack = 0) {
        // The time moves on first, and then both the server's clock and the messages made by
        // told() use the new value. An argument of 0 stands for a frame without an attack.
        TempNetData::Instance()->serverTime = time += 50;
        own->object().get<PlayerMove>()->onPlayerUpdate(told(ownEntity, attack));
        EnemyManager::Instance()->onEnemyUpdate({{itsEntity, told(itsEntity, attack)}});
        // Looked up again in every frame, since the manager may have put another object in place
        // of the old one. at() throws if the copy is missing.
        copy = EnemyManager::Instance()->getAllEnemys().at(0)->get<PlayerEvent>();
    }
    // The two messages differ in the entity and the place: the own hero is reported at the origin,
    // the copy at itsPlace. Health, skills, aim and skin are those of the own hero in both.
    SocketHeroData told(std::int64_t entity, std::int64_t attack) const {
        const std::vector<int>& skills = own->skills().m_learnSkillList;
        const vec2 aim = own->attack().lastAim();
        SocketHeroData hero{.timestamp = time,
                            .entityId = entity,
                            .hp = own->health().getHP(),
                            .hpMax = own->health().getMaxHP(),
                            .moving = 1,
                            .userId = 77,
                            .nickName = "Ada",
                            .level = 1,
                            .newSkilLDic = {{1, skills}},
                            .point = entity == ownEntity ? Point() : Point{.x = itsPlace.x, .y = itsPlace.y},
                            .skill = Skill{.moveX = aim.x, .moveY = aim.y, .skillTime = attack},
                            .skinId = own->skinId};
        // Every skill is listed both as a buff and as a pet, whether it is one or not; it is left
        // to the receiver to tell them apart by skillId.
        for (const int skill : skills) {
            hero.buffs.push_back({.skillId = skill, .time = time});
            hero.babys.push_back(
                {.atk = petsAttack(), .entityId = 1, .point = hero.point, .skillId = skill, .topEntityId = entity});
        }
        return hero;
    }
    static Atk petsAttack() {
        // The pets' last attack is taken from what BabyManager would send. Without such data the
        // default Atk goes out; otherwise the first pet speaks for all, and meet() teaches just
        // one skill.
        const Json* pets = BabyManager::Instance()->getMyBabiesJsonData();
        return pets ? Atk{.angle = pets->at(0)["angle"], .atkTime = pets->at(0)["time"]} : Atk{};
    }

    /// All that can be seen of a hero.
    static std::multiset<std::string> looksOf(const PlayerEvent& hero) {
        // A multiset ignores the order in which things were attached but keeps duplicates, so a
        // copy with one shield too few still differs.
        std::multiset<std::string> all{fmt::format("size {}", hero.look().body().transform().scale().x)};
        // Takes the name of the thing and of its direct children; anything deeper is not compared.
        const auto look = [&all](const Object& thing) {
            all.insert(thing.name());
            for (const Object* part : thing.children()) all.insert(part->name());
        };
        for (const Object* place : {&hero.look().hand(), &hero.look().effects(), &hero.object().at("rotateDun"),
                                    &hero.object().at("rotateSh"), &hero.object().at("baby")})
            for (const Object* worn : place->children()) look(*worn);
        // Pets are read from the list in their gear, and a hero without that gear simply adds
        // none.
        if (const Pets* pets = hero.object().get<Pets>())
            for (const Ref<Object>& pet : pets->m_babyList) look(*pet);
        return all;
    }
    /// The shots of a hero in flight, without those of its pets.
    std::vector<std::string> shotsOf(const PlayerEvent& hero) const {
        // Text makes a failure readable, and its rounding absorbs small float differences: a
        // heading of 89.7 is written as 90, while width keeps two decimals.
        std::vector<std::string> all;
        for (const Shot* shot : shots())
            if (shot->owner == &hero && !isOfPet(*shot))
                all.push_back(fmt::format("{} to {:.0f}, {:.1f} far, {:.1f} fast, {:.2f} wide", +shot->weapon->type,
                                          shot->heading(), shot->range, shot->speed, shot->transform().scale().x));
        return all;
    }
    // A shot carries no mark of who fired it, so a hit below 20 counts as a pet's, but only if the
    // owner has pets at all. Weak shots of a hero without pets still count as its own.
    static bool isOfPet(const Shot& shot) { return shot.hit < 20 && shot.owner->object().get<Pets>(); }
    std::vector<float> petShotsOf(const PlayerEvent& hero) const {
        std::vector<float> headings;
        for (const Shot* shot : shots())
            if (shot->owner == &hero && isOfPet(*shot)) headings.push_back(std::round(shot->heading()));
        return headings;
    }
};

TEST_F(CopyTest, EverySkillLooksAndFliesTheSameForOtherPlayers) {
    for (const auto& [skill, row] : SkillManager::Instance()->m_SkillList) {
        SCOPED_TRACE(fmt::format("skill {}", skill));
        // The loop moves the copy to 15 below, so each skill has to start from 14 again.
        itsPlace.y = 14;
        meet(skill);
        own->arrows().fire();
        // Firing has left its time in the outgoing message, so the frame has to follow fire():
        // that time is what makes the copy shoot too.
        frame(UpMove::now().skillTime);
        wait(0.1f);
        EXPECT_EQ(shotsOf(*copy), shotsOf(*own));
        // The copy is told to be one further on and has half a second to walk there; the check of
        // its position below relies on this.
        itsPlace.y = 15;
        frame();
        wait(0.5f);
        EXPECT_EQ(looksOf(*copy), looksOf(*own));
        EXPECT_EQ(copy->transform().position(), vec3(itsPlace.x, PlayerEvent::playerY, itsPlace.y));
        EXPECT_EQ(copy->health().getHP(), own->health().getHP());
    }
}

TEST_F(CopyTest, EveryScreenMarksTheSameDoubleHits) {
    for (const auto& [path, attacks] : {std::pair{TYPE_END, 20}, {Trajectory_Random, 60}}) {
        meet(Special_Crit);
        own->skills().switchSkillType(path, ELearnSkillType::eLevel);
        frame();
        // The own hero stands at z 0 and the copy at z 14, and each gets a target 5 to its right,
        // so the same shot meets the same situation twice.
        std::array targets{&target({5, 0}), &target({5, itsPlace.y})};
        // Pushing them back would change the distance from one attack to the next.
        for (PlayerEvent* one : targets) one->fall().canHitBack = false;
        // One string for each target: an x for every double hit and a dot after every round.
        // "x..x." means one in the first round, none in the second and one in the third, so equal
        // strings agree on when it happened as well as how often.
        std::array<std::string, 2> marks;
        // Looks after every step, as a mark may be short-lived. A mark that was counted is
        // renamed, so the next step does not find it again under "crit".
        const auto watch = [&](float seconds) {
            for (; seconds > 0; seconds -= Game::stepTime) {
                game.step();
                for (std::size_t i = 0; i < targets.size(); ++i)
                    if (Object* mark = targets[i]->object().child("crit")) mark->setName("seen"), marks[i] += 'x';
            }
        };
        for (int attack = 0; attack < attacks; ++attack) {
            own->arrows().fire();
            frame(UpMove::now().skillTime);
            watch(0.1f);
            frame();
            own->arrows().fire();  // before the first shot hits; the others see it later
            watch(0.5f);
            frame(UpMove::now().skillTime);
            watch(0.8f);
            for (std::string& seen : marks) seen += '.';
        }
        EXPECT_EQ(marks[1], marks[0]);
        // Two strings of dots would be equal as well, so at least one double hit must have
        // occurred.
        EXPECT_NE(marks[0].find('x'), std::string::npos) << path;
    }
}

TEST_F(CopyTest, AutomaticFireIsReportedWithItsFirstShot) {
    meet(Barrage_AutoArrow);
    // A time left over from before would make the last check pass without any shot having been
    // reported.
    ASSERT_EQ(UpMove::now().skillTime, 0);
    own->attack().press({1, 0});
    game.step();
    EXPECT_EQ(shots().size(), 1);
    EXPECT_NE(UpMove::now().skillTime, 0) << "after the burst, others would be hit before they see it";
}

TEST_F(CopyTest, ARivalIsSeenHoweverManyWentAway) {
    meet(Arrow_Forward);
    // Three hundred rivals come one after another, with ids 10 to 309. Each frame lists only the
    // newest, so the one before has to go and leave its place free.
    for (std::int64_t id = 10; id < 310; ++id) {
        for (int frames = 0; frames < 2; ++frames) {  // the first one may only make room
            EnemyManager::Instance()->onEnemyUpdate({{id, told(id, 0)}});
            game.step();
        }
        ASSERT_EQ(EnemyManager::Instance()->getAllEnemys().size(), 1) << id;
    }
}

TEST_F(CopyTest, ALargeMonsterStaysLargeWhateverItsLevel) {
    MatchPlan::set({.mode = eOneUnlimitedNew, .isOnline = true});
    SocketHeroData monster{.timestamp = time, .entityId = 1'000'000, .hp = 90, .hpMax = 90};
    monster.type = 1;
    // The same monster is sent twice with a newer timestamp, so this also covers one that grows
    // while on screen. Its collider follows its size: 0.8 * 2.0 is 1.6 at level 1, and 0.8 * 2.2
    // is 1.76 at level 3.
    for (const auto& [level, size] : {std::pair{1, 2.0f}, {3, 2.2f}}) {
        monster.timestamp += 50;
        monster.level = level;
        EnemyManager::Instance()->onEnemyUpdate({{monster.entityId, monster}});
        wait(0.5f);
        const Object& body = *EnemyManager::Instance()->getAllEnemys().at(0);
        EXPECT_FLOAT_EQ(body.get<PlayerEvent>()->look().body().transform().scale().x, size);
        EXPECT_FLOAT_EQ(body.get<BoxCollider>()->size().x, 0.8f * size);
    }
}

TEST_F(CopyTest, AMonsterStaysWhenAFrameDoesNotListItsSkills) {
    MatchPlan::set({.mode = eOneUnlimitedNew, .isOnline = true});
    SocketHeroData monster{.timestamp = time, .entityId = 1'000'000, .hp = 90, .hpMax = 90};
    // Sends one frame and returns the object that now shows the monster; comparing the pointers
    // tells whether it was kept or replaced. For an empty list the dictionary gets no entry at
    // all, which is how a frame looks that does not list skills.
    const auto shown = [&monster](const std::vector<int>& skills) {
        monster.timestamp += 50;
        monster.newSkilLDic.clear();
        if (!skills.empty()) monster.newSkilLDic[1] = skills;
        EnemyManager::Instance()->onEnemyUpdate({{monster.entityId, monster}});
        return EnemyManager::Instance()->getAllEnemys().at(0);
    };
    const Object* first = shown({Change_MonsterFireBall});
    EXPECT_EQ(shown({}), first);
    EXPECT_EQ(shown({Change_MonsterFireBall}), first);
    EXPECT_NE(shown({Arrow_Forward}), first) << "its id now belongs to another one";
}

TEST_F(CopyTest, AHitPushesItUntilItsPlayerReportsAPlaceAndNeverIntoAWall) {
    meet(Ability_AddHit1);
    const auto pushed = [this] {
        copy->fall().Hitted(90, 1);
        wait(0.2f);
        return copy->transform().position().x;
    };
    EXPECT_NEAR(pushed(), 0.84f, 0.01f);
    // These frames repeat x 0 and so draw the pushed copy back to its player, which gives the
    // second push the same starting point as the first.
    for (int i = 0; i < 20; ++i) {
        frame();
        wait(0.05f);
    }
    EXPECT_EQ(copy->transform().position().x, 0);
    // The wall is 1 wide around x 1.2, so its near side is at 0.7. Half the width of the hero,
    // 0.4, leaves room for a push of 0.3 instead of 0.84.
    wall({1.2f, 14}, {1, 3});
    EXPECT_NEAR(pushed(), 0.3f, 0.05f);
}

TEST_F(CopyTest, FoodThatVanishesWhereItStandsWasEatenByIt) {
    GameValues& scene = *GameValues::Instance();
    Object& food = game.world().addObject("Food");
    scene.ExpObjects = food;
    scene.ExpObj = "prefab/Foods/Exp"_template;
    meet(Ability_AddHit1);
    // The food appears in one message and is missing from the next, which is all that is told
    // about it; who ate it follows from the place. {1, 14} is 1 away from the copy, {1, 1} is next
    // to the own hero. The effect on the copy shows whom it was credited to.
    const auto eats = [&](vec2 place) {
        FoodsManager::Instance()->onUpdateObjs({{.id = 1, .type = 1, .x = place.x, .y = place.y}});
        FoodsManager::Instance()->onUpdateObjs({});
        const bool sparkles = looksOf(*copy).contains("jingyan(Clone)");
        wait(1);
        EXPECT_TRUE(food.children().empty());
        return sparkles;
    };
    EXPECT_TRUE(eats({1, 14}));
    EXPECT_FALSE(eats({1, 1})) << "that was the own hero";
}

TEST_F(CopyTest, AChestIsOpenedEachTimeItComesBack) {
    GameValues& scene = *GameValues::Instance();
    scene.ChestObjs = game.world().addObject("Chests");
    scene.ChestObj = "prefab/Foods/Chest"_template;
    meet(Ability_AddHit1);
    for (int turn = 1; turn <= 2; ++turn) {
        // The count of 1 shows the chest and 0 opens it. The second turn sends the same id again,
        // which must not be taken for a chest already dealt with.
        for (const int count : {1, 0}) {
            FoodsManager::Instance()->onUpdateObjs({{.id = 7, .type = 6, .count = count}});
            wait(1.1f);
        }
        EXPECT_EQ(UpMove::now().eatObjId, 7) << turn;
        // Without this the id from the first turn would still be there and the second check could
        // not fail.
        UpMove::now().clearTold();
    }
}

TEST_F(CopyTest, PetsShootTheSameForOtherPlayers) {
    for (const int pet : {41, 42, 43, 44, 45, 46, 95}) {
        SCOPED_TRACE(fmt::format("pet {}", pet));
        meet(pet);
        own->attack().lean({0.6f, 0.8f});
        target({4, -3});
        // Waits up to 400 steps for the pet to shoot and stops at its first shots. Meanwhile the
        // hero fires at 350, 280, 210, 140 and 70 steps left.
        for (int left = 400; left > 0 && petShotsOf(*own).empty(); --left) {
            if (left % 70 == 0) own->arrows().fire();
            game.step();
        }
        // Read before the frame is sent, so this is what the player saw at the moment of
        // reporting.
        const std::vector<float> headings = petShotsOf(*own);
        ASSERT_FALSE(headings.empty());
        frame();
        EXPECT_EQ(petShotsOf(*copy), headings);
        own->arrows().fire();
        // Any time other than 0 reports an attack of the hero. The pets' own attack in the message
        // is unchanged, so the copy's pet must not shoot a second time.
        frame(time);
        EXPECT_EQ(petShotsOf(*copy).size(), headings.size()) << "once, though its hero shoots";
    }
}

TEST_F(CopyTest, ABatHurtsRivalsButNotTeammates) {
    itsPlace = {2.5f, 0};
    for (const auto& [type, isRival] : {std::pair{eOneUnlimited, true}, {e5V5Limited, false}}) {
        MatchPlan::set({.mode = type, .isOnline = true});
        meet(Pet_BoomerangBaby);
        // The pet starts from the hero's place, with the copy 2.5 away.
        own->gear<Pets>().m_babyList.back()->transform().setPosition(vec3(0));
        own->arrows().fired();
        wait(0.5f);
        // Damage to an enemy is recorded as a negative number. It is set back below, or the
        // teammate's turn would find what the rival's turn left.
        EXPECT_EQ(TempNetData::Instance()->enemyHurt < 0, isRival);
        TempNetData::Instance()->enemyHurt = 0;
    }
}

// Here taken is the damage reported for the enemy and back what the attacker gets. In the first
// row 20 * 0.2 is gained and 20 * 0.1 thrown back, which leaves 2. Get_Bodyguard takes 10 and
// leaves 1 by the same sum, even from a protected hero, whereas the pet takes its full 20 and
// gives nothing back.
TEST_F(CopyTest, EachHitReportsItsDamageAndItsEffectOnTheAttacker) {
    struct Case {
        ESkillType weapon;
        bool isTouch, isSafe;
        float taken, back;
    };
    TempNetData& message = *TempNetData::Instance();
    for (const auto& [weapon, isTouch, isSafe, taken, back] :
         {Case{TYPE_END, false, false, 20, 2}, Case{TYPE_END, false, true, 0, 0},
          Case{Get_Bodyguard, true, false, 10, 1}, Case{Get_Bodyguard, true, true, 10, 1},
          Case{Pet_BoomerangBaby, true, false, 20, 0}, Case{Pet_BoomerangBaby, true, true, 0, 0}}) {
        SCOPED_TRACE(fmt::format("weapon {} on {}", +weapon, isSafe ? "a newcomer" : "anybody"));
        meet(Ability_AddHit1);
        own->vampireRatio = 0.2f;
        copy->reboundHitRatio = 0.1f;
        if (isSafe) copy->gear<Invincibility>().createWudi(false, 60);
        // The messages add up or stay until cleared, so each hit starts from zero.
        message.enemyHurt = message.myHurt = 0;
        message.enemyId = 0;
        Referee::now().hit({.target = *copy,
                            .by = *own,
                            .damage = 20,
                            .weapon = weapon,
                            .vampireRatio = isTouch ? 0 : own->vampireRatio,
                            .hurtsAnyway = isTouch});
        EXPECT_EQ(message.enemyHurt, -taken);
        EXPECT_NEAR(message.myHurt, back, 0.001f);
        EXPECT_EQ(message.enemyId, taken > 0 ? itsEntity : 0);
        // Both heroes still have the same health: a hit on the copy is reported, and its health
        // changes only when a frame says so.
        EXPECT_EQ(copy->health().getHP(), own->health().getHP()) << "that is the server's to say";
    }
}

}  // namespace

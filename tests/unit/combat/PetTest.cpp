/*
 * Runs fights step by step and checks how pets shoot, follow, stand, dart and disappear, and how
 * BabyManager makes, moves and reports them in an online room. A pet comes from a skill given to
 * fighter, or in a room from a Baby record handed to checkBaby. A test then lets the hero fire,
 * moves somebody or feeds more records, lets time pass with wait or game.step, and reads shots,
 * positions, lost health or the reported JSON.
 */
#include <nlohmann/json.hpp>

#include "engine/object/Template.h"
#include "game/combat/gear/Pets.h"
#include "game/combat/pets/BabyManager.h"
#include "game/hero/Invincibility.h"
#include "game/net/TempNetData.h"
#include "tests/unit/combat/Fights.h"

struct PetTest : Fights {
    // Gives the last pet in the hero's list, or null for a hero without pets. Callers dereference
    // it unchecked, so they must give the hero a pet first.
    static Object* petOf(const PlayerEvent& hero) {
        const auto& pets = hero.gear<Pets>().m_babyList;
        return pets.empty() ? nullptr : pets.back().get();
    }
    static float apart(const Object& one, const PlayerEvent& other) {
        return glm::distance(one.transform().worldPosition(), other.transform().worldPosition());
    }
    // Tells a pet's shots from the arrows of its hero by damage alone, within 0.01, as both fly in
    // the same arena.
    std::vector<Shot*> shotsWith(float hit) const {
        auto all = shots();
        std::erase_if(all, [hit](const Shot* shot) { return std::abs(shot->hit - hit) > 0.01f; });
        return all;
    }
};

TEST_F(PetTest, EachKindShootsInItsOwnWay) {
    struct Case {
        ESkillType pet;
        float hit;  // damage by the pet's table row, times that of its weapon
        std::vector<float> headings;
    };
    // The hero aims to the right, and a rival stands above it on the screen.
    for (const auto& [kind, hit, headings] :
         {Case{Pet_DirectionSameBaby, 12, {90}}, Case{Pet_ObliqueBaby, 14 * 0.65f, {45, 135}},
          Case{Pet_LaserCannonBaby, 9, {90}}, Case{Pet_TrackBaby, 12, {0}}, Case{Pet_Shuriken, 9, {0}},
          Case{Pet_SickleBaby, 16, {0}},
          Case{Pet_BombCircle, SkillManager::Instance()->m_SkillList.at(95).value3, {0}}}) {
        PlayerEvent& rival = target({0, 7});
        PlayerEvent& one = fighter({kind});
        one.arrows().fire();
        wait(0.05f);
        const auto flying = shotsWith(hit);
        // The size must match before the loop below, which reads flying by the index of headings.
        ASSERT_EQ(flying.size(), headings.size()) << kind;
        // Heading 0 is up and 90 is right. The remainder brings the difference into -180 to 180,
        // so 350 against 0 counts as 10 off and not as 350.
        for (std::size_t i = 0; i < headings.size(); ++i)
            EXPECT_LT(std::abs(std::remainder(flying[i]->heading() - headings[i], 360.0f)), 45) << kind;
        // All must go before the next kind: Pet_DirectionSameBaby and Pet_TrackBaby both deal 12,
        // so a leftover shot could be taken for one of a later pet.
        one.object().destroy();
        rival.object().destroy();
        for (const Shot* shot : shots()) shot->object().destroy();
        game.step();
    }
}

TEST_F(PetTest, ItStandsOnTopOfWalls) {
    PlayerEvent& one = fighter({Pet_Shuriken});
    const Transform& figure = petOf(one)->child("figure")->transform();
    const float low = figure.worldPosition().y;
    Object& wall = *game.part<Templates>().copy("prefab/Obstacle/part/Wall"_template, &arena);
    wall.transform().setPosition(petOf(one)->transform().worldPosition());
    wait(0.5f);
    EXPECT_NEAR(figure.worldPosition().y - low, 0.8f, 0.02f);
    wall.destroy();
    wait(0.5f);
    EXPECT_NEAR(figure.worldPosition().y, low, 0.02f);
}

TEST_F(PetTest, ItFollowsItsHeroAtADistance) {
    PlayerEvent& one = fighter({Pet_Shuriken});
    const Object& pet = *petOf(one);
    wait(2);
    EXPECT_NEAR(apart(pet, one), 1.2f, 0.2f) << "beside it, not before it";
    one.transform().setPosition({9, PlayerEvent::playerY, -6});
    wait(4);
    EXPECT_LT(apart(pet, one), 1.5f);
}

TEST_F(PetTest, ItShootsOnlyAtNearbyRivals) {
    PlayerEvent &one = fighter({Pet_TrackBaby}), &rival = target({14, 0});
    wait(3);
    EXPECT_TRUE(shots().empty());
    // From x 8 the rival at x 14 is 6 units away. The test lets nobody fire, so the damage must
    // come from the pet.
    one.transform().setPosition({8, PlayerEvent::playerY, 0});
    wait(6);
    EXPECT_GT(lost(rival), 0);
    EXPECT_EQ(lost(one), 0);
}

TEST_F(PetTest, ACopycatShootsOnceASecondWhileItsHeroFires) {
    PlayerEvent& one = fighter({Pet_DirectionSameBaby});
    int count = 0;
    const auto countFor = [&](float seconds, bool fires) {
        count = 0;
        // Ten rounds make a second. Shots are destroyed at the end of their round, so none counts
        // twice, and 20 rounds of firing must still give just 2.
        for (int i = 0; i < static_cast<int>(seconds * 10); ++i) {
            if (fires) one.arrows().fire();
            wait(0.1f);
            count += static_cast<int>(!shotsWith(12).empty());
            for (const Shot* shot : shots()) shot->object().destroy();
        }
        return count;
    };
    EXPECT_EQ(countFor(2, true), 2);
    // Lets the pause after the last copied shot run out, so that a count of 0 is not due to that
    // pause.
    wait(1);
    EXPECT_EQ(countFor(2, false), 0);
    one.attack().autoType = Barrage_AK47;
    EXPECT_GE(countFor(2.2f, false), 2);
}

TEST_F(PetTest, PetsLiveAsLongAsTheirHero) {
    PlayerEvent &one = fighter({Pet_ObliqueBaby, Pet_BoomerangBaby}), &other = fighter({Pet_SickleBaby}, {5, 5});
    const auto count = [this] { return arena.allInChildren<Pet>().size(); };
    EXPECT_EQ(count(), 3);
    one.playFellGround();
    game.step();
    EXPECT_EQ(count(), 1);
    other.gear<Pets>().babyShow(false);
    other.object().destroy();
    wait(0.1f);
    EXPECT_EQ(count(), 0);
}

TEST_F(PetTest, TheBatDartsOutAndHurtsRivalsItTouches) {
    PlayerEvent &one = fighter({Pet_BoomerangBaby}), &rival = target({5, 0});
    const SkillData& row = *one.skills().learned(Pet_BoomerangBaby);
    const Object& bat = *petOf(one);
    // Both are set, as now is worked out again from base whenever the stats are updated.
    rival.base.defence = rival.now.defence = 4;
    rival.gear<Invincibility>().createWudi(false, 60);
    const auto darts = [&] {
        const_cast<Object&>(bat).transform().setPosition({1, 0, 0});
        // Raises only the signal that an attack took place, without making an arrow, so the health
        // lost here is the bat's work.
        one.arrows().fired();
        wait(0.45f);
        const float reached = bat.transform().position().x;
        wait(0.6f);
        return reached;
    };
    EXPECT_GT(darts(), row.value1);
    EXPECT_LE(std::abs(bat.transform().position().x), 2) << "it came back";
    // Defence takes its 4 off the damage of value2; more than one touch is allowed.
    EXPECT_GE(lost(rival), row.value2 - 4) << "it minds no peace";
    EXPECT_EQ(lost(one), 0);
}

// In an online room

struct RoomPetTest : PetTest {
    // The tests use 25 for own and 26 for the other hero as topEntityId of their records.
    BabyManager& room = *BabyManager::Instance();
    PlayerEvent& own = fighter({}, {0, 0}, ePlayer);

    static Baby listed(int id, std::int64_t hero, ESkillType kind, std::int64_t attack = 0) {
        return {.atk = {.angle = 0, .atkTime = attack},
                .entityId = id,
                .point = {.x = 3, .y = 2},
                .skillId = kind,
                .topEntityId = hero};
    }
};

TEST_F(RoomPetTest, APetIsMadeOnceForEachHeroThatListsIt) {
    PlayerEvent& other = fighter({}, {9, 9}, eEnemy);
    for (int frame = 0; frame < 3; ++frame) {
        // The same records come again in each frame and must not make more pets. Id 3 under two
        // heroes means two pets, and TYPE_END makes none, so 2 remain.
        room.checkBaby(listed(3, 25, Pet_TrackBaby), own);
        room.checkBaby(listed(3, 26, Pet_TrackBaby), other);
        room.checkBaby(listed(4, 26, TYPE_END), other);
        game.step();
    }
    EXPECT_EQ(arena.allInChildren<Pet>().size(), 2);

    other.playFellGround();
    room.checkBaby(listed(3, 26, Pet_TrackBaby), other);
    game.step();
    EXPECT_EQ(arena.allInChildren<Pet>().size(), 1) << "a fallen hero gets no new ones";
}

TEST_F(RoomPetTest, PetsOfOthersDoOnlyWhatTheFramesSay) {
    PlayerEvent& other = fighter({}, {9, 9}, eEnemy);
    room.checkBaby(listed(1, 26, Pet_ObliqueBaby), other);
    wait(1);
    EXPECT_TRUE(shots().empty());
    // Five frames repeat one attack time, which must give a single volley of two shots.
    for (int frame = 0; frame < 5; ++frame) {
        room.updateBaby(listed(1, 26, Pet_ObliqueBaby, 5'000));
        game.step();
    }
    ASSERT_EQ(shots().size(), 2);
    EXPECT_NEAR(shots()[0]->heading(), 45, 0.1f);
    EXPECT_NEAR(shots()[1]->heading(), 135, 0.1f);
    wait(0.5f);
    EXPECT_NEAR(petOf(other)->transform().position().x, 3, 0.1f);
}

TEST_F(RoomPetTest, OwnPetsAreReportedToTheServerEvenAfterAFall) {
    auto begun = std::make_shared<HerosList>();
    begun->enterRoomTime = 5'000'000;
    TempNetData::Instance()->herosList = begun;
    EXPECT_EQ(room.getMyBabiesJsonData(), nullptr);
    room.checkBaby(listed(7, 25, Pet_DirectionSameBaby), own);
    own.arrows().fire();
    game.step();
    // This is a copy, since it is compared with a later report after the fall. Angle 0 is to the
    // right here, where a shot's heading would be 90.
    const Json told = *room.getMyBabiesJsonData();
    ASSERT_EQ(told.size(), 1);
    EXPECT_EQ(told[0]["entityId"], 7);
    EXPECT_EQ(told[0]["angle"], 0) << "to the right";
    EXPECT_EQ(told[0]["vx"], 100);
    EXPECT_GE(told[0]["time"], 5'000'000);

    own.playFellGround();
    wait(0.1f);
    EXPECT_EQ(*room.getMyBabiesJsonData(), told);
    room.clear();
    EXPECT_EQ(room.getMyBabiesJsonData(), nullptr);
}

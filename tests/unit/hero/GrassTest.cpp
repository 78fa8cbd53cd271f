/*
 * Checks who is seen when heroes stand in grass or in a dark room, how grass slows a hero and when
 * the room's roof disappears. The fixture builds a small map and hands it to GrassMapController
 * once all its tiles are in place. The tests then move heroes along the x axis with put() and give
 * the sight a moment to follow.
 */
#include "engine/draw/world/Mesh.h"
#include "engine/object/Template.h"
#include "game/hero/look/GrassSight.h"
#include "game/hero/look/Look.h"
#include "game/hero/skills/SkillController.h"
#include "tests/unit/hero/Heroes.h"

/// A map with a field of grass from −2 to 8 and a dark room at −12.
struct GrassTest : Heroes {
    GrassTest() {
        play(eBattleRoyale);
        Object& map = arena.addChild("map");
        Object& room = map.addChild("roofBox");
        room.transform().setPosition({-12, 1, 0});
        room.transform().setScale({4, 4, 1});
        Object& grass = map.addChild("grass");
        // All four groups exist, but only the first gets tiles.
        for (const char* name : {"grass1", "grass2", "halfgrass1", "halfgrass2"}) grass.addChild(name).add<Mesh>();
        // 11 by 9 tiles, one unit wide and one unit apart, leave no gaps in the field.
        for (int x = -2; x <= 8; ++x)
            for (int z = -4; z <= 4; ++z) {
                Object& tile = grass.at("grass1").addChild("tile");
                tile.transform().setPosition({x, 0.5f, z});
                tile.add<Mesh>().setSize({1, 0, 1});
            }
        GrassMapController::Instance()->Init(map);
    }
    void put(PlayerEvent& one, float x) { one.transform().setPosition({x, PlayerEvent::playerY, 0}); }
};

TEST_F(GrassTest, HiddenHeroesAreSeenOnlyFromCloseBy) {
    PlayerEvent &own = hero({-6, 0}, 1, ePlayer), &other = hero({0, 0}, 2, eEnemy);
    struct Case {
        float own, other;
        bool isSeen;
    };
    // From within the grass a rival is seen at 2.9 units but no longer at 3.2, so the limit lies
    // in between. Looking out of the grass is not restricted, as 3 to -5 shows. Whoever is in the
    // room at -12 is seen only from inside it, and from the room a rival in the grass stays
    // hidden.
    for (const auto& [at, there, isSeen] : {Case{-6, -5, true},
                                            {-6, 0, false},
                                            {2.9f, 0, true},
                                            {3.2f, 0, false},
                                            {3, -5, true},
                                            {-6, -12, false},
                                            {-13, -12, true},
                                            {3, -12, false},
                                            {-12, 0, false}}) {
        put(own, at);
        put(other, there);
        wait(0.2);
        EXPECT_EQ(other.look().isVisible(), isSeen) << "from " << at << " to " << there;
        EXPECT_EQ(other.object().at("baby").transform().worldAlpha(), isSeen ? 1 : 0) << "the nails of its coat";
        EXPECT_TRUE(own.look().isVisible());
    }
}

TEST_F(GrassTest, GrassSlowsAHeroOnce) {
    PlayerEvent& own = hero({-6, 0}, 1, ePlayer);
    // If the grass acted before the limit on speed, 20 * 0.7 = 14 might still be cut to the same
    // limit and the hero would not slow down at all.
    own.base.moveSpeed = 20;  // faster than any hero may be
    own.skills().updateBaseAttributes();
    const float speed = own.now.moveSpeed;
    put(own, 2);
    // Many frames pass in the grass, yet the factor may count only once; twice would already give
    // 0.49.
    wait(1);
    EXPECT_FLOAT_EQ(own.now.moveSpeed, speed * 0.7f);
    put(own, -6);
    wait(1);
    EXPECT_FLOAT_EQ(own.now.moveSpeed, speed);
}

TEST_F(GrassTest, WhoFallsInTheDarkRoomIsSeenToTheEnd) {
    const Object& room = *game.part<Templates>().copy("prefab/Obstacle/part/DarkRoom"_template, &arena, {-12, 0, 0});
    const Object& roof = room.at("roof");
    const auto begin = [this](float x) -> PlayerEvent& {
        PlayerEvent& own = hero({x, 0}, 1, ePlayer);
        // Each new hero is also registered as the player, in place of the one before.
        GameValues::Instance()->player = own.object();
        return own;
    };
    PlayerEvent& own = begin(0);
    put(own, -12);
    wait(0.2);
    EXPECT_FALSE(roof.isActive());
    own.playFellGround();
    wait(0.2);
    EXPECT_FALSE(roof.isActive());
    own.object().destroy();
    wait(0.2);
    EXPECT_FALSE(roof.isActive()) << "while the player waits for the result, or for the way back";
    // This hero starts inside the room, so the roof must not come back in its first frames.
    PlayerEvent& revived = begin(-12);
    game.step();
    EXPECT_FALSE(roof.isActive()) << "not even for a moment";
    wait(0.2);
    revived.object().destroy();
    PlayerEvent& last = begin(0);
    game.step();
    // A hero that starts outside brings the roof back within a frame.
    EXPECT_TRUE(roof.isActive());
    last.object().destroy();
    // begin() has already run a frame at 0, so the hero arrives from outside.
    put(begin(0), -5);
    game.step();
    EXPECT_FALSE(roof.isActive()) << "on the threshold";
}

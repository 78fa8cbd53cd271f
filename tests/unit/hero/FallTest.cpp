/*
 * Covers what hits do to a hero's body: the push, the pause between touch hits, the fall and the
 * growth in size. The tests let game time pass and then compare places on the ground. Angles are
 * in degrees, with 0 towards +z and 90 towards +x.
 */
#include "game/core/mode/MatchPlan.h"
#include "game/hero/Fall.h"
#include "game/hero/HPController.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/look/Look.h"
#include "tests/unit/hero/Heroes.h"

struct FallTest : Heroes {};

TEST_F(FallTest, AHitPushesItsTargetUnlessAnotherStillDoes) {
    struct Case {
        EArenaType where;
        float heading, repel;
        vec2 way;
    };
    for (const auto& [where, heading, repel, way] :
         {Case{eLow, 90, 1, {0.84f, 0}}, Case{eLow, 180, 2, {0, -1.68f}}, Case{eHot, 0, 1, {0, 0.252f}}}) {
        MatchPlan::set({.arena = where});
        PlayerEvent& one = hero();
        one.fall().Hitted(heading, repel);
        // Comes while the first push still runs and has to be ignored, or the hero would also move
        // sideways.
        one.fall().Hitted(heading + 90, 5);
        wait(0.3);
        EXPECT_FALSE(one.fall().isHitted());
        EXPECT_NEAR(one.transform().position().x, way.x, 0.01f);
        EXPECT_NEAR(one.transform().position().z, way.y, 0.01f);
        one.object().destroy();
    }
    PlayerEvent& firm = hero();
    firm.fall().canHitBack = false;
    firm.fall().Hitted(0, 1);
    wait(0.3);
    EXPECT_EQ(firm.transform().position().z, 0);
}

TEST_F(FallTest, TouchHitsHaveAMinimumInterval) {
    Fall& fall = hero().fall();
    EXPECT_TRUE(fall.getCanHitted());
    EXPECT_FALSE(fall.getCanHitted());
    wait(0.3);
    // The refused calls do not restart the interval, since the very next frame allows a hit again.
    EXPECT_FALSE(fall.getCanHitted());
    game.step();
    EXPECT_TRUE(fall.getCanHitted());
}

TEST_F(FallTest, AHeroFallsOnceSlidesAndFades) {
    PlayerEvent& one = hero();
    int falls = 0;
    one.fall().fell.add(one, [&] { ++falls; });
    one.legs().run({0, 1});
    // The slide follows this angle, towards +x, and not the run towards +z.
    one.fall().setLastHitAngle(90);
    one.health().reduceHP(200);
    one.health().reduceHP(200);
    EXPECT_EQ(falls, 1);
    EXPECT_FALSE(one.legs().run({0, 1}));
    EXPECT_FALSE(one.object().get<Collider>()->isEnabled()) << "nobody hits the fallen";
    wait(1.4);
    EXPECT_NEAR(one.transform().position().x, 1.09f, 0.1f);
    EXPECT_NEAR(one.transform().position().z, 0, 0.1f);
    EXPECT_LT(one.look().body().transform().alpha(), 0.2f);
    // A Ref turns empty when its object is destroyed, where a plain reference would dangle.
    const Ref<PlayerEvent> fallen = one;
    wait(0.2);
    EXPECT_FALSE(fallen);
}

TEST_F(FallTest, AHeroGrowsWithItsCollidersUpToALimit) {
    PlayerEvent& one = hero();
    one.setPlayerScale(1.5f);
    wait(0.5);
    EXPECT_FLOAT_EQ(one.look().body().transform().scale().x, 1.5f);
    EXPECT_FLOAT_EQ(one.object().at<BoxCollider>("box_obstacle").size().x, 1.2f);
    one.setPlayerScale(3);
    EXPECT_FLOAT_EQ(one.look().playerCurrentScale(), PlayerEvent::largestScale);
}

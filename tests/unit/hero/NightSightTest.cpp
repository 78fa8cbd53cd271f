/*
 * Checks that the light of the night scene moves to the side where the player's hero aims. The
 * test rebuilds the few nested objects that NightSight needs and compares the light's place in the
 * world with each aim.
 */
#include "game/hero/Attack.h"
#include "game/hero/look/NightSight.h"
#include "tests/unit/hero/Heroes.h"

struct NightSightTest : Heroes {};

TEST_F(NightSightTest, TheLightFallsWhereTheHeroAims) {
    PlayerEvent& own = hero({0, 0}, 1, ePlayer);
    Object& eyes = arena.addChild("eyes");
    eyes.transform().setAngles({-90, 0, 0});  // as in the scene "Main"
    Object& light = eyes.addChild("Night").addChild("ahead");
    // The turn of "eyes" lays this offset flat on the ground, one unit from the middle, so the
    // place can be compared directly with aims of length 1.
    light.transform().setPosition({0, -1, 0});
    light.parent()->add<NightSight>();
    for (const vec2 aim : {vec2(1, 0), vec2(0.6f, 0.8f), vec2(-0.8f, 0.6f), vec2(0, -1)}) {
        own.attack().lean(aim);
        wait(0.5f);
        const vec3 at = light.transform().worldPosition();
        EXPECT_NEAR(glm::distance(vec2(at.x, at.z), aim), 0, 0.01f) << aim.x << " " << aim.y;
    }
}

/*
 * Sets out 18 obstacle maps in a grid of six by three and looks down on them with a camera of its
 * own, since no scene file is read here.
 */
#include "engine/draw/world/Camera.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "game/core/mode/MatchPlan.h"
#include "tests/scenes/Scene.h"

/// The small maps from above, in the looks of the four arenas in turn: `scene-maps maps.png 0.1 3000x1500`.
int main(int count, char** arguments) {
    return showScene(count, arguments, [](Game& game) {
        constexpr float apart = 54;
        constexpr int across = 6, all = 18;
        for (int i = 0; i < all; ++i) {
            Object& place = game.world().addObject("map");
            // Centred on the origin: map 0 lies at x -135, z 54, and map 17 at x 135, z -54.
            place.transform().setPosition(
                {apart * (static_cast<float>(i % across) - 2.5f), 0, apart * static_cast<float>(1 - i / across)});
            // Set before the copy, so that each map is made under its own arena. The sum needs the
            // four arenas to follow eLow without a gap.
            MatchPlan::set({.arena = static_cast<EArenaType>(eLow + i % 4)});
            game.part<Templates>().copy(TemplateName::fromOutside("prefab/Obstacle/obstacle" + std::to_string(i + 1)),
                                        &place);
        }
        Object& eye = game.world().addObject("eye");
        eye.transform().setPosition({0, 230, -46});
        eye.transform().setAngles({78, 0, 0});
        eye.add<Camera>();
    });
}

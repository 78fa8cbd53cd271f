/*
 * Puts three heroes and an obstacle into the arena, then lays the gas so that its edge runs
 * between them. The heroes come from makeHero, the rest are copies of templates under GameUI.
 */
#include "engine/object/Template.h"
#include "game/core/mode/MatchPlan.h"
#include "game/hero/makeHero.h"
#include "game/match/royale/CircleController.h"
#include "tests/scenes/HeroScene.h"

/// At the edge of the gas of a battle royale: who is safe, who is not, and which way leads out.
int main(int count, char** arguments) {
    return showScene(count, arguments, [](Game& game) {
        GameValues& scene = putHeroScene(game, "heroes.xml");
        MatchPlan::set({.arena = eHeigh});
        Templates& templates = game.part<Templates>();
        templates.copy("prefab/Obstacle/obstacle5"_template, scene.GameUI.get());
        // A place is given on the ground: its y becomes the world's z, and the height is
        // PlayerEvent::playerY.
        const auto put = [](int skin, const char* name, vec2 place, EPlayerType type = eAI) -> Object& {
            return makeHero({.playerType = type,
                             .skinId = skin,
                             .name = name,
                             .place = {place.x, PlayerEvent::playerY, place.y}})
                .object();
        };
        put(4, "Sunny", {-4, 1});
        put(6, "Ortega", {5, 1.5f});
        scene.player = put(1, "Ada", {2.2f, -0.5f}, ePlayer);
        Object& gas = *templates.copy("Effect/danger"_template, scene.GameUI.get());
        gas.transform().setPosition({0, 4, 0});
        gas.transform().setAngles({-90, 180, 0});
        // Measured from {-23, 0}, Sunny stands about 19 away, Ada 25.2 and Ortega 28, so 25 falls
        // between Sunny and Ada. Moving a hero or the centre shifts who is on which side.
        gas.get<CircleController>()->refreshSmogByData({-23, 0}, 25);
    });
}

/*
 * Gives the tests of heroes a common ground: a silent game with an empty arena, in which they
 * place heroes and walls. It builds on the game that Phone holds. Places are given as vec2, whose
 * y becomes z in the world.
 */
#pragma once
#include "engine/device/Sound.h"
#include "engine/space/Collider.h"
#include "game/arena/map/MapRandomer.h"
#include "game/core/GameValues.h"
#include "game/hero/makeHero.h"
#include "tests/unit/platform/Phone.h"

/// An empty arena of 40 by 40 units for the heroes of a test.
struct Heroes : Phone {
    Object& arena = game.world().addObject("Arena");

    Heroes() {
        game.provide<Sound>(std::make_unique<Silence>());
        MapRandomer::Instance()->mapSize = 40;
        GameValues& scene = *GameValues::Instance();
        // Whatever the game adds to these parents ends up in the arena, where tests can count it.
        scene.GameUI = scene.AIObjects = scene.ArrowObjects = scene.BabyObjects = arena;
    }

    /// A hero that nobody controls, ready to act.
    PlayerEvent& hero(vec2 place = vec2(0), int skin = 1, EPlayerType type = eAI) {
        PlayerEvent& made = makeHero(
            {.playerType = type, .skinId = skin, .name = "Bob", .place = {place.x, PlayerEvent::playerY, place.y}});
        // The hero needs its first frame before a test lets it act.
        game.step();
        return made;
    }
    Object& wall(vec2 place, vec2 size, float angle = 0) {
        Object& wall = arena.addChild("wall");
        // LegsTest changes the tag to "Wall" for walls that heroes may hop over.
        wall.setTag("Walls");
        wall.transform().setPosition({place.x, PlayerEvent::playerY, place.y});
        wall.transform().setAngles({0, angle, 0});
        wall.add<BoxCollider>().setSize({size.x, 1, size.y});
        return wall;
    }
};

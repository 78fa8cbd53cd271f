/*
 * Compares a step and a picture of a battle royale in grass and gas with the same on open ground.
 * Each RoyaleMatch builds its own game with twelve heroes around a given middle, and each game
 * gets its own renderer, while both share one offscreen screen. The two are played in turns, first
 * untimed and then measured. At the end, the places of the players' heroes show whether the two
 * scenes still differ as intended.
 */
#include <epoxy/gl.h>

#include "bench/Bench.h"
#include "bench/OfflineMatch.h"
#include "engine/device/Screen.h"
#include "engine/widget/Frame.h"
#include "game/arena/map/GrassMapController.h"
#include "game/arena/map/MapRandomer.h"
#include "game/core/mode/MatchPlan.h"
#include "game/hero/Invincibility.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/makeHero.h"
#include "game/match/boards/MiniMapManager.h"
#include "game/match/royale/CircleController.h"
#include "game/match/royale/Escape.h"

namespace {

/// Twelve heroes close to each other in a battle royale. All of them run to and fro, so that none gets far away.
class RoyaleMatch {
public:
    RoyaleMatch(vec2 middle, float gasRadius) : middle_(middle) {
        constexpr int heroes = 12, map = 27, perRow = 4;
        const Game::Presence here(match_.game);
        MatchPlan::set({.mode = eBattleRoyale});
        Match::Instance()->clear();
        MapRandomer::Instance()->loadScene(map);
        MiniMapManager::Instance()->ShowMap();
        Escape::begin();
        CircleController* gas = match_.game.world().findAll<CircleController>().at(0);
        gas->refreshSmogByData({0, 0}, gasRadius);
        // A radius of 0 stands for a match without gas: its object is switched off.
        gas->object().setActive(gasRadius > 0);
        for (int i = 0; i < heroes; ++i) {
            // Three rows of four, two apart in x and one in z. Hero 0 stands at (-4, -1) from the
            // middle, and hero 6 at (0, 0), since i / perRow drops the remainder.
            const vec2 place = middle + vec2(2 * (i % perRow) - perRow, i / perRow - 1);
            // Only the first is the player's own hero; own() relies on its being at index 0.
            PlayerEvent& hero = i == 0 ? *Match::Instance()->createPlayer(false)
                                       : makeHero({.playerType = eEnemy, .skinId = i + 1, .name = "Mika"});
            hero.transform().setPosition({place.x, PlayerEvent::playerY, place.y});
            hero.gear<Invincibility>().createWudi(false, 1e6f);
            heroes_.push_back(&hero);
        }
    }

    Game& game() { return match_.game; }
    // The place on the ground, so y of the result is the z of the world.
    vec2 own() const { return {heroes_[0]->transform().position().x, heroes_[0]->transform().position().z}; }

    void step() {
        constexpr float reach = 3;
        const Game::Presence here(match_.game);
        // The hero starts 4 left of the middle and runs right until it is more than 3 beyond it,
        // then turns. Within that reach the last direction stays, and all heroes share it, so the
        // group keeps together.
        if (std::abs(own().x - middle_.x) > reach) way_ = own().x > middle_.x ? -1.0f : 1.0f;
        for (PlayerEvent* hero : heroes_) hero->legs().run({way_, 0});
        match_.game.step();
    }

private:
    OfflineMatch match_{eHeigh};
    vec2 middle_;
    float way_ = 1;
    // Not owned: the heroes live in the world of match_, so these pointers are good only as long
    // as it keeps them.
    std::vector<PlayerEvent*> heroes_;
};

}  // namespace

void benchRoyale(Bench& bench) {
    constexpr vec2 grass(-44, 28), open(18, 0);
    // The radius is the distance of the grass from the origin, about 52, so a circle of that size
    // around it passes through the middle of the group.
    RoyaleMatch inGrass(grass, glm::length(grass)), outside(open, 0);
    std::string why;
    const auto screen = Screen::open(Screen::Kind::offscreen, {1280, 720}, "bench", why);
    // Without a screen this gives null too, so the one check below covers both failures, with the
    // reason in why.
    const auto make = [&](RoyaleMatch& match) {
        return screen ? Renderer::make(match.game().part<Pages>(), why) : nullptr;
    };
    const auto first = make(inGrass), second = make(outside);
    bench.require(first && second, why);
    if (!first || !second) return;
    Frame hidden(inGrass.game(), *first), seen(outside.game(), *second);
    const auto play = [&](RoyaleMatch& match, Frame& frame) {
        match.step();
        const Game::Presence here(match.game());
        frame.draw(screen->size());
        // Waits for the drawing to be done; otherwise part of its cost could fall outside the
        // measured time.
        glFinish();
    };
    for (int i = 0; i < 400; ++i) {
        play(inGrass, hidden);
        play(outside, seen);
    }
    bench.compare(
        "a battle royale in gas and grass, to open ground", 1.5, [&] { play(inGrass, hidden); },
        [&] { play(outside, seen); }, 601);
    const auto isGrass = [](RoyaleMatch& match) {
        const Game::Presence here(match.game());
        return GrassMapController::Instance()->IsInGrass(match.own().x, match.own().y);
    };
    bench.require(isGrass(inGrass) && !isGrass(outside), "one of them in the grass");
}

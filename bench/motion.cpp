#include "bench/Bench.h"
#include "bench/OfflineMatch.h"
#include "engine/draw/world/Camera.h"
#include "engine/draw/world/Scenery.h"
#include "engine/object/Pace.h"
#include "game/combat/AIManager.h"
#include "game/hero/Invincibility.h"
#include "game/hero/legs/Legs.h"

namespace {

/// How the ground moves past a running hero, on a display with so many pictures a second.
class Run {
public:
    explicit Run(Game& game) : game_(game), camera_(*game.world().find<Camera>()) {}

    /// How many pixels a picture is off the smooth path between its neighbours, at worst. None when the hero could not
    /// run.
    std::optional<float> tremble(double rate) {
        constexpr int settled = 60, watched = 60;
        for (int i = 0; i < settled; ++i) next(rate);
        std::vector<vec2> ways;
        for (int i = 0; i < watched; ++i) ways.push_back(next(rate));
        float worst = 0;
        for (std::size_t i = 1; i + 1 < ways.size(); ++i) {
            constexpr float slow = 100;  // pixels a second
            if (glm::length(ways[i]) * static_cast<float>(rate) < slow) return {};
            worst = std::max(worst, glm::distance(ways[i], (ways[i - 1] + ways[i + 1]) * 0.5f));
        }
        return worst;
    }

private:
    /// How far the ground in the middle of the picture has moved since the last one.
    vec2 next(double rate) {
        for (int due = pace_.stepsAfter(1 / rate); due > 0; --due) game_.step();
        Scenery& scenery = game_.part<Scenery>();
        scenery.refresh(camera_.view({1280, 720}));
        const View seen = scenery.viewBefore(pace_.back());
        const vec3 before = std::exchange(middle_, seen.toGround(vec2(0)).value_or(vec3(0)));
        return seen.toScreen(before);
    }

    Game& game_;
    const Camera& camera_;
    Pace pace_;
    vec3 middle_{0};
};

}  // namespace

/// Compares with what the eye notices, about a third of a pixel.
void benchMotion(Bench& bench) {
    constexpr double bar = 0.3;
    OfflineMatch match;
    AIManager::Instance()->clear();  // a rival in its way would push the hero
    PlayerEvent& own = *PlayerEvent::own();
    own.gear<Invincibility>().createWudi(false, 1e6f);
    for (const int rate : {60, 90, 120, 144}) {
        std::optional<float> found;
        for (float angle = 0.3f; !found && angle < 20; angle += 0.7f) {
            own.legs().run({std::cos(angle), std::sin(angle)});
            found = Run(match.game).tremble(rate);
        }
        bench.require(found.has_value(), "a run over open ground");
        bench.report("tremble of the ground in pixels, " + std::to_string(rate) + " a second", found.value_or(99), bar);
    }
}

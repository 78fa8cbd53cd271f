/*
 * Looks for hitches, first in the pictures of a match and then in starting a sound. Five new
 * matches go through the same 15 seconds, and play() keeps the least time for each frame in an
 * array that all runs share. This works only if a frame has the same work in every run, so what
 * the player learns is tied to the frame's number.
 */
#include <epoxy/gl.h>

#include <algorithm>

#include "bench/Bench.h"
#include "bench/OfflineMatch.h"
#include "engine/device/Mixer.h"
#include "engine/device/Screen.h"
#include "engine/widget/Frame.h"
#include "game/combat/AIController.h"
#include "game/combat/SkillManager.h"
#include "game/hero/Invincibility.h"
#include "game/hero/LevelManager.h"
#include "game/hero/PlayerEvent.h"

namespace {

/// Plays a quarter of a minute of a first match. A bot controls the player's hero, who learns something every three
/// seconds.
void play(const Screen& screen, Renderer& renderer, Game& game, std::span<double> fastest) {
    PlayerEvent& own = *PlayerEvent::own();
    own.gear<Invincibility>().createWudi(false, 1e6f);
    own.object().add<AIController>();
    LevelManager& levels = *LevelManager::Instance();
    for (std::size_t i = 0; i < fastest.size(); ++i) {
        constexpr std::size_t lesson = 3 * Game::stepsPerSecond;
        // Adds just what is missing for the next level: if 100 are needed and 30 are there, 70.
        // This comes a quarter into each three seconds, and the choice of a skill in their last
        // step.
        if (i % lesson == lesson / 4) levels.addExp(levels.m_expList.at(levels.getLevel()) - levels.CurrentExp());
        if (i % lesson == lesson - 1 && SkillManager::Instance()->SkillObject->isShown())
            SkillManager::Instance()->choose(0);
        // Only the step and its picture are timed, not the calls above; whatever those set off
        // later in the step does count.
        const double took = Bench::seconds([&] {
            game.step();
            Frame(game, renderer).draw(screen.size());
            glFinish();
        });
        fastest[i] = std::min(fastest[i], took);
    }
}

}  // namespace

/// Of five equal runs, the fastest time of each frame counts. Otherwise the machine's noise would decide.
void benchSmooth(Bench& bench) {
    constexpr std::size_t frames = 15 * Game::stepsPerSecond;
    std::vector<double> fastest(frames, std::numeric_limits<double>::infinity());
    std::string why;
    const auto screen = Screen::open(Screen::Kind::offscreen, {1280, 720}, "bench", why);
    for (int run = 0; run < 5; ++run) {
        // A new match and renderer for each run, so that things made on first use are made again
        // and show in the times.
        OfflineMatch match;
        const auto renderer = screen ? Renderer::make(match.game.part<Pages>(), why) : nullptr;
        bench.require(renderer != nullptr, why);
        if (!renderer) return;
        play(*screen, *renderer, match.game, fastest);
    }
    // The very first frame is left out, of the longest as well as of the median.
    std::vector<double> sorted(fastest.begin() + 1, fastest.end());
    std::ranges::sort(sorted);
    bench.report("the longest frame of a first match, to the median one", sorted.back() / sorted[sorted.size() / 2], 6);

    Game game;
    std::vector<vec2> heard(5 * Mixer::rate);
    // Each call has a mixer of its own, so neither side finds a sound that is already playing. The
    // second also mixes five seconds of it.
    bench.compare(
        "starting a sound for the first time, to hearing it", 0.25, [] { Mixer().play("defeat"_sound, 1); },
        [&heard] {
            Mixer mixer;
            mixer.play("defeat"_sound, 1);
            mixer.mix(heard);
        },
        51);
}

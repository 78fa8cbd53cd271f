/*
 * Measures what a match costs late in the game against a plain busy one, first a step and then a
 * picture. Both matches live side by side, each inside a Shown that keeps it busy through a
 * component and makes it the current game while it steps or draws. Finale takes the heroes over:
 * it removes their own steering, loads them with skills and from then on runs, aims and heals for
 * them. Renderers are added only after the steps are measured, and draw() needs one.
 */
#include <epoxy/gl.h>

#include <algorithm>

#include "bench/Bench.h"
#include "bench/Bustle.h"
#include "bench/OfflineMatch.h"
#include "engine/device/Screen.h"
#include "engine/widget/Frame.h"
#include "game/combat/AIController.h"
#include "game/hero/Attack.h"
#include "game/hero/HPController.h"
#include "game/hero/LevelManager.h"
#include "game/hero/skills/SkillController.h"

namespace {

constexpr std::size_t heroCount = 9;

/// The end of a long match: all heroes have the skills of level 25, run about and never stop firing.
class Finale final : public Component {
public:
    void onCreate() override {
        // Heroes are gathered just once, so they must be in the match before this component is
        // added; Shown waits 30 steps first.
        for (PlayerEvent* hero : game().world().findAll<PlayerEvent>()) {
            heroes_.emplace_back(*hero);
            // Otherwise the bot's own mind would steer against onFixedStep().
            if (AIController* mind = hero->object().get<AIController>()) mind->destroy();
            hero->gear<Invincibility>().createWudi(false, 1e6f);
            grow(*hero);
        }
    }
    void onFixedStep() override {
        constexpr std::uint64_t stroll = 40, turn = 30;
        for (std::size_t i = 0; i < heroes_.size(); ++i) {
            if (!heroes_[i]) continue;
            heal(*heroes_[i]);
            // The factor 7 gives each of nine heroes a moment of its own, for running as for
            // aiming: hero 0 turns at step 280, hero 1 at step 273.
            const std::uint64_t moment = game().steps() + i * 7;
            if (moment % stroll == 0) heroes_[i]->legs().run(anyWay());
            if (moment % turn != 0) continue;
            Attack& attack = heroes_[i]->attack();
            // Pressed once and afterwards only leaned, never let go here, so the fire doesn't
            // stop.
            attack.isHeld() ? attack.lean(anyWay()) : attack.press(anyWay());
        }
    }
    bool isFull() const {
        return heroes_.size() == heroCount && std::ranges::all_of(heroes_, [](const Ref<PlayerEvent>& hero) {
                   return hero && hero->attack().isHeld() && hero->skills().m_learnSkillList.size() == level;
               });
    }

private:
    static constexpr int level = 25;

    /// Some hits hurt even invulnerable heroes, and would end them one after the other.
    static void heal(PlayerEvent& hero) {
        if (HPController& health = hero.health(); health.getHP() < health.getMaxHP()) health.addHP(health.getMaxHP());
    }

    /// Gives a hero constant fire, five blades, a shield and three pets. The other skills are random.
    static void grow(PlayerEvent& hero) {
        constexpr std::array wanted{Barrage_AK47, Get_Bodyguard,         Get_Bodyguard1, Get_Bodyguard33,
                                    Get_Shield,   Pet_DirectionSameBaby, Pet_TrackBaby,  Pet_BoomerangBaby};
        SkillController& skills = hero.skills();
        skills.level = level;
        hero.setPlayerScale(LevelManager::scaleOf(level));
        for (const int skill : wanted) skills.switchSkillType(skill, ELearnSkillType::eLevel);
        // Counts the list and not the calls, so a pick that adds no entry is just followed by
        // another.
        while (skills.m_learnSkillList.size() < level)
            skills.switchSkillType(skills.pool.getRandomV1(), ELearnSkillType::eLevel);
    }
    vec2 anyWay() {
        const float angle = game().random().real(0, glm::two_pi<float>());
        return {std::cos(angle), std::sin(angle)};
    }

    std::vector<Ref<PlayerEvent>> heroes_;
};

/// A match that is kept busy by a `What`, and can be drawn.
template <class What>
struct Shown {
    OfflineMatch match;
    // Depends on match being declared, and so built, before it; the renderer stays null until
    // benchLoads() sets it.
    What& what = begin();
    std::unique_ptr<Renderer> renderer;

    void step() {
        const Game::Presence here(match.game);
        match.game.step();
    }
    void draw(ivec2 size) {
        const Game::Presence here(match.game);
        Frame(match.game, *renderer).draw(size);
        // Waits for the graphics card, so that its work falls within the measured time.
        glFinish();
    }

private:
    What& begin() {
        constexpr int before = 30, after = 240;  // steps, until everything has settled
        for (int i = 0; i < before; ++i) match.game.step();
        What& made = match.game.world().template add<What>("what");
        for (int i = 0; i < after; ++i) match.game.step();
        return made;
    }
};

}  // namespace

void benchLoads(Bench& bench) {
    std::string why;
    // Declared before the matches so that it goes after them and their renderers.
    const auto screen = Screen::open(Screen::Kind::offscreen, {1280, 720}, "bench", why);
    Shown<Bustle> plain;
    Shown<Finale> late;
    bench.require(late.what.isFull(), "nine heroes with all they can have");
    bench.compare(
        "a step with nine full loads, to a plain match's", 4, [&] { late.step(); }, [&] { plain.step(); }, 2001);

    if (screen) plain.renderer = Renderer::make(plain.match.game.part<Pages>(), why);
    if (screen) late.renderer = Renderer::make(late.match.game.part<Pages>(), why);
    bench.require(plain.renderer && late.renderer, why);
    if (!plain.renderer || !late.renderer) return;
    bench.compare(
        "its picture, to a plain match's", 2.5, [&] { late.draw(screen->size()); }, [&] { plain.draw(screen->size()); },
        201,
        [&] {
            // Both go one step on between pictures, unmeasured, so each picture shows a new
            // moment.
            late.step();
            plain.step();
        });
}

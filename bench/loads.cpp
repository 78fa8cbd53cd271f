#include <epoxy/gl.h>

#include "bench/Bench.h"
#include "bench/OfflineMatch.h"
#include "engine/device/Screen.h"
#include "engine/draw/Frame.h"
#include "game/combat/AIController.h"
#include "game/hero/Attack.h"
#include "game/hero/Invincibility.h"
#include "game/hero/Legs.h"
#include "game/hero/LevelManager.h"
#include "game/hero/SkillController.h"

namespace {

/// Lets all heroes of a match run about and shoot, and nobody fall.
class Brawl final : public Component {
public:
    /// Learned by everybody; whoever keeps firing never lets go.
    void begin(int level, std::initializer_list<int> skills) {
        for (PlayerEvent* hero : game().world().findAll<PlayerEvent>()) {
            heroes_.push_back(hero);
            if (AIController* mind = hero->object().get<AIController>()) mind->destroy();
            hero->gear<Invincibility>().createWudi(false, 1e6f);
            hero->skills().level = level;
            hero->setPlayerScale(LevelManager::scaleOf(level));
            for (const int skill : skills) hero->skills().switchSkillType(skill, ELearnSkillType::eLevel);
            while (static_cast<int>(hero->skills().m_learnSkillList.size()) < level)
                hero->skills().switchSkillType(hero->skills().pool.getRandomV1(), ELearnSkillType::eLevel);
        }
    }
    std::size_t size() const { return heroes_.size(); }

    void onFixedStep() override {
        constexpr std::uint64_t stroll = 40, shot = 30, aiming = 6;
        for (std::size_t i = 0; i < heroes_.size(); ++i) {
            Attack& attack = heroes_[i]->attack();
            const std::uint64_t moment = game().steps() + i * 7;
            if (moment % stroll == 0) heroes_[i]->legs().run(anyWay());
            if (moment % shot == 0) attack.isHeld() ? attack.lean(anyWay()) : attack.press(anyWay());
            if (moment % shot == aiming && attack.autoType == TYPE_END) attack.release();
        }
    }

private:
    vec2 anyWay() {
        const float angle = game().random().real(0, glm::two_pi<float>());
        return {std::cos(angle), std::sin(angle)};
    }
    std::vector<PlayerEvent*> heroes_;
};

/// Such a match, and its pictures.
struct Shown {
    OfflineMatch match;
    std::unique_ptr<Renderer> renderer;

    Shown(int level, std::initializer_list<int> skills) {
        constexpr int settling = 30, running = 240;
        for (int i = 0; i < settling; ++i) match.game.step();
        brawl = &match.game.world().add<Brawl>("brawl");
        brawl->begin(level, skills);
        for (int i = 0; i < running; ++i) match.game.step();
    }
    void step() {
        const Game::Presence here(match.game);
        match.game.step();
    }
    void draw(ivec2 size) {
        const Game::Presence here(match.game);
        Frame(match.game, *renderer).draw(size);
        glFinish();
    }
    Brawl* brawl;
};

}  // namespace

/// What the end of a long match costs, when everybody has all that there is.
void benchLoads(Bench& bench) {
    std::string why;
    const auto screen = Screen::open(Screen::Kind::offscreen, {1280, 720}, "bench", why);
    Shown plain(1, {});
    Shown late(25, {Barrage_AK47, Get_Bodyguard33, Get_Bodyguard, Get_Bodyguard1, Get_Shield, Pet_DirectionSameBaby,
                    Pet_TrackBaby, Pet_BoomerangBaby, Arrow_Forward, Arrow_Continue});
    bench.require(plain.brawl->size() == 9 && late.brawl->size() == 9, "nine heroes");
    bench.compare("a step with nine full loads, to a plain one", 3, [&] { late.step(); }, [&] { plain.step(); }, 1201);

    for (Shown* one : {&plain, &late}) {
        if (screen) one->renderer = Renderer::make(one->match.game.part<Pages>(), why);
        bench.require(one->renderer != nullptr, why);
        if (!one->renderer) return;
    }
    bench.compare(
        "its picture, to a plain one", 2, [&] { late.draw(screen->size()); }, [&] { plain.draw(screen->size()); }, 201,
        [&] {
            late.step();
            plain.step();
        });
}

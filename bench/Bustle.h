#pragma once
#include "engine/object/World.h"
#include "game/arena/map/MapRandomer.h"
#include "game/hero/ArrowEvent.h"
#include "game/hero/Invincibility.h"
#include "game/hero/Shot.h"
#include "game/hero/legs/Legs.h"
#include "game/hero/makeHero.h"

/// Keeps a match as busy as it can get: nine heroes running about, and a hundred shots in the air.
class Bustle final : public Component {
public:
    static constexpr std::size_t heroCount = 9;
    static constexpr int shotCount = 100;

    void onFixedStep() override {
        while (heroes_.size() < heroCount) join();
        constexpr std::uint64_t stroll = 40;
        for (std::size_t i = 0; i < heroes_.size(); ++i)
            if ((game().steps() + i) % stroll == 0) heroes_[i]->legs().run(anyWay());
        for (int i = flying(); i < shotCount; ++i) {
            PlayerEvent& hero = *heroes_[++turn_ % heroCount];
            Shot* shot = Shot::make(hero, hero.arrows().weapon());
            // Slow shots that fly for a second, over every wall: nine heroes could not keep a hundred of their own in
            // the air.
            shot->range = shot->speed = 10;
            shot->throughWall = true;
            shot->leave(hero.transform().worldPosition(), game().random().real(0, 360));
        }
    }
    int flying() {
        int count = 0;
        game().world().eachRunning<Shot>([&count](const Shot& shot) { count += shot.isFlying; });
        return count;
    }

private:
    void join() {
        PlayerEvent* const own = PlayerEvent::own();
        PlayerEvent& hero =
            heroes_.empty() ? *own : makeHero({.name = "Mika", .place = MapRandomer::Instance()->randomPosition()});
        hero.gear<Invincibility>().createWudi(false, 1e6f);
        heroes_.push_back(&hero);
    }
    vec2 anyWay() {
        const float angle = game().random().real(0, glm::two_pi<float>());
        return {std::cos(angle), std::sin(angle)};
    }

    std::vector<PlayerEvent*> heroes_;
    std::size_t turn_ = 0;
};

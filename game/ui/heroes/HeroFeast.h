#pragma once
#include "engine/widget/Label.h"
#include "game/ui/heroes/StandingHero.h"

/// Celebrates a hero that the player has just got, above all open panels: `HeroFeast::celebrate(7)`. It ends by itself
/// or with a tap. It is only for show.
class HeroFeast : public Component {
public:
    static auto fields() {
        return Fields{child("stage/figure/alive/hero", &HeroFeast::hero_), child("stage/name", &HeroFeast::name_)};
    }
    static auto actions() { return Actions{action("end", &HeroFeast::end)}; }

    static void celebrate(int heroId);

private:
    void end();

    Ref<StandingHero> hero_;
    Ref<Label> name_;
};

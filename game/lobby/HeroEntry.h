#pragma once
#include "engine/widget/Label.h"
#include "game/ui/heroes/StandingHero.h"

/// The player's current hero, with its name.
class HeroEntry : public Component {
public:
    static auto fields() {
        return Fields{child("menuBg/alive/hero", &HeroEntry::hero_), child("menuBg/heroName/text", &HeroEntry::name_)};
    }

    /// Shows the hero that the player has chosen.
    void skinIconUpdate();

    void onBegin() override;

private:
    Ref<StandingHero> hero_;
    Ref<Label> name_;
};

#pragma once
#include "engine/widget/Sprite.h"

/// A hero as it stands in panels: large, breathing, with its weapon in its hand.
class StandingHero final : public Component {
public:
    static auto fields() {
        return Fields{child("figure/lean/rig/body", &StandingHero::body_),
                      child("HandMask/weapon/left", &StandingHero::left_),
                      child("HandMask/weapon/right", &StandingHero::right_),
                      child("HandMask/weapon/held", &StandingHero::weapon_)};
    }

    /// A hero who is not the player's yet stands there in grey.
    void show(int heroId, bool isOwned = true);
    void cheer();

private:
    Ref<Sprite> body_, left_, right_;
    Ref<Object> weapon_;
    int shown_ = 0;
};

/// Beside a `StandingHero`: it is the one that the player has chosen, also when he chooses another in front of it.
class ChosenHero final : public Component {
public:
    void onCreate() override { onFrame(); }
    void onFrame() override;

private:
    int shown_ = 0;
};

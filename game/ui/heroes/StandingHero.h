#pragma once
#include "engine/widget/Sprite.h"

/// A large picture of a hero for panels. It breathes, and holds its weapon.
class StandingHero final : public Component {
public:
    static auto fields() {
        return Fields{child("figure/lean/rig/body", &StandingHero::body_),
                      child("figure/lean/rig/crown", &StandingHero::crown_),
                      child("HandMask/weapon", &StandingHero::grip_),
                      child("HandMask/weapon/left", &StandingHero::left_),
                      child("HandMask/weapon/right", &StandingHero::right_),
                      child("HandMask/weapon/held", &StandingHero::weapon_)};
    }

    /// A hero that the player does not own is grey.
    void show(int heroId, bool isOwned = true);
    void cheer();
    /// The crown sits on its head, and moves with it.
    void wearCrown(bool isWorn) { crown_->object().setActive(isWorn); }

private:
    Ref<Sprite> body_, crown_, left_, right_;
    Ref<Object> grip_, weapon_;  // the hands with what they hold, and that alone
    int shown_ = 0;
};

/// Makes the `StandingHero` beside it show the player's current hero, and follow every change.
class ChosenHero final : public Component {
public:
    void onCreate() override { onFrame(); }
    void onFrame() override;

private:
    int shown_ = 0;
};

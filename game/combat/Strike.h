#pragma once
#include "game/hero/Shot.h"

/// What a shot does to whom it touches: the sum of one hit, and what is seen and heard of it. It stands beside the
/// `Shot` on its template. Never touches health; that is the referee's.
class Strike final : public Component {
public:
    void onCreate() override { shot_ = object().get<Shot>(); }
    void onEnter(Collider& other) override;
    void onStay(Collider& other) override;

    /// What every hit does besides the damage: the target flashes and is pushed along a heading, and one hears it.
    static void land(PlayerEvent& target, const PlayerEvent* by, float heading, float push);
    /// What a shot takes from a hero, in the mode that is played. `luck` is the factor of a critical hit.
    static float damage(const Shot& shot, const PlayerEvent& target, float luck = 1);

private:
    PlayerEvent* victim(const Collider& other) const;
    void touch(const Collider& other);
    void meetShield(const Collider& shield);
    void hit(PlayerEvent& target);

    Shot* shot_ = nullptr;
};

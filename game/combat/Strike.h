#pragma once
#include "game/hero/Shot.h"

/// What happens when a shot touches somebody: works out the damage, and shows and sounds the hit. It is on the shot's
/// template, beside `Shot`. It never changes health: it tells the `Referee`, who does.
class Strike final : public Component {
public:
    void onCreate() override { shot_ = object().get<Shot>(); }
    void onEnter(Collider& other) override;
    void onStay(Collider& other) override;

    /// Everything but the damage: the target flashes and is pushed along a heading, with a sound.
    static void land(PlayerEvent& target, const PlayerEvent* by, float heading, float push);
    /// The damage that a shot does to a hero in the current mode. `luck` is the factor of a critical hit.
    static float damage(const Shot& shot, const PlayerEvent& target, float luck = 1);

private:
    PlayerEvent* victim(const Collider& other) const;
    bool isDue(const PlayerEvent& target) const;
    void touch(const Collider& other);
    void meetShield(const Collider& shield);
    void hit(PlayerEvent& target);

    Shot* shot_ = nullptr;
};

#pragma once
#include "game/hero/PlayerEvent.h"
#include "game/net/battle/HerosList.h"

/// Updates the player's own hero from each frame of the server: its level, its shields, blades and pets, and last its
/// health. Its place is up to the player.
class PlayerMove final : public Component {
public:
    /// The first frame, for a hero that was just made.
    void init(const SocketHeroData& told);
    void onPlayerUpdate(const SocketHeroData& told);
    /// True when it has reached more levels than it has chosen skills.
    bool isSkillDue() const;

    void onCreate() override { hero_ = object().get<PlayerEvent>(); }

private:
    void feel();

    PlayerEvent* hero_ = nullptr;
    /// Its health and shield points when it last felt a loss. Small losses add up, as in gas.
    float points_ = 0;
};

#pragma once
#include "game/hero/PlayerEvent.h"
#include "game/net/battle/HerosList.h"

/// Brings to the player's own hero what the server says of it in each frame: its level, what circles and walks around
/// it and, last, its health. Where it stands, the player's thumbs decide.
class PlayerMove final : public Component {
public:
    /// The first word, for a hero that was made just now.
    void init(const SocketHeroData& told);
    void onPlayerUpdate(const SocketHeroData& told);
    /// It has reached more levels than it has chosen skills.
    bool isSkillDue() const;

    void onCreate() override { hero_ = object().get<PlayerEvent>(); }

private:
    PlayerEvent* hero_ = nullptr;
    int level_ = 0;
};

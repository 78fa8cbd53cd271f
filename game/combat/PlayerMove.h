#pragma once
#include "engine/base/Colour.h"
#include "game/hero/PlayerEvent.h"
#include "game/net/HerosList.h"

/// Of everybody's health bar in a room in which all fight each other.
constexpr Colour roomBarColour = Colour::hex(0xf7320c);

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

#pragma once
#include "engine/widget/Sprite.h"

/// The chosen hero as it stands in the lobby: large, breathing, with its weapon in its hand.
class LobbyHero : public Component {
public:
    static auto fields() {
        return Fields{
            child("figure/lean/rig/body", &LobbyHero::body_), child("HandMask/weapon/left", &LobbyHero::left_),
            child("HandMask/weapon/right", &LobbyHero::right_), child("HandMask/weapon/held", &LobbyHero::weapon_)};
    }

    /// Shows the hero that the player has chosen, if it is another one now.
    void skinIconUpdate();

private:
    Ref<Sprite> body_, left_, right_;
    Ref<Object> weapon_;
    int curSkinID_ = 0;
};

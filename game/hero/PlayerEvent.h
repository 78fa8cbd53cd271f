#pragma once
#include "engine/object/Component.h"

/// Who drives a hero.
enum EPlayerType {
    ePlayer,   ///< the player on this device
    eAI,       ///< an offline bot
    eEnemy,    ///< another player, or an online monster
    eGuide,
    eMonster,  ///< an offline monster
};

/// A hero, whoever drives it.
class PlayerEvent : public Component {
public:
    EPlayerType playerType = ePlayer;
    int skinId = 1;  ///< its row in the skin table

    bool IsSelf() const { return playerType == ePlayer; }
};

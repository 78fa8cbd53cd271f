#pragma once
#include "game/core/Player.h"
#include "game/ui/Promotions.h"

/// Nothing in the game asks yet how the hunt for the New-Year beast stands. So tests ask, and hand the answer to
/// whoever opens its panel.
inline Routine lookAtHunt() {
    struct Hunter {
        int user = Player::shared().id;
        WIRE(user)
    };
    const auto hunt = co_await ask<NianShouData>(NetConfig::HttpTaskType_Get_Nian_Shou_Data, Hunter());
    Promotions::OpenNianShouPanel(hunt);
}

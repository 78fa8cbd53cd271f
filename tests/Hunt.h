#pragma once
#include "game/core/Player.h"
#include "game/liveops/gifts/NianShouActivityPanel.h"

/// Asks the server for the state of the hunt for the New-Year beast and opens its panel. Nothing in the game does that
/// yet.
inline Routine lookAtHunt() {
    struct Hunter {
        int user = Player::shared().id;
        WIRE(user)
    };
    const auto hunt = co_await ask<NianShouData>(NetConfig::HttpTaskType_Get_Nian_Shou_Data, Hunter());
    NianShouActivityPanel::OpenNianShouPanel(hunt);
}

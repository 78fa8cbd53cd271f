#pragma once
#include <optional>

#include "game/net/SummerActivityContent.h"

/// The server's settings for the lobby: what its start button plays, and what is on offer.
struct LobbyTerms {
    static LobbyTerms& now();

    int OneUnlimitedMode() const { return oneUnlimitedMode_; }
    void setOneUnlimitedMode(int mode);
    int m_nFirstChargeRewardSkinId = 137, m_nFirstChargeRewardDiamond = 240;
    std::optional<SummerActivityContent> summerActivity;

    // Kept for others: the game itself uses none of these
    int summerOpen = 0;  ///< whether the summer's offer of diamonds is on

private:
    int oneUnlimitedMode_ = 2;
};

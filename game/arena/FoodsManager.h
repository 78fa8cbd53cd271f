#pragma once
#include "game/core/Singleton.h"

/// Spreads food over the arena.
class FoodsManager : public Singleton<FoodsManager> {
public:
    static constexpr float crevice = 0.5f;  ///< no food so close to the edge

    float bgSize = 0;                    ///< side of the arena
    float randomMin = 0, randomMax = 0;  ///< where food may lie, along each side

    void onStart() {
        randomMin = crevice - bgSize / 2;
        randomMax = bgSize / 2 - crevice;
    }
};

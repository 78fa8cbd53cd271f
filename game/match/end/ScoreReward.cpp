/*
 * Keeps a saved flag for a bonus that is due. `owe` sets it; `pay` clears it and credits what `of`
 * makes of the final and best scores.
 */
#include "game/match/end/ScoreReward.h"

#include "game/core/NativeDataManager.h"
#include "game/data/UserDataManager.h"

static NativeDataManager& saved() { return *NativeDataManager::Instance(); }

void ScoreReward::owe() { saved().setIsRewardOwed(true); }

int ScoreReward::of(int score, int best, int base) {
    constexpr int good = 1000, great = 2000;
    // A new best of 1500 gives 1500, and so `base`. A later 1200 gives -300, and so nothing.
    const int more = score == best ? best : score - best;
    if (more > great) return 2 * base;
    if (more > good && more < great) return base;
    return score != best && more > good / 2 && more < good ? base / 2 : 0;
}

int ScoreReward::pay() {
    if (!saved().getIsRewardOwed()) return 0;
    // Cleared before the amount is known, so a score that earns nothing settles the debt too.
    saved().setIsRewardOwed(false);
    const bool isInDiamonds = profile().rewadType == Diamond;
    const int base = isInDiamonds                  ? profile().diamondGameOver
                     : profile().rewadType == Coin ? profile().coinGameOver
                                                   : 0;
    const int earned = of(profile().getFinalScore(), profile().getBestScore(), base);
    if (earned == 0) return 0;
    if (isInDiamonds) {
        profile().addDiamonds(earned);
        saved().SetPurchaseNotEnough(false);
    } else {
        profile().addCoin(earned);
    }
    return earned;
}

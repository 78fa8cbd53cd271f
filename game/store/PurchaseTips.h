#pragma once
#include "game/core/Singleton.h"

struct Purchase;

/// Tells the player how a purchase at the phone's shop has ended, whichever panel is open, and asks players who lack
/// diamonds or coins whether to buy some.
class PurchaseTips : public Singleton<PurchaseTips> {
public:
    /// Called once at the start, to be notified of purchases from then on.
    void onStart();

    /// Asks whether the player wants to buy diamonds, and opens their tab of the store.
    static void GoPurchaseDiamondTips();

    // Kept for others: the game itself calls none of these
    static void GoPurchaseCoinTips();  ///< the same for coins

private:
    void tell(const Purchase& purchase);
    void tellNoPrices();
    void tellSuspicion();
};

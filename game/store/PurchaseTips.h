#pragma once
#include "game/core/Singleton.h"

struct Purchase;

/// Tells the player what became of a purchase at the phone's shop, wherever that is heard, and asks who lacks diamonds
/// whether to get some.
class PurchaseTips : public Singleton<PurchaseTips> {
public:
    /// Once at the start: from then on it listens.
    void onStart();

    /// In the store: more diamonds? That leads to their tab.
    static void GoPurchaseDiamondTips();
    static void GoPurchaseCoinTips();  ///< the same for coins

private:
    void tell(const Purchase& purchase);
    void tellCard();
    void tellNoPrices();
    void tellSuspicion();

    bool isCardAwaited_ = false;  // it was paid, and the server has not said yet that it is in force
};

#pragma once
#include "game/platform/StoreDataManager.h"
#include "game/ui/shop/PriceTag.h"

/// Something on a podium of the store. Each kind decides when it is available, and what its button does.
class StoreCell : public Component {
public:
    static auto actions() { return Actions{action("take", &StoreCell::take)}; }

    virtual void take() = 0;

protected:
    /// Lets a reward fly from the cell into the purse, if the store is still open.
    static void showGain(const Ref<StoreCell>& cell, int prop, int count);
};

/// Diamonds for a video: a few each time, or one large heap a day.
class DiamondCell final : public StoreCell {
public:
    static auto fields() { return Fields{field("daily", &DiamondCell::isDaily_)}; }

    void onCreate() override {
        refresh();
        if (isDaily_) every(1, 1, &DiamondCell::refresh);  // it comes back 23 hours after it was taken
    }
    void take() override;

private:
    int count() const;
    void refresh();

    bool isDaily_ = false;
};

/// A card that gives diamonds for a video. One card is available each week, in a fixed order.
class WeekCardCell final : public StoreCell {
public:
    void show(const DiamondItemData& card, int place);
    void take() override;

private:
    void refresh();

    DiamondItemData card_;
    int place_ = 0;
};

/// Coins for diamonds.
class CoinCell final : public StoreCell {
public:
    void show(const GlodItemData& pack);
    void take() override;

private:
    GlodItemData pack_;
    double soldAt_ = -1;
};

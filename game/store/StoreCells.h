#pragma once
#include "game/platform/StoreDataManager.h"
#include "game/ui/shop/PriceTag.h"

/// Something on a podium of the store. Each kind decides when it is available, and what its button does. The store may
/// stay open until something is available again.
class StoreCell : public Component {
public:
    static auto actions() { return Actions{action("take", &StoreCell::take)}; }

    void onBegin() override {
        refresh();
        every(1, 1, &StoreCell::refresh);
    }
    virtual void take() = 0;

protected:
    virtual void refresh() {}
    /// Lets a reward fly from the cell into the purse, if the store is still open.
    static void showGain(const Ref<StoreCell>& cell, int prop, int count);
};

/// Diamonds for a video: a few each time, or one large heap a day.
class DiamondCell final : public StoreCell {
public:
    static auto fields() { return Fields{field("daily", &DiamondCell::isDaily_)}; }

    void take() override;

private:
    int count() const;
    void refresh() override;

    bool isDaily_ = false;
};

/// A card that gives diamonds for a video. One card is available each week, in a fixed order.
class WeekCardCell final : public StoreCell {
public:
    void show(const DiamondItemData& card, int place);
    void take() override;

private:
    void refresh() override;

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

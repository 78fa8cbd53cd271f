/*
 * Keeps each product row next to its card, so that news by product id finds the right hero.
 */
#pragma once
#include "game/platform/GamePurchaseManager.h"
#include "game/platform/StoreDataManager.h"
#include "game/ui/heroes/HeroCard.h"

/// Sells four heroes for real money, for some weeks.
class UIBuyHeroPanel : public Component {
public:
    static auto fields() {
        return Fields{child("heroes", &UIBuyHeroPanel::heroes_), child("time", &UIBuyHeroPanel::Txt_TimeCountDown)};
    }

    void onBegin() override;
    void SetPriceData(const GamePurchaseManager::Prices& priceInfo);
    void OnPurchaseSuccess(const Purchase& purchase);

private:
    struct Item {
        // A copy of the store's row, since SetPriceData overwrites the price in it.
        DiamondItemData heroData;
        Ref<HeroCard> card;
    };
    void RefreshUI();
    void countDown();

    Ref<Object> heroes_;
    Ref<Label> Txt_TimeCountDown;
    std::vector<Item> items_;
};

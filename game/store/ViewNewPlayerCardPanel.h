#pragma once
#include "game/platform/GamePurchaseManager.h"
#include "game/ui/CountDown.h"
#include "game/ui/shop/PriceTag.h"

/// The newcomer card, which lends the player every hero that costs coins. Shows its price, or how long it is still
/// valid.
class ViewNewPlayerCardPanel : public Component {
public:
    static Fields fields();
    static auto actions() {
        return Actions{action("buy", &ViewNewPlayerCardPanel::BuyCardLogic),
                       action("close", &ViewNewPlayerCardPanel::ClosePanelLogic)};
    }

    void onBegin() override;
    void SetPriceData(const GamePurchaseManager::Prices& priceInfo);
    void BuyCardLogic();
    void ClosePanelLogic();

private:
    void refresh();

    Ref<PriceTag> buyBtn;
    Ref<Object> buyedLb;
    Ref<CountDown> lastTimeLb;
};

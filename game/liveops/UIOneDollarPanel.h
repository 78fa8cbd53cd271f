#pragma once
#include "engine/widget/Label.h"
#include "game/platform/GamePurchaseManager.h"
#include "game/platform/StoreDataManager.h"
#include "game/ui/shop/PriceTag.h"

/// Sells diamonds at a fixed price, once a day. Each further day brings more of them.
class UIOneDollarPanel : public Component {
public:
    static Fields fields();
    static auto actions() { return Actions{action("buy", &UIOneDollarPanel::buy)}; }

    void onCreate() override;
    void onBegin() override;
    void SetPriceData(const GamePurchaseManager::Prices& prices);

private:
    void buy();
    void RefreshUI();

    std::optional<DiamondItemData> itemData;
    Ref<Label> Txt_Time, Txt_InfoDescription, Txt_DiamondCount, Txt_DayNum, Txt_NextDayCount;
    Ref<PriceTag> Btn_Buy;
    Ref<Object> Obj_Bought;
};

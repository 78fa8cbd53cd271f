#pragma once
#include "game/ui/shop/PurseBar.h"
#include "game/ui/shop/StoreFront.h"

struct Purchase;

/// The store: one market stall with a tab for diamonds (for a video), one for weekly cards, and one for coins (for
/// diamonds). StoreCells.h defines what the goods do.
class StorePanelManager : public StoreFront {
public:
    static auto fields() {
        return Fields{child("place/stall/goods", &StorePanelManager::gridRoot),
                      child("place/noticeLabel", &StorePanelManager::noticeLabel),
                      child("purse", &StorePanelManager::purse_)};
    }
    static auto actions() { return Actions{action("close", &StorePanelManager::OnCloseButton)}; }

    void SetStoreType(UIType storeType) override { open(storeType == UI_GlodCoinStore ? coins : gems); }
    void SetFromType(UIType fromType, int param) override;
    /// Opens the tab with the cards.
    void DelayOpenActivityCard() { open(cards); }

    void OnCloseButton();
    /// Returns to the panel that opened the store.
    void OnStoreExit();

    /// The open store, whichever tab it was opened with, or null.
    static StorePanelManager* opened();
    PurseBar& purse() const { return *purse_; }

    void onCreate() override;
    void onBegin() override;

private:
    enum Tab { gems, cards, coins };
    static constexpr std::array bars{"tabs/titlebar", "tabs/titlebar1", "tabs/titlebar2"};

    void standInTheMiddle();
    void open(Tab tab);
    void OnBarValueChange(Tab tab);
    void setDiamondData();
    void setCardData();
    void setGoldData();
    Object& add(TemplateName goods, std::string_view name);

    void PurchaseDiamondSuccess(const Purchase& purchase);

    Ref<Object> gridRoot, noticeLabel;
    Ref<PurseBar> purse_;
    Tab tab_ = gems;
    UIType mFrom = UI_Null;
    int mParam = 0;
    bool m_bFirstChargeFlag = false;  // the first purchase was made in this store
};

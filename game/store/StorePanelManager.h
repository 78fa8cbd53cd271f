#pragma once
#include "game/ui/shop/PurseBar.h"
#include "game/ui/shop/StoreFront.h"

struct Purchase;

/// The store, one market stall for all of its tabs: diamonds for a video, a card each week, and coins for diamonds. Its
/// goods know by themselves what they do: see StoreCells.h.
class StorePanelManager : public StoreFront {
public:
    static auto fields() {
        return Fields{child("stall/goods", &StorePanelManager::gridRoot),
                      child("noticeLabel", &StorePanelManager::noticeLabel),
                      child("purse", &StorePanelManager::purse_)};
    }
    static auto actions() { return Actions{action("close", &StorePanelManager::OnCloseButton)}; }

    void SetStoreType(UIType storeType) override { open(storeType == UI_GlodCoinStore ? coins : gems); }
    void SetFromType(UIType fromType, int param) override;
    /// Begins with the cards.
    void DelayOpenActivityCard() { open(cards); }

    void OnCloseButton();
    /// Back to whoever opened it.
    void OnStoreExit();

    /// The one that is open, whichever page it was opened for.
    static StorePanelManager* opened();
    PurseBar& purse() const { return *purse_; }

    void onCreate() override;
    void onBegin() override;

private:
    enum Tab { gems, cards, coins };
    static constexpr std::array bars{"tabs/titlebar", "tabs/titlebar1", "tabs/titlebar2"};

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
    bool m_bFirstChargeFlag = false;  // the first purchase was made here
};

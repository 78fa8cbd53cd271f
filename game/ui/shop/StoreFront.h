#pragma once
#include "game/platform/DeviceHelper.h"
#include "game/ui/UIManager.h"

/// Opens the store from anywhere: `StoreFront::open(UI_GlodCoinStore, UI_RelivePanel, seconds)`.
class StoreFront : public Component {
public:
    /// The page to show: UI_DiamondStore or UI_GlodCoinStore.
    virtual void SetStoreType(UIType storeType) = 0;
    /// The panel to open when the store is closed, and a value for it.
    virtual void SetFromType(UIType fromType, int param) = 0;

    /// Diamonds come from videos. Where there are none, the store has only coins.
    static bool hasDiamonds() { return DeviceHelper::hasAds(); }
    /// Whether that page can help a player who lacks money.
    static bool sells(UIType page);

    static StoreFront* open(UIType page, UIType from, int param = 0) {
        auto* store = UIManager::open<StoreFront>(UI_DiamondStore);
        if (!store) return nullptr;
        store->SetFromType(from, param);
        store->SetStoreType(page);
        return store;
    }
};

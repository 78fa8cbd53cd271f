#pragma once
#include "game/ui/UIManager.h"

/// The store, for everybody who sends the player there: `StoreFront::open(UI_GlodCoinStore, UI_RelivePanel, seconds)`.
class StoreFront : public Component {
public:
    /// The page that it shows: UI_DiamondStore or UI_GlodCoinStore.
    virtual void SetStoreType(UIType storeType) = 0;
    /// What opens again when it is closed, and what that needs then.
    virtual void SetFromType(UIType fromType, int param) = 0;

    static StoreFront* open(UIType page, UIType from, int param = 0) {
        auto* store = UIManager::open<StoreFront>(UI_DiamondStore);
        if (!store) return nullptr;
        store->SetFromType(from, param);
        store->SetStoreType(page);
        return store;
    }
};

#pragma once
#include <string_view>
#include <vector>

#include "engine/object/Component.h"
#include "game/platform/StoreDataManager.h"

/// The store's products as they were at the start, for reports of purchases.
class KqPayData : public Component {
public:
    void onBegin() override;

    static const std::vector<DiamondItemData>& list();
    /// Null for an unknown product.
    static const DiamondItemData* GetDiamondItemDataOfID(std::string_view productId);
};

#pragma once
#include <string_view>
#include <vector>

#include "engine/object/Component.h"
#include "game/platform/StoreDataManager.h"

/// The products of the store as they were at the start, for the reports of purchases.
class KqPayData : public Component {
public:
    void onBegin() override;

    static const std::vector<DiamondItemData>& list();
    /// None for an unknown product.
    static const DiamondItemData* GetDiamondItemDataOfID(std::string_view productId);
};

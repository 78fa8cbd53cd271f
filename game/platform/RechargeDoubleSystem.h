#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/core/Singleton.h"

/// The diamonds that a purchase brings during the offer.
struct RechargeDoubleItem {
    std::string recharge_item_name;                    ///< the product; empty if unknown
    int recharge_get_num = 0, recharge_extra_num = 0;  ///< the usual diamonds, and the extra ones
};

/// The products that bring more diamonds during the offer. No panel shows these numbers yet.
class RechargeDoubleSystem : public Singleton<RechargeDoubleSystem> {
public:
    const std::vector<RechargeDoubleItem>& GetAllRechargeDoubleItems();
    RechargeDoubleItem GetRechargeDoubleOfKey(std::string_view name);

private:
    std::vector<RechargeDoubleItem> allRechargeDoubleItems_;
};
